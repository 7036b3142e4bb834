import { createOverlaySlot } from '#/services/overlaySlot';

/** The sheet that shows what holds reminders back. Without a place to show it nothing happens. */
export const deliveryCheckSlot = createOverlaySlot<null>((_, answer) => answer(null));

export const showDeliveryCheck = (): void => void deliveryCheckSlot.ask(null);
