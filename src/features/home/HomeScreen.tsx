import { type ComponentType, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { navigate, open } from '#/services/navigation';
import { useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScreenEnter } from '#/ui/motion';
import { Screen } from '#/ui/screen/Screen';
import { useTheme } from '#/ui/theme';
import { DayHill } from './DayHill';
import { HomeSpaceCard, type Widgets } from './HomeSpaceCard';
import { Shortcuts } from './Shortcuts';
import { WelcomeWalkthrough } from './WelcomeWalkthrough';

/** What the day is made of. */
const DAY = ['meals', 'habits', 'meds', 'water', 'selfcare', 'agenda', 'savedPlans'] as const;

type Props = {
  widgets: Widgets;
  /** Loaded when it is first wanted. */
  Search: ComponentType<{ visible: boolean; onClose: () => void }>;
};

/** The first tab: the day under its sky, what the user wants at hand, and the way to everything else. */
export function HomeScreen({ widgets, Search }: Props) {
  const { top } = useSafeAreaInsets();
  const { colors, shadows } = useTheme();
  // Deferred, what follows is drawn in slices: a tap on the tabs needn't wait for it.
  const isRead = useDeferredValue(useLoaded(...DAY));
  const [search, setSearch] = useState<'never' | 'open' | 'closed'>('never');
  const face = { ...shadows.crisp, backgroundColor: colors.surface };
  return (
    <View style={[styles.home, { backgroundColor: colors.background }]}>
      <ScreenEnter style={styles.home}>
        <Screen home section="inicio">
          <View style={styles.sky} />
          <DayHill isRead={isRead} />
          {isRead && <Shortcuts />}
          {isRead && <HomeSpaceCard widgets={widgets} onOpen={open} />}
        </Screen>
      </ScreenEnter>
      <View style={[styles.buttons, { top: top + spacing.sm }]}>
        <RoundButton
          icon="search"
          label={t('home.search.open')}
          onPress={() => setSearch('open')}
          style={face}
        />
        <RoundButton
          icon="menu"
          size={22}
          label={t('nav.you')}
          onPress={() => navigate('MasTab')}
          style={face}
        />
      </View>
      {search !== 'never' && <Search visible={search === 'open'} onClose={() => setSearch('closed')} />}
      {isRead && <WelcomeWalkthrough />}
    </View>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1 },
  /** The sun has its place above the hill. */
  sky: { height: 40 },
  buttons: { position: 'absolute', right: spacing.lg, flexDirection: 'row', gap: spacing.sm },
});
