import { createContext } from 'react';

/** True inside a view that already makes room for the keyboard, so that it isn't done twice. */
export const KeyboardContext = createContext(false);
