import { useEffect, useState } from 'react';
import { type CommunityAsk, communityAsks } from '#/services/community/asks';
import { createCode, useCode } from '#/ui/code';

type Open = { ask: CommunityAsk; at: number; answer: () => void };

const code = createCode(() => import('#/features/community/AskedSheets').then((m) => m.AskedSheet));

function Sheet({ open, visible, onClose }: { open: Open; visible: boolean; onClose: () => void }) {
  const AskedSheet = useCode(code);
  return AskedSheet ? <AskedSheet key={open.at} ask={open.ask} visible={visible} onClose={onClose} /> : null;
}

/**
 * The sheets for sharing something with a group. Above every screen, because any screen can open them. Loaded when
 * first needed.
 */
export function CommunityHost() {
  const [open, setOpen] = useState<Open | null>(null);
  const [visible, setVisible] = useState(false);
  useEffect(
    () =>
      communityAsks.host((ask, answer) => {
        setOpen({ ask, at: Date.now(), answer: () => answer(true) });
        setVisible(true);
      }),
    [],
  );
  if (!open) return null;
  const close = () => {
    open.answer();
    setVisible(false);
  };
  return <Sheet open={open} visible={visible} onClose={close} />;
}
