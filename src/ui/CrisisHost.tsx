import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { type Asked, crisisSlot } from '#/services/crisisHelp';
import { createCode, useCode } from './code';

const code = createCode(() => import('./CrisisCheck').then((m) => m.CrisisSheet));

/** Shows the helplines above every screen, so that they stay when the screen that asked for them is closed. */
export function CrisisHost() {
  const Sheet = useCode(code);
  const [worry, setWorry] = useState<Asked>({ level: 'mild' });
  const [close, setClose] = useState<(() => void) | null>(null);
  useEffect(
    () =>
      crisisSlot.host((asked, answer) => {
        setWorry(asked);
        setClose(() => () => answer(true));
      }),
    [],
  );
  // Loaded in advance, because it must also open without a connection.
  useEffect(() => void code.load().catch(noteFailure), []);
  return Sheet ? (
    <Sheet
      visible={close !== null}
      {...worry}
      onClose={() => {
        close?.();
        setClose(null);
      }}
    />
  ) : null;
}
