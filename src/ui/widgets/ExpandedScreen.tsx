import type { ComponentType } from 'react';
import { type Code, useCode } from '#/ui/code';

type Embedded = { embedded?: boolean; route: { params?: { accent?: string } } };

/** The screen shown in an expanded widget. Its code is only loaded then, to keep the start of the app fast. */
export function ExpandedScreen({ code, accent }: { code: Code<ComponentType<Embedded>>; accent?: string }) {
  const Screen = useCode(code);
  return Screen ? <Screen embedded route={{ params: { accent } }} /> : null;
}
