/*
 * Three sheets around the week's meal plan: a questionnaire that has a week made, a text field
 * that changes the week, and a legend for the macronutrients. The questionnaire builds its choices
 * from the user's limits, opens with what the profile already tells and hands the answers to
 * makeWeek. The text field sends its sentence to adjustWeek and stays open if notes come back.
 * Both keep what the user entered until the action reports success. The shared cell weekMaking
 * marks the text sheet as busy.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { own } from '#/core/read';
import { WEEK_DIETS, WEEK_GOALS } from '#/data/meals/weekWishes';
import { t } from '#/i18n/t';
import { foodIntakeOf } from '#/rules/food/diet';
import { peopleAtHome } from '#/rules/meals/week';
import { showToast } from '#/services/toast';
import { adjustWeek, makeWeek, type WeekAnswers, weekMaking } from '#/state/actions/kitchen';
import { mayEatKeto } from '#/state/actions/profile';
import { type AppState, useAppNow } from '#/state/app';
import { MACRO } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { TextField } from '#/ui/fields/TextField';
import { useLine } from '#/ui/forms/useLine';
import { MiniTest, type MiniTestQuestion } from '#/ui/questions/MiniTest';
import { forgetAnswers } from '#/ui/questions/useQuestionDraft';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useCell } from '#/ui/useCell';

/**
 * Null means that no week is being made; WishesSheet derives its busy state from this.
 */
export const useWeekMaking = () => useCell(weekMaking);

/**
 * A text question that may be left empty. The id is also part of the translation keys, so a new id
 * needs both a question and a text ending in "Hint" under meals.plan.miniTest.
 */
const wish = (id: 'tastes' | 'ingredients' | 'restrictions'): MiniTestQuestion => ({
  id,
  type: 'text',
  optional: true,
  q: () => t(`meals.plan.miniTest.${id}`),
  help: id === 'restrictions' ? () => t('meals.plan.miniTest.restrictionsHelp') : undefined,
  placeholder: () => t(`meals.plan.miniTest.${id}Hint`),
});

/** Neither a goal nor a diet is offered to whom it would harm. */
const questions = (limits: AppState['limits']): MiniTestQuestion[] => [
  {
    id: 'diet',
    type: 'single',
    q: t('meals.plan.miniTest.diet'),
    options: WEEK_DIETS.filter(([value]) =>
      value === 'altaproteina'
        ? !limits.hasKidneyDisease
        : !limits.needsCarbs || (value !== 'keto' && value !== 'lowcarb'),
    ).map(([value, icon]) => ({ value, icon, label: t(`meals.plan.diet.${value}`) })),
  },
  {
    id: 'goal',
    type: 'single',
    q: t('meals.plan.miniTest.goal'),
    options: WEEK_GOALS.filter(([value]) => value !== 'bajar' || !limits.keepsWeight).map(
      ([value, icon]) => ({
        value,
        icon,
        label: t(`meals.plan.goal.${value}`),
      }),
    ),
  },
  {
    id: 'people',
    type: 'single',
    q: t('meals.plan.miniTest.people'),
    options: ['1', '2', '3', '4', '5+'].map((value) => ({ value, label: value })),
  },
  wish('tastes'),
  wish('ingredients'),
  wish('restrictions'),
];

/**
 * MiniTest gets its answers' name from here and forgetAnswers clears by the same name. If the two
 * differed, old answers would survive a finished week.
 */
const ANSWERS = 'meal week';

/**
 * Translates the diet styles of the profile to the ids of WEEK_DIETS. The type checks the ids on
 * the right but not the keys on the left, so a renamed style in the profile goes unnoticed here.
 */
const STYLES: Readonly<Record<string, (typeof WEEK_DIETS)[number][0]>> = {
  balanced: 'equilibrada',
  mediterranean: 'mediterranea',
  highProtein: 'altaproteina',
  lowCarb: 'lowcarb',
  keto: 'keto',
  vegetarian: 'vegetariana',
  vegan: 'vegana',
};

/** What the questions open with. */
function knownOf(app: AppState) {
  // The result must be one of the values offered by the people question: 3 becomes '3', while 5
  // and 7 both become '5+'.
  const people = peopleAtHome(app);
  return {
    diet: own(STYLES, foodIntakeOf(app.safeProfile).dietStyle),
    people: people < 5 ? String(people) : '5+',
  };
}

/** Asks some questions; the AI plans the week from the answers. */
export function WeekQuestions({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useAppNow();
  const { accent } = useAccent();
  // The sheet closes before the slow work starts. If keto is declined or the week can't be made,
  // the answers are not forgotten.
  const write = async (given: object) => {
    onClose();
    const answers = given as WeekAnswers;
    if (answers.diet === 'keto' && !(await mayEatKeto(app))) return;
    // Gives the translated label of a choice in lower case. A missing or unknown value falls back
    // to the first entry of the list, so that entry must be a sensible default. The cast names one
    // sample key because the type can't follow a key put together from two variables.
    const named = (list: readonly (readonly [string, string])[], kind: 'diet' | 'goal', value?: string) => {
      const known = list.find(([key]) => key === value) ?? list[0]!;
      return t(`meals.plan.${kind}.${known[0]}` as 'meals.plan.diet.keto').toLowerCase();
    };
    const names = {
      diet: named(WEEK_DIETS, 'diet', answers.diet),
      goal: named(WEEK_GOALS, 'goal', answers.goal),
    };
    // The order matters: forgetting before the result is known would lose the answers when the
    // making fails.
    if (await makeWeek(app, answers, names)) forgetAnswers(ANSWERS);
  };
  // MiniTest is mounted only while the sheet is visible, so each opening starts a new one with the
  // current limits and profile.
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      {visible && (
        <MiniTest
          name={ANSWERS}
          questions={questions(app.limits)}
          known={knownOf(app)}
          accent={accent}
          title={t('meals.plan.miniTest.title')}
          ctaLabel={t('meals.plan.miniTest.cta')}
          onCancel={onClose}
          onComplete={(given) => void write(given)}
        />
      )}
    </PageSheet>
  );
}

/** Changes the week as described in a sentence. The text stays until that has worked. */
export function WishesSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useAppNow();
  const [wishes, setWishes] = useLine('week wishes');
  const [notes, setNotes] = useState('');
  // The cell is shared, so the button also shows loading while a week is being made from somewhere
  // else.
  const isBusy = useWeekMaking() !== null;
  // A text of nothing but spaces gets a warning and never reaches adjustWeek. The text is trimmed
  // for the request, but the field keeps it as typed.
  async function adjust() {
    if (!wishes.trim()) {
      return showToast({
        tone: 'warn',
        title: t('meals.wishes.empty.title'),
        message: t('meals.wishes.empty.body'),
      });
    }
    // Notes from an earlier change would otherwise stand above the field while the next one is
    // running.
    setNotes('');
    const done = await adjustWeek(app, wishes.trim());
    // A failure ends here, before the field is emptied, so the user can try again with the same
    // sentence.
    if (!done) return;
    setWishes('');
    setNotes(done.notes);
    // With notes the sheet stays open, since they are shown nowhere else here. Without them there
    // is nothing left to read.
    if (!done.notes) onClose();
  }
  // Drops the notes, so they don't reappear at the next opening, but leaves an unsent sentence
  // alone.
  const close = () => {
    setNotes('');
    onClose();
  };
  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      title={t('meals.wishes.modal.title')}
      footer={
        <AIButton
          size="lg"
          fullWidth
          loading={isBusy}
          title={t(isBusy ? 'meals.wishes.btn.adjusting' : 'meals.wishes.btn.adjustPlan')}
          onPress={() => void adjust()}
          style={styles.button}
        />
      }
    >
      <View style={styles.sheet}>
        <Words tone="secondary">{t('meals.wishes.modal.lead')}</Words>
        {notes ? (
          <View style={styles.notes}>
            <Remark name={t('meals.wishes.notes.title')}>{notes}</Remark>
          </View>
        ) : null}
        <TextField
          multiline
          editable={!isBusy}
          label={t('meals.wishes.field.label')}
          placeholder={t('meals.wishes.field.placeholder')}
          value={wishes}
          onChangeText={setWishes}
        />
      </View>
    </BottomSheet>
  );
}

/**
 * The order here is the order of the rows. "as const" keeps the names as literal types, from which
 * Letter builds its translation keys.
 */
const LEGEND = [
  ['carbs', MACRO.carbs],
  ['protein', MACRO.protein],
  ['fat', MACRO.fat],
] as const;

/**
 * Both shades come from one colour: the soft one fills the circle, the ink one is for the letter
 * and the name.
 */
function Letter({ macro, color }: { macro: (typeof LEGEND)[number][0]; color: string }) {
  const { ink, soft } = useAccentColours(color);
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: soft }]}>
        <Words as="h4" color={ink}>
          {t(`macros.${macro}Short`)}
        </Words>
      </View>
      <View style={styles.words}>
        <Words as="h4" color={ink}>
          {t(`macros.${macro}`)}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {t(`meals.macros.legend.${macro}`)}
        </Words>
      </View>
    </View>
  );
}

/** Explains the letters and colours of the macronutrients. */
export const MacroLegend = ({ visible, onClose }: { visible: boolean; onClose: () => void }) => (
  <BottomSheet visible={visible} onClose={onClose} title={t('meals.macros.legend.title')}>
    <View style={styles.sheet}>
      {LEGEND.map(([macro, color]) => (
        <Letter key={macro} macro={macro} color={color} />
      ))}
      <View style={styles.row}>
        <View style={styles.dot} />
        <View style={styles.words}>
          <Words as="h4">{t('macros.netCarbs')}</Words>
          <Words as="bodySmall" tone="secondary">
            {t('meals.macros.legend.netCarbs')}
          </Words>
        </View>
      </View>
    </View>
  </BottomSheet>
);

/**
 * The radius of a dot is half its side, 20 of 40, which makes it a circle. The net carbs row uses
 * a dot without a colour, purely to line its words up with the rows above.
 */
const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  notes: { marginHorizontal: -spacing.cardPad },
  button: { marginTop: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  dot: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});
