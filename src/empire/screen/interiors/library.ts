/*
 * Runs a visit to the library. Opening it remembers the building and picks the books; a tap on a
 * book flips its flag and draws the room again. This state lives in the module and stays until the
 * next opening replaces it.
 */
import { html } from 'lit-html';
import { shuffled } from '../../../shared/random';
import { closeInterior, type Place, showInterior } from './interior';
import { type Book, LIBRARY_BOOKS } from './library-books';

const BOOKS_ON_SHELF = 6;

/**
 * Passed on at every redraw so that the upgrade tile can stay; undefined leaves the tile out.
 */
let place: Place | undefined;
let shelf: (Book & { isOpen: boolean })[] = [];

/** Every visit finds other books on the shelf. */
export function _openLibraryInterior(at?: Place): void {
  place = at;
  // Each book is copied before it gets its flag, so the shared list stays unchanged.
  shelf = shuffled(LIBRARY_BOOKS, Math.random)
    .slice(0, BOOKS_ON_SHELF)
    .map(book => ({ ...book, isOpen: false }));
  drawLibrary();
}

export function _toggleLibBook(index: number): void {
  // An index beyond the shelf, or any before the first visit, does nothing.
  const book = shelf[index];
  if (!book) return;
  book.isOpen = !book.isOpen;
  drawLibrary();
}

function drawLibrary(): void {
  showInterior({
    title: '📚 Library',
    place,
    leave: closeInterior,
    content: html`
      <p>Tap a book to read a math fact!</p>
      <div class="books">${shelf.map(bookCard)}</div>
      <p>Come back tomorrow for new books!</p>`,
  });
}

const bookCard = ({ title, excerpt, isOpen }: (typeof shelf)[number], index: number) =>
  html`<button type="button" id="lib-book-${index}" class="book ${isOpen ? 'open' : ''}"
    aria-expanded=${isOpen} @click=${() => _toggleLibBook(index)}>
    <b>📖 ${title}</b>
    <span class="lib-excerpt" ?hidden=${!isOpen}>${excerpt}</span>
  </button>`;
