import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { crisisSlot, type Worrying } from '#/services/crisisHelp';
import { createCode, useCode } from './code';

const code = createCode(() => import('./CrisisCheck').then((m) => m.CrisisSheet));

/** Help stands above every screen: it outlives the one on which the words were written. */
export function CrisisHost() {
  const Sheet = useCode(code);
  const [level, setLevel] = useState<Worrying>('mild');
  const [close, setClose] = useState<(() => void) | null>(null);
  useEffect(
    () =>
      crisisSlot.host((worrying, answer) => {
        setLevel(worrying);
        setClose(() => () => answer(true));
      }),
    [],
  );
  // Loaded ahead, because help has to open without a connection too.
  useEffect(() => void code.load().catch(noteFailure), []);
  return Sheet ? (
    <Sheet
      visible={close !== null}
      level={level}
      onClose={() => {
        close?.();
        setClose(null);
      }}
    />
  ) : null;
}
