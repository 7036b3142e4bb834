import type { ComponentType } from 'react';
import { type Code, useCode } from '#/ui/code';

/** The screen shown in an expanded widget. Its code is loaded when the widget is expanded. */
export function Unfolded({ code }: { code: Code<ComponentType<{ embedded?: boolean }>> }) {
  const Whole = useCode(code);
  return Whole ? <Whole embedded /> : null;
}
