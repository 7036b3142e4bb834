import { createContext, useContext } from 'react';

/** The size of the window and the height of the horizon, for elements that move above it. */
export const StageContext = createContext({ width: 412, horizon: 500 });
export const useStage = () => useContext(StageContext);
