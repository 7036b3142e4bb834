import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
} from 'expo-notifications';

/** Tells of every tapped notification, the one that opened the app included. Answers how to stop. */
export function onNotificationTap(listener: (response: unknown) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(listener);
  const opening = getLastNotificationResponse();
  if (opening) {
    clearLastNotificationResponse();
    listener(opening);
  }
  return () => subscription.remove();
}
