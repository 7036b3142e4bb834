import type { ComponentType } from 'react';
import { type Code, useCode } from '#/ui/code';

type Embedded = { embedded?: boolean; route: Record<string, never> };

/** The screen shown in an expanded widget. Its code is only loaded then, to keep the start of the app fast. */
export function ExpandedScreen({ code }: { code: Code<ComponentType<Embedded>> }) {
  const Screen = useCode(code);
  return Screen ? <Screen embedded route={{}} /> : null;
}
