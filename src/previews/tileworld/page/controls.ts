/*
 * Helpers that find elements by id and treat the class `open` as the record of whether a panel is
 * showing.
 */
import { openPage } from '../../../platform/open-page';
import { $ } from '../../../shared/element';

/** The page's markup holds every id that is asked for. */
export const part = <T extends HTMLElement = HTMLElement>(id: string): T => $<T>(id)!;

export const onPress = (id: string, action: () => void): void =>
  part(id).addEventListener('click', action);

export const isOpen = (id: string): boolean => part(id).classList.contains('open');

/**
 * Sets the state rather than flipping it, so repeating a call changes nothing.
 */
export function setOpen(id: string, open: boolean): void {
  part(id).classList.toggle('open', open);
}

export const goStudy = (): void => void openPage('index.html');
