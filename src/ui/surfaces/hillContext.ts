import { createContext, useContext } from 'react';

/** True on a hill, where text and marks are white in both modes. */
export const HillContext = createContext(false);
export const useOnHill = (): boolean => useContext(HillContext);
