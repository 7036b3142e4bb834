// A page may move while a finger is on it, because something above has just been drawn. Browsers then give the tap to
// whatever has come under the finger, or to nobody. On phones it counts for the control that was touched, so it does here.

/** A finger that has moved farther than this was dragging, not tapping. */
const STILL_PX = 10;

const controlAt = (target: EventTarget | null): HTMLElement | null =>
  target instanceof Element ? target.closest('a, button, input, textarea, select, label, [tabindex]') : null;

let touch: { control: HTMLElement | null; x: number; y: number } | null = null;

globalThis.document?.addEventListener(
  'pointerdown',
  ({ target, clientX: x, clientY: y, isPrimary }) => {
    touch = isPrimary ? { control: controlAt(target), x, y } : null;
  },
  true,
);

globalThis.document?.addEventListener(
  'click',
  (event) => {
    const begun = touch;
    touch = null;
    // Clicks by the keyboard and by screen readers have no detail.
    if (!begun || !event.detail || begun.control === controlAt(event.target)) return;
    const isStill = Math.hypot(event.clientX - begun.x, event.clientY - begun.y) <= STILL_PX;
    // A control that was drawn anew meanwhile is the one below the finger now.
    if (!isStill || begun.control?.isConnected === false) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    begun.control?.click();
  },
  true,
);
