import { render, type TemplateResult } from 'lit-html';
import { $ } from '../../../shared/element';
import { holdFocus, releaseFocus } from './focus';

/**
 * Fills and shows one of the page's ceremonies, or draws an open one anew. Escape and the phone's
 * back button call `close`; without it only its buttons close it.
 */
export function showFeast(id: string, content: TemplateResult, close?: () => void): void {
  const overlay = $(id);
  if (!overlay) return;
  render(content, overlay);
  overlay.classList.add('show');
  holdFocus(overlay, close);
}

export function hideFeast(id: string): void {
  const overlay = $(id);
  if (!overlay) return;
  overlay.classList.remove('show');
  releaseFocus(overlay);
}
