import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { navigate, open } from '#/services/navigation';
import { useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/RoundButton';
import { Screen } from '#/ui/Screen';
import { useTheme } from '#/ui/theme';
import { DayHill } from './DayHill';
import { HomeSpaceCard, type Widgets } from './HomeSpaceCard';
import { Shortcuts } from './Shortcuts';
import { WelcomeWalkthrough } from './WelcomeWalkthrough';

/** What the day is made of. */
const DAY = ['meals', 'habits', 'meds', 'water', 'selfcare', 'agenda', 'savedPlans'] as const;

/** The first tab: the day under its sky, and what the user wants at hand. */
export function HomeScreen({ widgets }: { widgets: Widgets }) {
  const { top } = useSafeAreaInsets();
  const { colors, shadows } = useTheme();
  // Deferred, what follows is drawn in slices: a tap on the tabs needn't wait for it.
  const isRead = useDeferredValue(useLoaded(...DAY));
  return (
    <View style={styles.home}>
      <Screen home section="inicio">
        <View style={styles.sky} />
        <DayHill isRead={isRead} />
        {isRead && <Shortcuts />}
        {isRead && <HomeSpaceCard widgets={widgets} onOpen={open} />}
      </Screen>
      <RoundButton
        icon="menu"
        size={22}
        label={t('nav.you')}
        onPress={() => navigate('MasTab')}
        style={{ ...styles.menu, ...shadows.crisp, backgroundColor: colors.surface, top: top + spacing.sm }}
      />
      {isRead && <WelcomeWalkthrough />}
    </View>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1 },
  /** The sun has its place above the hill. */
  sky: { height: 40 },
  menu: { position: 'absolute', right: spacing.lg },
});
