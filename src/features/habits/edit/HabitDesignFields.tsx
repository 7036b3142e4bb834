import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readText } from '#/core/read';
import { CELEBRATION_CHOICES } from '#/data/habits/wishes';
import { t } from '#/i18n/t';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiDesignHabit } from '#/services/ai/prompts/habits';
import { showToast } from '#/services/toast';
import { offerUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';
import { Fold } from '#/ui/surfaces/Fold';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';

/** Techniques that make it easier to keep up a habit. */
export type HabitDesign = {
  anchor: string;
  tinyVersion: string;
  ifThen: string;
  identity: string;
  celebration: string;
};

const FIELDS = [
  ['anchor', 'anchor'],
  ['tinyVersion', 'tiny'],
  ['ifThen', 'ifThen'],
  ['identity', 'identity'],
] as const;

const hasDesign = (design: HabitDesign) => Object.values(design).some(Boolean);

/**
 * The fields for a habit's anchor, its smallest version, a plan for obstacles and the identity behind it. The AI can
 * fill them in.
 */
export function HabitDesignFields({
  editing,
  name,
  recurrence,
  setEditing,
}: {
  editing: HabitDesign;
  name: string;
  recurrence: string;
  setEditing: (design: HabitDesign) => void;
}) {
  const { busy, ask } = useNewest();
  const [startsOpen] = useState(() => hasDesign(editing));
  const latest = useRef(editing);
  latest.current = editing;

  async function runDesign() {
    if (!readText(name)) {
      const [title, message] = [t('habits.design.ai.needName'), t('habits.design.ai.needNameBody')];
      return showToast({ tone: 'warn', title, message });
    }
    const told = await ask(() => aiDesignHabit(name, recurrence));
    if (!told) return;
    if (!told.answer)
      return showToast({
        tone: 'error',
        title: t('habits.design.title'),
        message: failureText(told.problem, t('habits.design.ai.error')),
      });
    // What the user has written meanwhile stays.
    const now = latest.current;
    const isUntouched = (field: string) =>
      now[field as keyof HabitDesign] === editing[field as keyof HabitDesign];
    const found = Object.entries(told.answer).filter(([field, text]) => text && isUntouched(field));
    setEditing({ ...now, ...Object.fromEntries(found) });
    const replaced = found.filter(([field, text]) => {
      const old = readText(editing[field as keyof HabitDesign]);
      return old && old !== text;
    });
    if (!replaced.length) return;
    offerUndo(t('habits.design.ai.replaced'), () => {
      const later = latest.current;
      // What was written after that stays, too.
      const back = replaced
        .filter(([field, text]) => later[field as keyof HabitDesign] === text)
        .map(([field]) => [field, editing[field as keyof HabitDesign]]);
      setEditing({ ...later, ...Object.fromEntries(back) });
    });
  }

  return (
    <View style={styles.room}>
      <Fold title={t('habits.design.title')} startsOpen={startsOpen}>
        <View style={styles.fields}>
          <Words as="bodySmall" tone="secondary">
            {t('habits.design.subtitle')}
          </Words>
          {hasAI() && (
            <AIButton
              variant="secondary"
              title={t(busy ? 'habits.design.ai.busy' : 'habits.design.ai.cta')}
              disabled={busy}
              onPress={() => void runDesign()}
            />
          )}
          {FIELDS.map(([field, words]) => (
            <View key={field} style={styles.field}>
              <TextField
                label={t(`habits.design.${words}.label`)}
                placeholder={t(`habits.design.${words}.placeholder`)}
                value={editing[field]}
                onChangeText={(text) => setEditing({ ...editing, [field]: text })}
              />
              <Words as="bodySmall" tone="secondary">
                {t(`habits.design.${words}.helper`)}
              </Words>
            </View>
          ))}
          <Words as="h4">{t('habits.design.celebration.label')}</Words>
          <PillChoice
            spread
            label={t('habits.design.celebration.label')}
            options={CELEBRATION_CHOICES.map((emoji) => ({
              key: emoji as string,
              label: emoji,
              spoken: t('habits.design.celebration.choiceA11y', { emoji }),
            }))}
            value={editing.celebration}
            onChange={(emoji) =>
              setEditing({ ...editing, celebration: emoji === editing.celebration ? '' : emoji })
            }
          />
          <Words as="bodySmall" tone="secondary">
            {t('habits.design.celebration.helper')}
          </Words>
        </View>
      </Fold>
    </View>
  );
}

const styles = StyleSheet.create({
  /** The expandable part has the padding of a card, which isn't needed on a sheet. */
  room: { marginHorizontal: -spacing.cardPad },
  field: { gap: 6 },
  fields: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
});
