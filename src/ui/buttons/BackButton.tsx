import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import { useCallback, useContext, useSyncExternalStore } from 'react';
import { BAR_TABS } from '#/data/routes';
import { t } from '#/i18n/t';
import { RoundButton } from './RoundButton';

const isInBar = (name?: string) => BAR_TABS.some((tab) => tab === name);

/**
 * One screen back, or nothing where no way leads back. The sections in the tab bar have none: whatever was looked at
 * before them is no place above them.
 */
export function useWayBack(): (() => void) | undefined {
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  // Drawn under another screen, a screen takes that one for its way back until it is on show itself.
  const watch = useCallback(
    (look: () => void) => navigation?.addListener('focus', look) ?? (() => {}),
    [navigation],
  );
  const leadsBack = useSyncExternalStore(
    watch,
    () => !isInBar(route?.name) && navigation?.canGoBack() === true,
  );
  return leadsBack ? () => navigation?.goBack() : undefined;
}

/** Is not there where no way leads back. `onPress` gives it another way out. */
export function BackButton({ color, onPress }: { color?: string; onPress?: () => void }) {
  const wayBack = useWayBack();
  const back = onPress ?? wayBack;
  return back ? (
    <RoundButton icon="chevron-back" size={22} label={t('common.back')} color={color} onPress={back} />
  ) : null;
}
