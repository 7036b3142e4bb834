import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import { useCallback, useContext, useSyncExternalStore } from 'react';
import { BAR_TABS } from '#/data/routes';
import { t } from '#/i18n/t';
import { RoundButton } from './RoundButton';

const isInBar = (name?: string) => BAR_TABS.some((tab) => tab === name);

/** Goes back one screen. Undefined if there is nothing to go back to, which includes the sections of the tab bar. */
export function useWayBack(): (() => void) | undefined {
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  // While a screen is still hidden under another one, `canGoBack` refers to that other screen, so this looks again on
  // focus.
  const subscribe = useCallback(
    (look: () => void) => navigation?.addListener('focus', look) ?? (() => {}),
    [navigation],
  );
  const leadsBack = useSyncExternalStore(
    subscribe,
    () => !isInBar(route?.name) && navigation?.canGoBack() === true,
  );
  return leadsBack ? () => navigation?.goBack() : undefined;
}

/** Only visible if there is a way back. `onPress` replaces what it does. */
export function BackButton({ color, onPress }: { color?: string; onPress?: () => void }) {
  const wayBack = useWayBack();
  const back = onPress ?? wayBack;
  return back ? (
    <RoundButton icon="chevron-back" size={22} label={t('common.back')} color={color} onPress={back} />
  ) : null;
}
