/** A notification of the browser is shown and answered by the page that made it: none opens the app. */
export const onNotificationTap = async (_listener: (response: unknown) => void) => () => undefined;
