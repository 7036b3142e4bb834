import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { captureImageForVision, pickImageForVision, shrinkForVision } from '#/platform/images';
import type { MealPlanCell } from '#/rules/meals/record';
import { failureText, orFailure } from '#/services/ai/ask';
import { analyzeFoodPhoto } from '#/services/ai/vision/food';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';

/** Fills a meal from the photo of a dish. Closing the sheet cancels the analysis. */
export function PhotoSheet({
  visible,
  onClose,
  onDish,
}: {
  visible: boolean;
  onClose: () => void;
  onDish: (dish: MealPlanCell) => void;
}) {
  const { busy, ask, stop } = useNewest();
  const [problem, setProblem] = useState('');
  const close = () => {
    stop();
    setProblem('');
    onClose();
  };

  async function look(take: typeof captureImageForVision) {
    setProblem('');
    const told = await ask(async (signal) => {
      const taken = await take({ quality: 0.6 });
      if (taken.canceled) return taken.denied ? ('denied' as const) : ('cancelled' as const);
      const base64 = await shrinkForVision(taken.uri);
      if (!base64) throw new Error('unreadable');
      return orFailure((onFailure) => analyzeFoodPhoto({ base64, signal, onFailure }));
    });
    if (!told || told.answer === 'cancelled') return;
    if (told.problem) return setProblem(failureText(told.problem, t('vision.captureFailed')));
    if (told.answer === 'denied') return setProblem(t('vision.denied'));
    const seen = told.answer;
    if (!seen?.name) return setProblem(t('meals.vision.errors.noFood'));
    const macros = Object.fromEntries(
      (['protein_g', 'carbs_g', 'fat_g'] as const).flatMap((key) =>
        seen[key] == null ? [] : [[key, seen[key]]],
      ),
    );
    onDish({
      name: seen.name,
      ingredients: '',
      ...(seen.calories && { calories: seen.calories }),
      ...macros,
      ...(Object.keys(macros).length > 0 && { macroSource: 'vision' }),
    });
    close();
  }

  return (
    <BottomSheet visible={visible} onClose={close} title={t('meals.vision.title')}>
      <View style={styles.sheet}>
        <Words tone="secondary">{t('meals.vision.cameraHint')}</Words>
        {problem ? (
          <Words tone="danger" role="alert">
            {problem}
          </Words>
        ) : null}
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="camera"
          loading={busy}
          title={t(busy ? 'meals.vision.analyzing' : 'meals.vision.analyze')}
          onPress={() => void look(captureImageForVision)}
        />
        {!busy && (
          <PrimaryButton
            fullWidth
            variant="secondary"
            leadingIcon="images-outline"
            title={t('meals.vision.gallery')}
            onPress={() => void look(pickImageForVision)}
          />
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ sheet: { gap: spacing.md } });
