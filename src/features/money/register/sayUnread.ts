import { showToast } from '#/services/toast';

/** Explains why a photo could not be read. */
export const sayUnread = (message: string) => showToast({ message, tone: 'warn', icon: 'receipt-outline' });
