import { usePreventRemove } from '@react-navigation/core';
import { useEffect, useRef } from 'react';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';

/**
 * What was written and not saved yet is saved when its writer leaves. Words that worry hold them back for a moment:
 * saving brings up help, and it has to be seen.
 */
export function useKeptWords(isUnsaved: boolean, words: string, save: () => void): void {
  const latest = useRef(save);
  latest.current = save;
  usePreventRemove(isUnsaved && detectCrisisRiskSync(words).level !== 'none', () => latest.current());
  useEffect(() => () => latest.current(), []);
}
