import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { crisisSlot, type Worrying } from '#/services/crisisHelp';
import { createCode, useCode } from './code';

const code = createCode(() => import('./CrisisCheck').then((m) => m.CrisisSheet));

/** Shows the helplines above every screen, so that they stay when the screen that asked for them is closed. */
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
  // Loaded in advance, because it must also open without a connection.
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
