import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { addMonths, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { ZONES } from '#/data/household/zones';
import type { RouteName, RouteParams } from '#/data/routes';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { longDate, monthNames } from '#/i18n/time';
import { computeStreak } from '#/rules/habits/streak';
import { choreName } from '#/rules/household/chore';
import { choreNote } from '#/rules/household/choreWords';
import { cleaningDays } from '#/rules/household/cleaningState';
import { homeCosts } from '#/rules/household/costs';
import { buildHogarState, type HogarState } from '#/rules/household/hogar';
import { darkZones, lightInWords } from '#/rules/household/rooms';
import { buildHogarIntakeSpec, HOGAR_SECTION_CONFIG, modulesWanted } from '#/rules/household/section';
import { buildSection } from '#/rules/profile/section';
import { getSectionAnswers } from '#/rules/questionnaire/section';
import { routeVisible } from '#/services/modules';
import { navigate, open } from '#/services/navigation';
import { activateModule } from '#/state/actions/activity';
import { toggleChore } from '#/state/actions/household';
import { useApp, useAppLater, useLived, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useOnce } from '#/ui/secondTap';
import { SectionAreas } from '#/ui/sections/SectionAreas';
import { SectionNotices } from '#/ui/sections/SectionNotices';
import { SectionScreen } from '#/ui/sections/SectionScreen';
import { useSection } from '#/ui/sections/useSection';
import { Hill } from '#/ui/surfaces/Hill';
import { Beside } from '#/ui/text/Beside';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { HouseOfToday } from './house/HouseOfToday';
import { JoinedPlan } from './shared/JoinedPlan';

/** The progress of today's chores, and a button for the next one. */
function Today({ state, words }: { state: HogarState; words: string }) {
  const app = useApp();
  const { once } = useOnce();
  const { todayTask, tasksDone, tasksTotal, streak } = state;
  const figures = [
    tasksTotal > 0 && t('household.today', { done: tasksDone, count: tasksTotal }),
    streak > 0 && t('household.inARow', { count: streak }),
  ].filter(Boolean);
  return (
    <Hill>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {words || ' '}
      </Words>
      {figures.length > 0 && <Words>{figures.join(', ')}</Words>}
      {todayTask && (
        <View style={styles.next}>
          <Beside
            end={
              <PrimaryButton
                tone="white"
                leadingIcon="checkmark"
                title={t('cleaning.markDone')}
                accessibilityLabel={`${t('cleaning.markDone')}: ${choreName(todayTask)}`}
                onPress={() => once(() => toggleChore(app, todayTask.id))}
              />
            }
          >
            <Words as="h4">{choreName(todayTask)}</Words>
            <Words as="bodySmall">{choreNote(todayTask)}</Words>
          </Beside>
        </View>
      )}
      {words !== '' && !app.cleaning.length && (
        <PrimaryButton
          tone="white"
          leadingIcon="add"
          title={t('cleaning.addFirst')}
          onPress={() => navigate('Cleaning', { action: 'write' })}
          style={styles.first}
        />
      )}
    </Hill>
  );
}

/** What the home costs this month, and what the last one did. */
function Costs() {
  const { expenses, currency } = useAppLater().budget;
  const today = useToday();
  const { now, before } = homeCosts(expenses, today);
  if (now <= 0) return null;
  const write = (amount: number) => fmtWhole(amount, currency);
  const month = monthNames('long')[parseDay(addMonths(today, -1))!.getMonth()]!;
  return (
    <Remark icon="wallet-outline" onPress={routeVisible('Budget') ? () => navigate('Budget') : undefined}>
      {before > 0
        ? t('household.costsBefore', { now: write(now), before: write(before), month })
        : t('household.costs', { now: write(now) })}
    </Remark>
  );
}

const action = <Name extends RouteName>(
  key: string,
  icon: string,
  route: Name,
  params?: RouteParams<Name>,
  needs?: 'pets' | 'vehicles',
) => ({
  key: key as 'generate',
  icon,
  route,
  params,
  needs,
});

const ACTIONS = [
  action('generate', 'list-outline', 'CleaningIntake'),
  action('template', 'albums-outline', 'Cleaning', { action: 'template' }),
  action('dictate', 'mic-outline', 'Cleaning', { action: 'voice' }),
  action('appointment', 'medkit-outline', 'PetAppointment', undefined, 'pets'),
  action('food', 'nutrition-outline', 'PetFood', undefined, 'pets'),
  action('diagnosis', 'car-sport-outline', 'VehicleDiagnosis', undefined, 'vehicles'),
];

/** The start page of the household: today's chores as a house with lit rooms, and the next task of each area. */
function Section({ back }: { back: boolean }) {
  const app = useApp();
  const today = useToday();
  const { cleaning, vehicles, agenda, pets, petAppointments: visits, school, profile } = useLived(today);
  const { currency } = app.budget;
  const isRead = useLoaded('cleaning', 'vehicles', 'agenda', 'pets', 'school', 'profile', 'trips', 'user');
  const spec = useMemo(buildHogarIntakeSpec, []);
  const { state, hero, panels } = useMemo(() => {
    const household = {
      ...buildHogarState({ cleaning, vehicles, agenda, pets, visits, school, currency }, today),
      // Counted as on the page of the chores: with everybody who lives here, and with the days before a trip.
      streak: computeStreak(cleaningDays(app.cleaning), today).current,
    };
    const answers = getSectionAnswers(profile, 'hogar');
    return { state: household, ...buildSection(HOGAR_SECTION_CONFIG, household, answers) };
  }, [cleaning, app.cleaning, vehicles, agenda, pets, visits, school, currency, profile, today]);
  // Whether there are any chores at all, the stored ones say: on a trip nothing waits, and every room has light.
  const hasChores = app.cleaning.length > 0;
  const dark = !isRead || !hasChores ? ZONES : cleaning.length ? darkZones(cleaning, today) : [];
  const section = useSection('hogar', { areas: panels });

  return (
    <SectionScreen
      section={section}
      back={back}
      title={t('household.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
      intake={{
        key: 'hogar',
        spec,
        title: t('household.tune'),
        label: t('household.tune'),
        arrange: (answers, layout) => {
          for (const route of modulesWanted(answers)) activateModule(app, route);
          return layout;
        },
        tuned: () => ({ title: t('household.tuned.title'), text: t('household.tuned.text') }),
      }}
    >
      <HouseOfToday
        dark={dark}
        hasPets={pets.length > 0}
        onOpen={(zone) => navigate('Cleaning', hasChores ? { zone } : {})}
      />
      <Today state={state} words={isRead ? lightInWords(app.cleaning, dark) : ''} />
      {isRead && (
        <>
          <SectionNotices lines={hero} />
          <SectionAreas title={t('household.coming')} />
        </>
      )}
      <Costs />
      <JoinedPlan />
      <Heading>{t('household.actions.title')}</Heading>
      <View style={styles.actions}>
        {ACTIONS.filter(({ route, needs }) => routeVisible(route) && (!needs || app[needs].length > 0)).map(
          ({ key, icon, route, params }) => (
            <PillButton
              key={key}
              icon={icon}
              title={t(`household.actions.${key}`)}
              onPress={() => open(route, params)}
            />
          ),
        )}
      </View>
    </SectionScreen>
  );
}

export const HogarSectionScreen = () => <Section back />;
export const HogarTab = () => <Section back={false} />;

const styles = StyleSheet.create({
  next: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginTop: spacing.xs },
  first: { alignSelf: 'flex-start' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing.sm,
    rowGap: spacing.md,
    paddingHorizontal: spacing.cardPad,
  },
});
