import { setBackgroundColorAsync } from 'expo-system-ui';
import { noteFailure } from '#/core/failure';

/** Sets the colour behind the app, which shows for a moment when the phone is turned or the keyboard opens. */
export const paintBehind = (color: string): void => void setBackgroundColorAsync(color).catch(noteFailure);
