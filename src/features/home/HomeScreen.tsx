import { type ComponentType, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { HomeBlockOfArea } from '#/data/home/blocks';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { createCode, useCode } from '#/ui/code';
import { ScreenEnter } from '#/ui/motion';
import { Screen } from '#/ui/screen/Screen';
import { useTheme } from '#/ui/theme';
import { DayHill } from './DayHill';
import { DayLine } from './DayLine';
import type { Widgets } from './HomeSpaceCard';
import { LetterPlace } from './letter/LetterPlace';
import { useVisit } from './useVisit';
import { WelcomeWalkthrough } from './WelcomeWalkthrough';

/** What the day is made of. */
const DAY = ['meals', 'habits', 'meds', 'water', 'selfcare', 'agenda', 'savedPlans', 'activeDays'] as const;
/** What the letter is written from besides. */
const LETTER = [
  ...(['mood', 'sleep', 'healthDaily', 'healthLive', 'cycle', 'fasting', 'budget', 'payments'] as const),
  ...(['financeGoals', 'trips', 'pantry', 'shopping', 'activityLog', 'orchHistory', 'freeTime'] as const),
] as const;

/** What stands below the day is brought while the day is drawn. */
const code = createCode(() => import('./blocks/HomeBlocks').then((m) => m.HomeBlocks));

type Props = {
  widgets: Widgets;
  /** Blocks that other areas have brought. */
  blocks: Partial<Record<HomeBlockOfArea, ComponentType>>;
  /** Loaded when it is first wanted. */
  Search: ComponentType<{ visible: boolean; onClose: () => void }>;
};

/** The first tab: what to do now, the day under its sky, and the way to everything else. */
export function HomeScreen({ widgets, blocks, Search }: Props) {
  const { top } = useSafeAreaInsets();
  const { colors, shadows } = useTheme();
  const visit = useVisit();
  // Deferred, what follows is drawn in slices: a tap on the tabs needn't wait for it.
  const isRead = useDeferredValue(useLoaded(...DAY));
  const isLetterRead = useDeferredValue(useLoaded(...DAY, ...LETTER));
  const Blocks = useCode(code);
  const [search, setSearch] = useState<'never' | 'open' | 'closed'>('never');
  const face = { ...shadows.crisp, backgroundColor: colors.surface };
  return (
    <View style={[styles.home, { backgroundColor: colors.background }]}>
      <ScreenEnter style={styles.home}>
        <Screen home section="inicio">
          <LetterPlace visit={visit} isRead={isLetterRead} />
          <DayHill visit={visit} isRead={isRead}>
            {blocks.reflection && <blocks.reflection />}
          </DayHill>
          {isRead && (blocks.coachLine ? <blocks.coachLine /> : <DayLine />)}
          {blocks.freeDays && <blocks.freeDays />}
          {isRead && Blocks && <Blocks visit={visit} widgets={widgets} blocks={blocks} />}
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
  buttons: { position: 'absolute', right: spacing.lg, flexDirection: 'row', gap: spacing.sm },
});
