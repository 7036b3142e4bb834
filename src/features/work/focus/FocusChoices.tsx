import { StyleSheet, View } from 'react-native';
import { FOCUS_PRESETS, FOCUS_PURPOSES } from '#/data/work/focus';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { presetOf } from '#/rules/work/focus';
import { chooseFocus } from '#/state/actions/focus';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Words } from '#/ui/text/Words';

/** The purpose of the next block and its rhythm. The last selection is kept. */
export function FocusChoices() {
  const app = useAppNow();
  const { focusRun } = useApp();
  const { work, rest } = presetOf(focusRun);
  return (
    <View style={styles.choices}>
      <PillChoice
        short
        label={t('focus.what')}
        value={focusRun.purpose}
        onChange={(purpose) => chooseFocus(app, { purpose })}
        options={FOCUS_PURPOSES.map(({ id, icon, ...name }) => ({ key: id, icon, label: pickText(name) }))}
      />
      <PillChoice
        spread
        label={t('focus.card.title')}
        value={focusRun.preset}
        onChange={(preset) => chooseFocus(app, { preset })}
        options={FOCUS_PRESETS.map((preset) => ({
          key: preset.id,
          label: `${preset.work} min`,
          spoken: t('focus.preset', preset),
        }))}
      />
      <Words as="bodyLarge" center aria-live="polite">
        {t('focus.rhythm', { work, rest })}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({ choices: { alignSelf: 'stretch', gap: spacing.lg } });
