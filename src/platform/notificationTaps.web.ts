import { onNoticeClick } from './notifications.web';

/** A notice of the browser is answered by the page that made it, which is open then. */
export const onNotificationTap = async (listener: (response: unknown) => void): Promise<() => void> =>
  onNoticeClick(listener);
