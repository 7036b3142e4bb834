import type { ComponentType } from 'react';
import { type Code, useCode } from '#/ui/code';

/** The whole screen of a widget, fetched when the widget is unfolded. */
export function Unfolded({ code }: { code: Code<ComponentType<{ embedded?: boolean }>> }) {
  const Whole = useCode(code);
  return Whole ? <Whole embedded /> : null;
}
