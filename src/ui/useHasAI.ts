import { useSyncExternalStore } from 'react';
import { aiConsent } from '#/services/ai/consent';
import { hasAI } from '#/services/ai/hasAI';
import { watchFlags } from '#/services/modules';
import { useStored } from '#/storage/stored';

/** Whether there is an AI to ask. The server's answer may come after the first drawing: then it is drawn again. */
export const useHasAI = (): boolean => useSyncExternalStore(watchFlags, hasAI, hasAI);

/** `mayAskUnasked` for a component: no until the user's answer has been read. */
export const useMayAskUnasked = (): boolean => {
  const has = useHasAI();
  return useStored(aiConsent) && has;
};
