import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { readText } from '#/core/read';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { rhythmOf, zoneName } from '#/rules/household/choreWords';
import { byPerson, isTicked, type SharedPlanTask, toOwn } from '#/rules/household/sharedPlan';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { noteTick } from '#/state/actions/activity';
import { addChores } from '#/state/actions/household';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { CardSkeleton } from '#/ui/surfaces/Skeleton';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { TickList } from '../TickList';
import { TickRow } from '../TickRow';
import { GarmentPicture } from './Garment';
import { useSharedPlan } from './useSharedPlan';
import { WashingLine } from './WashingLine';

const titleOf = ({ title_es, title_en }: SharedPlanTask) => pickText({ es: title_es, en: title_en });

function noteOf(task: SharedPlanTask): string {
  const by = isTicked(task) && readText(task.done_by);
  const rhythm = rhythmOf({ frequency: task.freq, day: task.day, isNew: !task.done_at });
  const where = `${zoneName(task.zone)}, ${rhythm}`;
  return by && by !== task.assignee ? `${where}, ${t('sharedPlan.by', { name: by })}` : where;
}

/** Copies the plan into the user's own list. */
async function copy(app: AppState, tasks: readonly SharedPlanTask[]): Promise<void> {
  const isSure = await chooseOption({
    title: t('sharedPlan.import.title'),
    message: t('sharedPlan.import.msg', { count: tasks.length }),
    icon: 'download-outline',
    options: [{ label: t('sharedPlan.import.confirm'), tone: 'primary', value: true }],
  });
  if (!isSure) return;
  const count = addChores(app, tasks.map(toOwn));
  const isGoing = await chooseOption({
    title: t('sharedPlan.imported.title'),
    message: t('sharedPlan.imported.msg', { count }),
    icon: 'checkmark-circle-outline',
    cancelLabel: t('common.ok'),
    options: [{ label: t('sharedPlan.imported.go'), tone: 'primary', value: true }],
  });
  if (isGoing) navigate('Cleaning');
}

/** A cleaning plan that several people share by a link: who does what, and what is done. */
export function SharedPlanScreen({ route }: ScreenProps<'SharedPlan'>) {
  const app = useAppNow();
  const { user } = useApp();
  const { tasks, problem, busy, load, toggle } = useSharedPlan(route.params?.token ?? '');
  // Renders again at midnight, because ticks are only valid for one day.
  useToday();
  const all = tasks ?? [];
  const done = all.filter((task) => isTicked(task)).length;
  const left = all.length - done;
  const people = byPerson(all).map((person) => ({
    ...person,
    label: person.name || t('sharedPlan.unassigned'),
    washing: person.tasks.map((task) => ({ id: task.id, zone: task.zone, done: isTicked(task) })),
  }));

  const tick = async (task: SharedPlanTask) => {
    noteTick(app, !isTicked(task), `${task.local_id}:${dayKey()}`, {
      module: 'cleaning',
      kind: 'chore.done',
      title: { es: task.title_es, en: task.title_en },
      ref: task.local_id,
    });
    const isKnown = await toggle(task, readText(user.name));
    if (!isKnown)
      showToast({ tone: 'error', icon: 'cloud-offline-outline', message: t('sharedPlan.notSent') });
  };
  const row = ({ task, done: isDone }: { task: SharedPlanTask; done: boolean }) => (
    <TickRow
      key={task.id}
      title={titleOf(task)}
      note={noteOf(task)}
      done={isDone}
      leading={<GarmentPicture zone={task.zone} done={isDone} />}
      onTick={() => void tick(task)}
    />
  );

  return (
    <Screen
      title={t('sharedPlan.title')}
      subtitle={all.length ? t('sharedPlan.subtitle', { done, count: all.length }) : undefined}
    >
      <WashingLine people={people.length > 1 ? people.map((one) => ({ ...one, name: one.label })) : people} />
      <Hill>
        {all.length > 0 ? (
          <BigNumber unit={left ? t('sharedPlan.progress', { count: left }) : t('sharedPlan.allDone')}>
            {`${figure(Math.round((100 * done) / all.length))}\u202f%`}
          </BigNumber>
        ) : (
          <Missing what={tasks ? 'empty' : problem} />
        )}
        {problem === 'failed' && (
          <PrimaryButton
            tone="white"
            leadingIcon="refresh"
            title={t('sharedPlan.error.retry')}
            loading={busy}
            onPress={load}
            style={styles.button}
          />
        )}
      </Hill>
      {!tasks && !problem && <CardSkeleton />}
      {people.map(({ name, label, tasks: own, washing }) => (
        <View key={name} style={styles.person}>
          <Heading
            right={t('sharedPlan.of', {
              done: washing.filter((one) => one.done).length,
              total: own.length,
            })}
          >
            {label}
          </Heading>
          <TickList rows={own.map((task) => ({ id: task.id, done: isTicked(task), task }))} draw={row} />
        </View>
      ))}
      {all.length > 0 && (
        <View style={styles.own}>
          <Words as="h3" role="heading" aria-level={2}>
            {t('sharedPlan.interconnect.title')}
          </Words>
          <Words tone="secondary">{t('sharedPlan.interconnect.hint', { count: all.length })}</Words>
          <PrimaryButton
            variant="secondary"
            leadingIcon="download-outline"
            title={t('sharedPlan.interconnect.button')}
            onPress={() => copy(app, all)}
            style={styles.button}
          />
        </View>
      )}
    </Screen>
  );
}

/** Explains why there are no chores. */
function Missing({ what }: { what: 'empty' | 'gone' | 'failed' | null }) {
  if (!what) return <Words as="displayMedium">{t('common.loading')}</Words>;
  const [title, text] = {
    empty: [t('sharedPlan.empty.title'), t('sharedPlan.empty.msg')],
    gone: [t('sharedPlan.error.gone'), t('sharedPlan.error.goneMsg')],
    failed: [t('sharedPlan.error.title'), t('sharedPlan.error.msg')],
  }[what];
  return (
    <>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {title}
      </Words>
      <Words>{text}</Words>
    </>
  );
}

const styles = StyleSheet.create({
  person: { gap: spacing.sm },
  own: { gap: spacing.xs, paddingHorizontal: spacing.cardPad, paddingTop: spacing.lg },
  button: { alignSelf: 'flex-start', marginTop: spacing.sm },
});
