import { useSyncExternalStore } from 'react';
import { hasAI } from '#/services/ai/hasAI';
import { watchFlags } from '#/services/modules';

/** Whether there is an AI to ask. The server's answer may come after the first drawing: then it is drawn again. */
export const useHasAI = (): boolean => useSyncExternalStore(watchFlags, hasAI, hasAI);
