import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { Recipe } from '#/rules/meals/recipes';
import { importFromUrl } from '#/services/meals/importRecipe';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useLine } from '#/ui/forms/useLine';
import { InColumn } from '#/ui/screen/Screen';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';

/** Imports the recipe of a web page or cooking video. The link stays in its field until that has worked. */
export function ImportLink({ onRecipe }: { onRecipe: (recipe: Recipe) => void }) {
  const [link, setLink] = useLine('recipe link');
  const [problem, setProblem] = useState('');
  const { busy, ask } = useNewest();
  const canRead = useHasAI();
  async function bring() {
    setProblem('');
    const told = await ask((signal) => importFromUrl(link, { signal }));
    if (!told?.answer) return;
    if (!told.answer.ok) {
      const { reason, problem: said } = told.answer;
      return setProblem(said || t(`recipes.importing.${reason === 'no_ai' ? 'ai_unavailable' : reason}`));
    }
    setLink('');
    onRecipe(told.answer.meal);
  }
  if (!canRead) return null;
  return (
    <>
      <Heading>{t('recipes.importing.title')}</Heading>
      <InColumn>
        <Words as="bodySmall" tone="secondary" room={300}>
          {t('recipes.importing.hint')}
        </Words>
      </InColumn>
      <TextField
        accessibilityLabel={t('recipes.importing.a11y')}
        placeholder={t('recipes.importing.placeholder')}
        value={link}
        error={problem}
        editable={!busy}
        inputMode="url"
        autoCapitalize="none"
        autoCorrect={false}
        onChangeText={(text) => {
          setLink(text);
          setProblem('');
        }}
        onSubmitEditing={() => void bring()}
      />
      {link.trim() ? (
        <View style={styles.action}>
          <PrimaryButton
            fullWidth
            leadingIcon="download-outline"
            loading={busy}
            title={t(busy ? 'recipes.importing.loading' : 'recipes.importing.cta')}
            onPress={() => void bring()}
          />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ action: { marginTop: -spacing.xs } });
