/*
 * Shows the building catalogue in an overlay and passes the chosen entry to the caller. Opening it
 * computes the rows afresh from the city, so they show the offers of that moment. Pictures load on
 * their own and take the place of the icon when they are ready.
 */
import { html, nothing } from 'lit-html';
import { join } from 'lit-html/directives/join.js';
import { until } from 'lit-html/directives/until.js';
import { $ } from '../../../shared/element';
import { fetchPicture } from '../../../shared/file-line';
import type { City } from '../city';
import { ERA_THRESHOLDS, isEraUnlocked } from '../economy/eras';
import { YIELD_ICONS, type YieldMap, yieldEntries } from '../economy/yields';
import { closeOverlay, draw, openOverlay, row } from '../page/overlays';
import { BUILD_CATALOG, type CatalogEntry } from './catalogue';
import { offerOf } from './construction';
import type { Thumbnails } from './thumbnails';

const MARKS = { built: '✓', affordable: '→', locked: '🔒' };

const listed = (amounts: YieldMap, sign = '') =>
  join(
    yieldEntries(amounts).map(
      ([type, amount]) => html`<span class="amount">${sign}${amount} ${YIELD_ICONS[type]}</span>`,
    ),
    ' · ',
  );

function lockNote({ _lifetimeYields }: City, { era }: CatalogEntry) {
  if (!era || isEraUnlocked(_lifetimeYields, era)) return nothing;
  const { label, amount, yield: type } = ERA_THRESHOLDS[era];
  // Rounded down, so that 99.7 of 100 does not read as reached while the era is still locked.
  const progress = `${Math.floor(_lifetimeYields[type])}/${amount}`;
  return html`<br><b>🔒 ${label}:</b> earn ${amount} lifetime ${YIELD_ICONS[type]} (${progress})`;
}

/** A picture that is ready to show, so that its cell is never blank; nothing when it fails. */
function decoded(src: string, alt: string): Promise<HTMLImageElement | undefined> {
  // A failed decode becomes undefined instead of a rejection, which lets pictureOf fall back to
  // the icon.
  const image = Object.assign(new Image(), { src, alt });
  return image.decode().then(
    () => image,
    () => undefined,
  );
}

export async function _wireHammerButton(): Promise<void> {
  // The time in the address makes it a new one for each call, so a cached picture is not used
  // again.
  const hammer = await fetchPicture(`img/empire/icons/hammer-build.png?v=${Date.now()}`);
  if (hammer) $('build-btn-ico')?.replaceChildren(Object.assign(hammer, { alt: 'Build' }));
}

export function makeBuildMenu(
  city: City,
  thumbnailOf: Thumbnails,
  onChoice: (entry: CatalogEntry) => void,
) {
  const closeBuildCatalog = () => closeOverlay('build-overlay');

  async function pictureOf({ url, title, icon }: CatalogEntry) {
    const picture = await thumbnailOf(url);
    return (picture && (await decoded(picture, title))) ?? icon;
  }

  function rowOf(entry: CatalogEntry) {
    // Look, mark and choice all hang on this one value and so cannot disagree. Rows that are built
    // or locked get no handler.
    const offer = offerOf(city, entry);
    const choose = () => {
      closeBuildCatalog();
      onChoice(entry);
    };
    return row({
      look: offer,
      pictureId: `bri-${entry.key}`,
      picture: until(pictureOf(entry), entry.icon),
      title: entry.title,
      lines: [
        html`${entry.subtitle} · yields: ${listed(entry.yields, '+')}`,
        html`cost: ${listed(entry.cost)}${offer === 'built' ? ' · ALREADY BUILT' : ''}${lockNote(city, entry)}`,
      ],
      mark: MARKS[offer],
      choose: offer === 'affordable' ? choose : undefined,
    });
  }

  function openBuildCatalog(): void {
    // The rows are drawn before the overlay opens, so that it does not appear with old ones.
    draw('build-list', BUILD_CATALOG.map(rowOf));
    openOverlay('build-overlay');
  }

  return { openBuildCatalog, closeBuildCatalog };
}
