import { setBackgroundColorAsync } from 'expo-system-ui';
import { noteFailure } from '#/core/failure';

/** Colours what lies behind the app and shows for a moment when the phone is turned or the keyboard comes. */
export const paintBehind = (color: string): void => void setBackgroundColorAsync(color).catch(noteFailure);
