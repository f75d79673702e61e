/*
 * Draws the gallery that belongs to the page's name, once: the title, the headings and a card for
 * each caption, in the order of the captions.
 */
import { html, render } from 'lit-html';
import { pageName, part } from '../page';
import { conceptFile, GALLERIES } from './galleries';

const gallery = GALLERIES[pageName()];

/**
 * Hides only the image that failed to load; the caption of its card stays.
 */
const hidePicture = (event: Event) => (event.target as HTMLElement).toggleAttribute('hidden', true);

const card = ([key, caption]: [string, string]) => html`
  <figure class=${gallery.heroes?.includes(key) ? 'hero' : ''}>
    <img src="${conceptFile(gallery, key)}?v=1" alt=${caption} @error=${hidePicture}>
    <figcaption>${caption}</figcaption>
  </figure>`;

document.title = gallery.browserTitle;
render(html`<h1>${gallery.heading}</h1><p>${gallery.subheading}</p>`, part('heading'));
render(Object.entries(gallery.captions).map(card), part('g'));
