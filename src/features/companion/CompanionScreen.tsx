import { type ComponentType, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { STAGES } from '#/data/companion/stages';
import type { WidgetKey } from '#/data/home/catalog';
import type { RouteName, ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { isDueOn } from '#/rules/agenda/routine';
import { reasonsInWords, vazuDailyMessage } from '#/rules/companion/message';
import { weeklyReading } from '#/rules/companion/week';
import { sleepStats } from '#/rules/health/sleepStats';
import { eventDay } from '#/rules/today/feed';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useApp, useLived, useLoaded } from '#/state/app';
import { Bar } from '#/ui/charts/Progress';
import { Vazu } from '#/ui/people/Vazu';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';
import { Evolved } from './Evolved';
import { FoodRegister } from './FoodRegister';
import { noteGrowth, useCompanion } from './useCompanion';
import { VazuHero } from './VazuHero';
import { VazuPath } from './VazuPath';

export type Widgets = Partial<Record<WidgetKey, ComponentType<WidgetProps>>>;

type Way = {
  key: 'sleep' | 'nutrition' | 'mood' | 'habits' | 'finance';
  route: RouteName;
  widget?: WidgetKey;
  icon: string;
  module: string;
};

/** The areas that make Vazu grow, and their names in the activity log. */
const WAYS: readonly Way[] = [
  { key: 'sleep', route: 'Sleep', widget: 'Sleep', icon: 'moon', module: 'sleep' },
  { key: 'nutrition', route: 'FoodDiary', icon: 'restaurant', module: 'meals' },
  { key: 'mood', route: 'Mood', widget: 'mood', icon: 'happy-outline', module: 'mood' },
  { key: 'habits', route: 'Habits', widget: 'Habits', icon: 'repeat', module: 'habits' },
  {
    key: 'finance',
    route: 'Budget',
    widget: 'Budget',
    icon: 'wallet-outline',
    module: 'budget',
  },
];

/** How much lower the horizon is than on other pages, to leave room for Vazu. */
const SKY = 190;
const SIZE = 0.92;
const HORIZON = 112;

function Grow({
  widgets,
  balance,
  onAway,
}: {
  widgets: Widgets;
  /** Today's, out of these areas. */
  balance: number | null;
  onAway: (isAway: boolean) => void;
}) {
  const { doneThisWeek, habits } = useApp();
  const { successInk } = useColors();
  const today = useToday();
  const [open, setOpen] = useState<Way | null>(null);
  useEffect(() => onAway(open !== null), [open, onAway]);
  const done = doneThisWeek.filter((event) => eventDay(event) === today).map(({ module }) => module);
  const Register = open?.widget && widgets[open.widget];
  const close = () => setOpen(null);
  const hasHabits = habits.some((habit) => isDueOn(habit, today));
  const press = (way: Way) =>
    way.key === 'nutrition' || (way.widget && widgets[way.widget] && (way.key !== 'habits' || hasHabits))
      ? setOpen(way)
      : navigate(way.route as 'Sleep');
  return (
    <>
      <Heading right={balance === null ? undefined : t('companion.balance', { count: balance })}>
        {t('companion.grow')}
      </Heading>
      <Panel>
        {WAYS.filter(({ route }) => routeVisible(route)).map((way) => {
          const isDone = done.includes(way.module);
          return (
            <Thing
              key={way.key}
              icon={way.icon}
              title={t(`companion.${way.key}.title`)}
              note={isDone ? t('companion.felt') : t(`companion.${way.key}.hint`)}
              onPress={() => press(way)}
              trailing={
                <Icon
                  name={isDone ? 'checkmark-circle' : 'add-circle-outline'}
                  size={26}
                  color={isDone ? successInk : undefined}
                />
              }
            />
          );
        })}
      </Panel>
      <PageSheet visible={open !== null} onClose={close} title={open ? t(`companion.${open.key}.title`) : ''}>
        {open?.key === 'nutrition' && <FoodRegister onLeave={close} />}
        {Register && (
          <Register
            onOpen={(route) => {
              close();
              navigate(route as 'Sleep');
            }}
          />
        )}
      </PageSheet>
    </>
  );
}

/** A summary of the week. */
function Week() {
  const { activityLog, limits, healthDaily, sleep, mood } = useApp();
  const today = useToday();
  const { isDark } = useTheme();
  const { stageIndex } = useCompanion();
  const { highlight, gentleNudge, correlations } = weeklyReading(
    activityLog,
    today,
    limits,
    sleepStats({ healthDaily, sleep, today }).avg7,
    mood,
  );
  return (
    <>
      <Heading>{t('companion.week')}</Heading>
      <View style={styles.reading}>
        <Vazu stage={stageIndex} mood="radiante" size={104} portrait shadow={false} dark={isDark} />
        <Words as="h3" style={styles.grow}>
          {highlight}
        </Words>
      </View>
      {correlations.map((line) => (
        <Remark key={line} icon="link-outline">
          {line}
        </Remark>
      ))}
      <Remark icon="leaf-outline">{gentleNudge}</Remark>
    </>
  );
}

/** Vazu's own screen: its mood, its stages, and how to make it grow. */
export function CompanionScreen({ widgets }: ScreenProps<'Companion'> & { widgets: Widgets }) {
  const isRead = useLoaded('activityLog', 'doneDays', 'agenda', 'mood');
  const { width } = useFrame();
  const vazu = useCompanion();
  const { stageIndex, xp, mood, xpToNext, share, level, reasons, reached, lifeScore, streak, todayActions } =
    vazu;
  const [preview, setPreview] = useState<number | null>(null);
  const [evolved, setEvolved] = useState<number | null>(null);
  const [pokes, setPokes] = useState(0);
  // If a new stage is reached while a sheet is open, it appears after the sheet has closed.
  const [isAway, setAway] = useState(false);
  const stage = useRef(stageIndex);
  if (!isAway) stage.current = stageIndex;
  const { agenda, dayNow } = useLived(useToday());
  // On a hard day nothing is celebrated: the new stage waits.
  const mayCelebrate = isRead && !isAway && !dayNow.isHard;
  useEffect(() => {
    if (!mayCelebrate) return;
    void noteGrowth({ stageIndex, xp }).then((isNew) => {
      if (!isNew) return;
      setPreview(null);
      setEvolved(stageIndex);
    });
  }, [mayCelebrate, stageIndex, xp]);
  // Some of the reasons ask for another habit.
  const why = dayNow.isHard || dayNow.wasUpAllNight ? '' : reasonsInWords(reasons, dayNow.isNightDoubted);
  const message = vazuDailyMessage({ todayActions, streak, isHard: dayNow.isHard, agenda, now: useNow() });
  const size = Math.min(width, 480) * SIZE;
  const shown = preview ?? stage.current;
  return (
    <Screen
      title="Vazu"
      subtitle={t('companion.level', { number: level })}
      lower={SKY}
      sun={{ x: width / 2, y: 300, r: 0.1 }}
    >
      {isRead && (
        <>
          <View style={[styles.stage, { height: SKY + HORIZON }]}>
            <VazuHero stage={shown} mood={mood} size={size} onPoke={() => setPokes(pokes + 1)} />
          </View>
          <Hill>
            <Words as="displayMedium" aria-live="polite">
              {pokes % 2 && why ? why : message}
            </Words>
            {why ? <Words as="bodyLarge">{pokes % 2 ? message : why}</Words> : null}
            <Bar share={share} height={8} />
            <Words>{xpToNext > 0 ? t('companion.toNext', { count: xpToNext }) : t('companion.last')}</Words>
          </Hill>
          <Heading right={t('companion.of', { number: reached + 1, count: STAGES.length })}>
            {t('companion.path')}
          </Heading>
          <VazuPath stage={shown} reached={reached} mood={mood} onPreview={setPreview} />
          <Grow widgets={widgets} balance={lifeScore.score} onAway={setAway} />
          <Week />
          <Evolved stage={evolved} onClose={() => setEvolved(null)} />
        </>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  // Overlaps the hill, so that Vazu stands on it.
  stage: { alignItems: 'center', justifyContent: 'flex-end', marginBottom: -62, zIndex: 1 },
  reading: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  grow: { flex: 1 },
});
