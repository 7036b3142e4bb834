/*
 * Shows one cooking session as something to work through: the current step on top, the steps
 * ahead, the finished ones, and then the dishes. The screen looks the session up by the id in the
 * route and hands it to `Session`, or shows an empty state if there is none. Nothing about
 * progress is stored here: the current step and the remaining minutes are derived on each render
 * from the `done` flags, so ticking a step through the app state moves the whole page on. Renaming
 * happens in a sheet with its own draft, and printing works from a plain text version of the
 * session.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { keepAwake } from '#/platform/keepAwake';
import { avoidedIn } from '#/rules/food/avoided';
import { fmtMins } from '#/rules/meals/prep';
import type { MealPrepDish, MealPrepPlan } from '#/rules/meals/record';
import { daysInWords, minutesLeft, putAway } from '#/rules/meals/stove';
import { useDishImage } from '#/services/meals/images';
import { goBack, navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { printDocument } from '#/services/print';
import { showTransferToast } from '#/services/transferToast';
import { prepToShopping, removePrep, rewordPrep, tickPrepStep } from '#/state/actions/kitchen';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { AccentOverride } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tick } from '#/ui/choices/Tick';
import { TextField } from '#/ui/fields/TextField';
import { AvoidedPill } from '#/ui/food/AvoidedPill';
import { askToLeave } from '#/ui/forms/askToLeave';
import { useDraft } from '#/ui/forms/useDraft';
import { Photo } from '#/ui/people/Photo';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { Stove } from './Stove';

/** A dish of the session. Expanded, it lists the ingredients. */
function Dish({ dish }: { dish: MealPrepDish }) {
  const { textTertiary } = useColors();
  const { avoidedFood } = useApp();
  const { name, days, ingredients } = dish;
  // A dish with something the user avoids starts expanded, so that the reason is visible.
  const [isOpen, setOpen] = useState(avoidedIn(avoidedFood, name, ingredients).length > 0);
  // `useDishImage` is a hook that is called within the JSX, so this element has to be rendered
  // every time. Placing it behind a condition would change the order of the hooks.
  return (
    <Thing
      style={isOpen && styles.open}
      leading={<Photo uri={useDishImage(name)} icon="restaurant" width={56} />}
      title={name}
      note={days.length ? capitalise(listed(daysInWords(days))) : undefined}
      expanded={isOpen}
      onPress={() => setOpen(!isOpen)}
      trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />}
    >
      {isOpen && (
        <Words as="bodySmall" style={styles.ingredients}>
          {ingredients.length ? `${capitalise(listed(ingredients))}.` : t('mealPrep.detail.noIngredients')}
        </Words>
      )}
      <AvoidedPill name={name} ingredients={ingredients} />
    </Thing>
  );
}

/** Edits the name and the steps of a session. */
function Reword({ prep, visible, onClose }: { prep: MealPrepPlan; visible: boolean; onClose: () => void }) {
  const app = useApp();
  // The key contains the session's id, so each session has a draft of its own. It starts from the
  // saved title and the task texts alone; minutes and ticks aren't part of it.
  const { draft, change, clear } = useDraft(
    { title: prep.title, tasks: prep.steps.map(({ task }) => task) },
    `prep ${prep.id}`,
    { edits: true },
  );
  const { title, tasks } = draft;
  // Tasks are compared by position. That works because the fields below replace texts in place and
  // never add, remove or reorder any.
  const isChanged = title !== prep.title || tasks.some((task, at) => task !== prep.steps[at]?.task);
  return (
    <PageSheet
      visible={visible}
      onClose={async () => {
        // Asks only if something differs from the saved session. If the user decides to stay, the
        // function ends here, and both the sheet and the draft remain. Otherwise the draft is
        // cleared before closing, so that discarded edits don't come back the next time.
        if (isChanged && !(await askToLeave())) return;
        clear();
        onClose();
      }}
      title={t('mealPrep.detail.reword')}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          title={t('common.save')}
          onPress={() => {
            // `MealPrepPlan` allows a missing id, but `Session` renders this sheet with a session
            // that has one. Saving skips the question about leaving, because nothing is lost.
            rewordPrep(app, prep.id!, title, tasks);
            clear();
            onClose();
          }}
        />
      }
    >
      <TextField
        label={t('mealPrep.detail.name')}
        value={title}
        onChangeText={(text) => change({ title: text })}
      />
      {tasks.map((task, at) => (
        <TextField
          key={at}
          multiline
          label={t('mealPrep.detail.step', { at: at + 1 })}
          value={task}
          onChangeText={(text) => change({ tasks: tasks.map((one, place) => (place === at ? text : one)) })}
        />
      ))}
    </PageSheet>
  );
}

/** "Los tres platos" */
const dishesInWords = (count: number) => t('mealPrep.detail.dishes', { count, words: countWord(count, 'm') });

/**
 * Turns a session into a title and sections of plain text. Each body is built as a string that is
 * empty when there is nothing to print, and the last filter then removes the section together with
 * its heading. A session without shopping, for example, prints no shopping heading.
 */
const printable = ({ title, servings, totalMinutes, days, dishes, steps, shopping }: MealPrepPlan) => ({
  title,
  sections: [
    {
      heading: '',
      body: [
        servings ? t('mealPrep.detail.servings', { count: servings }) : '',
        totalMinutes ? fmtMins(totalMinutes) : '',
        listed(daysInWords(days)),
      ]
        .filter(Boolean)
        .join(' · '),
    },
    {
      heading: dishesInWords(dishes.length),
      body: dishes
        .map((dish) => {
          // A dish with days and ingredients becomes "name (days): a, b". Without days the
          // brackets go, and without ingredients the empty string is filtered out before joining,
          // so no colon is left hanging.
          const on = listed(daysInWords(dish.days));
          const name = on ? `${dish.name} (${on})` : dish.name;
          return [name, dish.ingredients.join(', ')].filter(Boolean).join(': ');
        })
        .join('\n'),
    },
    {
      heading: t('recipes.detail.steps'),
      body: steps
        .map(({ task, minutes }, at) => `${at + 1}. ${task}${minutes ? ` (${fmtMins(minutes)})` : ''}`)
        .join('\n'),
    },
    {
      heading: t('shopping.title'),
      body: shopping.map(({ name, qty }) => [name, qty].filter(Boolean).join(' · ')).join('\n'),
    },
  ].filter(({ body }) => body),
});

/**
 * The page for a session that surely exists and has an id. As a component of its own, it can call
 * its hooks without conditions, while the screen below decides whether there is a session at all.
 */
function Session({ prep }: { prep: MealPrepPlan & { id: string } }) {
  const app = useApp();
  const { once } = useOnce();
  const { id, title, steps, dishes, days, servings, shopping } = prep;
  const [isRewording, setRewording] = useState(false);
  // The first step that isn't done. With the flags done, open, open this is 1. If no step is open
  // it is -1, so `current` is undefined, and the page takes that as "ready".
  const now = steps.findIndex(({ done }) => !done);
  const current = steps[now];
  const left = minutesLeft(prep);
  // The time for what comes after the current step: the same calculation on a copy in which that
  // step counts as done. The stored session isn't touched. Without a current step no entry
  // matches, and `rest` equals `left`.
  const rest = minutesLeft({
    ...prep,
    steps: steps.map((step) => (step === current ? { ...step, done: true } : step)),
  });
  const today = useToday();
  // Counts from the day of cooking, or from today as long as none is recorded.
  const { fridge, freezer } = putAway(dishes, prep.cookedOn ?? today);
  // Runs once when the page appears. The function is passed directly, so whatever it returns goes
  // to React as the cleanup for when the page closes.
  useEffect(keepAwake, []);

  // Leaves the page before removing. In the other order, the lookup in `MealPrepDetailScreen`
  // would no longer find the session, and the "gone" message could appear on the way out.
  const remove = () => {
    goBack();
    withUndo(app, t('mealPrep.detail.removed', { name: title }), () => removePrep(app, id));
  };
  const more = () =>
    showOptionSheet({
      title,
      options: [
        { label: t('mealPrep.detail.reword'), icon: 'create-outline', onPress: () => setRewording(true) },
        { label: t('mealPrep.detail.remove'), icon: 'trash-outline', tone: 'destructive', onPress: remove },
      ],
    });
  // Takes the position of a step and not the step itself, because `tickPrepStep` needs the
  // position in the full list. The lists below are filtered, so their own indexes wouldn't fit.
  const row = (at: number) => {
    const { task, minutes, done } = steps[at]!;
    return (
      <Thing
        key={`${at} ${task}`}
        done={done}
        leading={<Tick done={done} label={task} onPress={() => tickPrepStep(app, id, at)} />}
        title={task}
        trailing={
          minutes ? (
            <Words as="bodySmall" tone="secondary">
              {fmtMins(minutes)}
            </Words>
          ) : null
        }
      />
    );
  };
  const places = steps.map((_, at) => at);
  // Splits the positions into open and finished steps, leaving out the current one, which has the
  // top of the page to itself. Steps can be ticked out of order: with 0 and 2 done out of four,
  // `now` is 1, `ahead` is [3] and `done` is [0, 2].
  const [ahead, done] = [
    places.filter((at) => at !== now && !steps[at]!.done),
    places.filter((at) => steps[at]!.done),
  ];

  // The top shows either the current step with the minutes left, or, once none is open, what goes
  // into the fridge and the freezer. The button ticks `now`, which moves on after each tick, so
  // without `once` an accidental second tap could tick the following step too.
  return (
    <Screen
      section="miplan"
      accent={useColors().modules.meals.from}
      title={title}
      subtitle={days.length ? t('mealPrep.detail.for', { days: listed(daysInWords(days)) }) : ''}
      right={<RoundButton icon="ellipsis-horizontal" label={t('mealPrep.detail.more')} onPress={more} />}
    >
      <Hill crest={<Stove steps={steps} />}>
        <Words as="displayLarge" role="heading" aria-level={2}>
          {current ? current.task : t('mealPrep.detail.ready')}
        </Words>
        {current && left > 0 ? <Words>{t('mealPrep.detail.left', { count: left })}</Words> : null}
        {!current && fridge.length > 0 && (
          <Words>{t('mealPrep.detail.readyText', { count: fridge.length })}</Words>
        )}
        {!current && freezer.length > 0 && (
          <Words>{t('mealPrep.detail.freeze', { names: listed(freezer.map(({ name }) => name)) })}</Words>
        )}
        {current && (
          <PrimaryButton
            tone="white"
            leadingIcon="checkmark"
            title={t('mealPrep.detail.done')}
            accessibilityLabel={`${t('mealPrep.detail.done')}: ${current.task}`}
            onPress={() => once(() => tickPrepStep(app, id, now))}
            style={styles.done}
          />
        )}
      </Hill>
      {ahead.length > 0 && (
        <>
          <Heading right={rest > 0 ? fmtMins(rest) : undefined}>{t('mealPrep.detail.after')}</Heading>
          <Panel>{ahead.map(row)}</Panel>
        </>
      )}
      {done.length > 0 && <FlatPanel>{done.map(row)}</FlatPanel>}
      {dishes.length > 0 && (
        <Heading right={servings ? t('mealPrep.detail.servings', { count: servings }) : undefined}>
          {dishesInWords(dishes.length)}
        </Heading>
      )}
      {dishes.length > 0 && (
        <Panel plain>
          {dishes.map((dish) => (
            <Dish key={dish.name} dish={dish} />
          ))}
        </Panel>
      )}
      <Panel plain>
        {shopping.length > 0 && (
          <Thing
            icon="cart-outline"
            title={t('mealPrep.detail.shop')}
            onPress={() => once(() => showTransferToast(prepToShopping(app, prep)))}
            trailing={
              <Words as="bodySmall" tone="secondary">
                {t('mealPrep.detail.ingredients', { count: shopping.length })}
              </Words>
            }
          />
        )}
        <Thing
          icon="print-outline"
          title={t('mealPrep.detail.print')}
          onPress={() => once(() => printDocument(printable(prep)))}
        />
        <Thing
          icon="albums-outline"
          title={t('mealPrep.all')}
          onPress={() => navigate('MealPrepHistory')}
          trailing={
            <Words as="bodySmall" tone="secondary">
              {app.mealPrep.length}
            </Words>
          }
        />
      </Panel>
      {isRewording && <Reword prep={prep} visible onClose={() => setRewording(false)} />}
    </Screen>
  );
}

/** A cooking session with its current step, the next ones, and the dishes. */
export function MealPrepDetailScreen({ route }: ScreenProps<'MealPrepDetail'>) {
  const { mealPrep } = useApp();
  // Tells "not read yet" from "not there", which look the same in the list.
  const isRead = useLoaded('mealPrep');
  const { modules } = useColors();
  // Without a `prepId`, this could match a session that has no id either. The check of `prep.id`
  // in the next line sends that case to the empty state.
  const prep = mealPrep.find(({ id }) => id === route?.params?.prepId);
  // Writing the id again after the spread gives TypeScript a type in which it is certain, as
  // `Session` requires.
  if (prep?.id) return <Session prep={{ ...prep, id: prep.id }} />;
  // Until the sessions have been read, only the title shows. Otherwise a session that is about to
  // load would briefly be reported as gone.
  return (
    <AccentOverride section="miplan" accent={modules.meals.from}>
      <Screen title={t('mealPrep.title')}>
        {isRead && (
          <View>
            <EmptyState
              icon="fast-food-outline"
              title={t('mealPrep.detail.gone')}
              description={t('mealPrep.detail.goneText')}
              action={{ label: t('mealPrep.all'), onPress: () => navigate('MealPrepHistory') }}
            />
          </View>
        )}
      </Screen>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  done: { marginTop: 6 },
  open: { alignItems: 'flex-start' },
  ingredients: { marginTop: spacing.xs },
});
