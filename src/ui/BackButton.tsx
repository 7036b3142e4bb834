import { NavigationContext } from '@react-navigation/core';
import { useContext } from 'react';
import { t } from '#/i18n/t';
import { RoundButton } from './RoundButton';

/** One screen back, or nothing where no way leads back. */
export function useWayBack(): (() => void) | undefined {
  const navigation = useContext(NavigationContext);
  return navigation?.canGoBack() ? () => navigation.goBack() : undefined;
}

/** Is not there where no way leads back. `onPress` gives it another way out. */
export function BackButton({ color, onPress }: { color?: string; onPress?: () => void }) {
  const wayBack = useWayBack();
  const back = onPress ?? wayBack;
  return back ? (
    <RoundButton icon="chevron-back" size={22} label={t('common.back')} color={color} onPress={back} />
  ) : null;
}
