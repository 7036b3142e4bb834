import { createContext, useContext } from 'react';

/** Where the land of a stage begins, for what moves over it. */
export const StageContext = createContext({ width: 412, horizon: 500 });
export const useStage = () => useContext(StageContext);
