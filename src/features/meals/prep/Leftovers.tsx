/*
 * Lets the user type what is left over, sends that text to the AI, and lists the recipes that come
 * back as rows that expand. The typed line is kept as a draft under one key and dropped only when
 * an answer with at least one recipe arrives, so a failed or empty attempt can be repeated without
 * typing again. Failures and empty answers share one message, which is shown as the error of the
 * text field. While a request runs, the field can't be edited.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { fmtMins } from '#/rules/meals/prep';
import { failureText } from '#/services/ai/ask';
import { aiLeftovers, type LeftoverRecipe } from '#/services/ai/prompts/kitchen';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { TextField } from '#/ui/fields/TextField';
import { AvoidedPill } from '#/ui/food/AvoidedPill';
import { dropDraft } from '#/ui/forms/useDraft';
import { useLine } from '#/ui/forms/useLine';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';

function Recipe({ recipe }: { recipe: LeftoverRecipe }) {
  const { textTertiary } = useColors();
  const [isOpen, setOpen] = useState(false);
  // The steps are also what `AvoidedPill` receives as ingredients. The pill is rendered outside
  // the `isOpen` check, so it doesn't depend on the row being expanded.
  const { name, minutes, steps } = recipe;
  return (
    <Thing
      icon="leaf"
      title={name}
      note={minutes ? fmtMins(minutes) : undefined}
      expanded={isOpen}
      onPress={() => setOpen(!isOpen)}
      trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />}
    >
      <AvoidedPill name={name} ingredients={steps} />
      {isOpen && (
        <View style={styles.steps}>
          {steps.map((step, at) => (
            <Words key={`${at} ${step}`}>{`${at + 1}. ${step}`}</Words>
          ))}
        </View>
      )}
    </Thing>
  );
}

/** The draft of the question, until it is answered. */
const LINE = 'leftovers';

/** Suggests recipes for leftovers in the fridge. */
export function Leftovers() {
  const [text, setText] = useLine(LINE);
  const [recipes, setRecipes] = useState<LeftoverRecipe[]>([]);
  const [problem, setProblem] = useState('');
  // `busy` locks the field and sets the button to loading, so the text on screen stays the one
  // that was sent.
  const { busy, ask } = useNewest();
  // Clears the old message first, so that it doesn't stay beside a request that is still running.
  async function think() {
    setProblem('');
    const told = await ask(() => aiLeftovers(text));
    // Without a result, everything stays as it was, including recipes from an earlier answer.
    if (!told) return;
    // A failed request has no answer, so this also removes the recipes of the previous question.
    setRecipes(told.answer ?? []);
    // The order matters: once a problem is ruled out, the answer is a list and its length can be
    // read. Only a list with recipes drops the draft.
    if (told.problem) setProblem(failureText(told.problem, t('mealPrep.leftovers.failed')));
    else if (!told.answer.length) setProblem(t('mealPrep.leftovers.none'));
    else dropDraft(LINE);
  }
  return (
    <>
      <Heading>{t('mealPrep.leftovers.title')}</Heading>
      <TextField
        dictation
        accessibilityLabel={t('mealPrep.leftovers.title')}
        placeholder={t('mealPrep.leftovers.placeholder')}
        value={text}
        editable={!busy}
        error={problem}
        onChangeText={(typed) => {
          // The message belongs to the text that was sent, so any edit removes it.
          setText(typed);
          setProblem('');
        }}
        onSubmitEditing={() => void think()}
      />
      {text.trim() ? (
        <AIButton
          fullWidth
          variant="secondary"
          loading={busy}
          title={t(busy ? 'mealPrep.leftovers.asking' : 'mealPrep.leftovers.cta')}
          onPress={() => void think()}
        />
      ) : null}
      {recipes.length > 0 && (
        <>
          <Panel>
            {recipes.map((recipe) => (
              <Recipe key={recipe.name} recipe={recipe} />
            ))}
          </Panel>
          <InColumn>
            <Words as="bodySmall" tone="secondary">
              {t('recipes.detail.aiNote')}
            </Words>
          </InColumn>
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({ steps: { gap: spacing.xs, marginTop: spacing.sm } });
