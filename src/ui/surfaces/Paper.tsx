import { type ReactNode, useMemo } from 'react';
import { themeOf } from '#/theme/active';
import { ThemeContext, useTheme } from '#/ui/theme';
import { HillContext } from './hillContext';

/** Paper is white in both modes, so its children always get the colours of the light mode, even on a hill. */
export function OnPaper({ children }: { children?: ReactNode }) {
  const { pref, setPref } = useTheme();
  const light = useMemo(() => ({ ...themeOf('light'), pref, setPref }), [pref, setPref]);
  return (
    <ThemeContext.Provider value={light}>
      <HillContext.Provider value={false}>{children}</HillContext.Provider>
    </ThemeContext.Provider>
  );
}
