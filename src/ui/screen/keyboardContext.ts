import { createContext } from 'react';

/** True where something around already ends at the keyboard: room is made for it once. */
export const KeyboardContext = createContext(false);
