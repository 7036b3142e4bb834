/** Where the keyboard and screen readers go on after a change of page in the browser. */

/** The first look comes after the page is drawn, because giving the focus measures the whole page. */
const LOOK_MS = 100;
/** So often it looks for the heading of a page whose code is still loading, or waits for a sheet to close. */
const LOOKS = 300;

/** Screens that are covered by another one are hidden from screen readers. */
const HEADING = 'h1, h2, h3, [role="heading"]'
  .split(', ')
  .map((heading) => `${heading}:not([aria-hidden="true"] *)`)
  .join();

/** Giving one the focus would open the keyboard of a phone. */
export const isField = (element: HTMLElement) => element.matches('input, textarea');

function take(element: HTMLElement | null, mayScroll = false): boolean {
  element?.focus({ preventScroll: !mayScroll });
  return Boolean(element) && document.activeElement === element;
}

/** Gives the focus to a heading, which otherwise can't have it. */
export function focusOn(heading: HTMLElement): boolean {
  heading.tabIndex = -1;
  heading.style.outline = 'none';
  return take(heading);
}

function takeHeading(page: HTMLElement): boolean {
  const heading = page.querySelector<HTMLElement>(HEADING);
  return Boolean(heading && focusOn(heading));
}

/** Whether what was used last is gone. Before the first tap or key nothing was, and the focus stays at the beginning. */
const isFocusLost = (): boolean =>
  document.activeElement === document.body && navigator.userActivation?.hasBeenActive !== false;

/** Gives the focus to a new heading if what had it is gone. Returns a function that cancels it. */
export function focusIfLost(heading: HTMLElement): () => void {
  const timer = setTimeout(() => isFocusLost() && focusOn(heading), LOOK_MS);
  return () => clearTimeout(timer);
}

const nameOf = (control: HTMLElement) => control.getAttribute('aria-label') ?? control.textContent;

/** A control, or the one of the same name if it was drawn anew meanwhile. */
const asNow = (control: HTMLElement, all: readonly HTMLElement[]): HTMLElement | null =>
  control.isConnected ? control : (all.find((other) => nameOf(other) === nameOf(control)) ?? null);

/**
 * Gives the focus to what was used last on this page, such as the button that opened the page before, or else to the
 * heading. Returns a function that cancels it.
 */
export function focusPage(page: HTMLElement, used: HTMLElement | null): () => void {
  let looks = 0;
  const timer = setInterval(() => {
    looks += 1;
    const isDone =
      page.contains(document.activeElement) ||
      (document.activeElement === document.body && (take(used) || takeHeading(page)));
    if (isDone || looks === LOOKS) clearInterval(timer);
  }, LOOK_MS);
  return () => clearInterval(timer);
}

/** What holds the keyboard's way through a page: the open screen, or a sheet. */
const ROOM = 'main, [role="main"], [aria-modal="true"]';
/** So long it looks whether a control disappears after it was pressed: ticked rows stay in their place for a moment. */
const STAY_LOOKS = 30;
/** A new question or page gives the focus to its heading first. */
const HEADING_FIRST_MS = 300;

/** The first words of a row. What follows them may change as it expands. */
function titleOf(row: HTMLElement): string | null {
  const label = row.getAttribute('aria-label');
  if (label) return label;
  const texts = document.createTreeWalker(row, NodeFilter.SHOW_TEXT);
  while (texts.nextNode())
    if (/\p{L}/u.test(texts.currentNode.nodeValue ?? '')) return texts.currentNode.nodeValue;
  return null;
}

/** Where a control stood when it was pressed: its page or sheet, and all of its kind there. */
type Place = { room: HTMLElement; all: readonly HTMLElement[] };
const places = new WeakMap<HTMLElement, Place>();
/** The control that opened a sheet which has closed. */
const openers = new WeakMap<HTMLElement, HTMLElement>();
let lastPressed: HTMLElement | null = null;

const alikeIn = (room: HTMLElement, control: HTMLElement) => [
  ...room.querySelectorAll<HTMLElement>(`[role="${control.getAttribute('role')}"][tabindex="0"]`),
];

/** Gives the focus to the next control like one that has gone, or else to the one before. */
function takeBeside(gone: HTMLElement, { room, all }: Place): boolean {
  const now = alikeIn(room, gone);
  const at = all.indexOf(gone);
  // "End" took the place of "Start", or the row says something else since.
  const here = now[at];
  if (here && !all.some((one) => nameOf(one) === nameOf(here)) && take(here, isByKeyboard())) return true;
  // Each row may have a "Delete" of its own: drawn anew, they can't be told apart.
  const isKnown = (one: HTMLElement) =>
    one.isConnected || now.filter((other) => nameOf(other) === nameOf(one)).length === 1;
  return [...all.slice(at + 1), ...all.slice(0, at).reverse()]
    .filter(isKnown)
    .some((one) => take(asNow(one, now), isByKeyboard()));
}

let watching: ReturnType<typeof setInterval> | undefined;

/** Calls `onGone` if a control disappears in the next seconds. */
function watch(control: HTMLElement, onGone: () => unknown): void {
  clearInterval(watching);
  let looks = 0;
  watching = setInterval(() => {
    looks += 1;
    if (control.isConnected && looks < STAY_LOOKS) return;
    clearInterval(watching);
    if (!control.isConnected) onGone();
  }, LOOK_MS);
}

let busy: MutationObserver | undefined;

/** While a button is busy, browsers take the focus from it. It gets it back, for example if it couldn't save. */
function keepWhileBusy(button: HTMLElement): void {
  busy?.disconnect();
  busy = new MutationObserver(() => {
    if (!button.matches(':disabled') && document.activeElement === document.body) take(button);
  });
  busy.observe(button, { attributeFilter: ['disabled'] });
}

/**
 * Called before a control is pressed. If it then disappears, as a ticked row leaves its list, the next one like it gets
 * the focus, or else the one before. Without this, keyboard and screen reader would begin at the top of the page again.
 * A row that expands is often drawn anew, and keeps the focus: what it shows now comes next.
 */
export function keepPlace(): void {
  clearInterval(watching);
  const pressed = document.activeElement as HTMLElement;
  const room = pressed.closest<HTMLElement>(ROOM);
  if (!pressed.getAttribute('role') || !room) return;
  keepWhileBusy(pressed);
  const place = { room, all: alikeIn(room, pressed) };
  places.set(pressed, place);
  lastPressed = pressed;
  const title = pressed.hasAttribute('aria-expanded') && titleOf(pressed);
  watch(pressed, () =>
    setTimeout(() => {
      if (!room.isConnected || document.activeElement !== document.body) return;
      const same = title && alikeIn(room, pressed).find((other) => titleOf(other) === title);
      if (!take(same || null)) takeBeside(pressed, place);
    }, HEADING_FIRST_MS),
  );
}

/** What has the focus, or what was pressed last if that has gone with its sheet. */
export const lastUsed = (): HTMLElement =>
  (document.activeElement === document.body && lastPressed) || (document.activeElement as HTMLElement);

/**
 * Gives the focus back to what had it before a sheet or a message, unless something else has it by now. If that is gone,
 * as a row that was deleted in its sheet, the one beside it gets the focus, or else the page's heading.
 */
export function focusAgain(before: HTMLElement): void {
  if (document.activeElement !== document.body) return;
  // "Undo" follows a sheet that has closed: it leads back to the row which opened that.
  const left = places.get(before)?.room;
  const used = (left && !left.isConnected && openers.get(left)) || before;
  const place = places.get(used);
  const takeNext = () => Boolean(place?.room.isConnected && takeBeside(used, place));
  const now = asNow(used, alikeIn(place?.room.isConnected ? place.room : document.body, used));
  // On the way to a message the tab key may have scrolled the page.
  if (!now || !take(now, isByKeyboard())) takeNext() || takeHeading(document.body);
  // A sheet may close before the row is deleted.
  else watch(now, () => document.activeElement === document.body && takeNext());
}

/** The same after a sheet, which `opener` has opened. */
export function leaveSheet(opener: HTMLElement): void {
  const sheet = lastPressed && places.get(lastPressed)?.room;
  if (sheet && !sheet.contains(opener)) openers.set(sheet, opener);
  focusAgain(opener);
}

/** Gives the focus to the next option or tab of a group, as the arrow keys do among a browser's own. */
export function focusBeside(option: HTMLElement, step: 1 | -1): void {
  const group = option.closest('[role="radiogroup"], [role="tablist"]');
  const all = [...(group?.querySelectorAll<HTMLElement>(`[role="${option.getAttribute('role')}"]`) ?? [])];
  take(all.at((all.indexOf(option) + step) % all.length) ?? null);
}

/** Whether the tab key was used since the last touch or click. */
let isTabbing = false;
if (typeof document !== 'undefined') {
  document.addEventListener('keydown', ({ key }) => (isTabbing ||= key === 'Tab'), true);
  document.addEventListener('pointerdown', () => (isTabbing = false), true);
}

/**
 * Whether somebody goes through the page by keyboard. A field by itself doesn't tell: it looks the same after a tap, and
 * everybody types in it.
 */
export function isByKeyboard(): boolean {
  const used = document.activeElement as HTMLElement | null;
  return isTabbing || Boolean(used?.matches(':focus-visible') && !isField(used));
}
