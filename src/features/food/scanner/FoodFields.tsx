import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { FoodForm } from '#/rules/food/foodForm';
import { spacing } from '#/theme/tokens';
import { Segments } from '#/ui/choices/Segments';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { Heading } from '#/ui/text/Heading';

type NumberField = 'kcal' | 'carbs_g' | 'protein_g' | 'fat_g' | 'sugar_g' | 'sodium_mg';

const FIGURES: readonly (readonly [field: NumberField, unit: string])[] = [
  ['kcal', 'kcal'],
  ['protein_g', 'g'],
  ['carbs_g', 'g'],
  ['fat_g', 'g'],
  ['sugar_g', 'g'],
  ['sodium_mg', 'mg'],
];

/** The values of a food's label. An empty field means "unknown", not 0. */
export function FoodFields({
  form,
  onChange,
}: {
  form: FoodForm;
  onChange: (change: Partial<FoodForm>) => void;
}) {
  return (
    <>
      <TextField value={form.name} onChangeText={(name) => onChange({ name })} label={t('food.add.name')} />
      <TextField
        value={form.brand}
        onChangeText={(brand) => onChange({ brand })}
        label={`${t('food.add.brand')} · ${t('food.add.optional')}`}
      />
      <Heading>{t('food.add.whatItHolds')}</Heading>
      <Segments
        segments={[
          { key: 'g', label: t('food.add.per100', { unit: 'g' }) },
          { key: 'ml', label: t('food.add.per100', { unit: 'ml' }) },
        ]}
        value={form.basis}
        onChange={(basis) => onChange({ basis })}
      />
      <View style={styles.grid}>
        {FIGURES.map(([field, unit]) => (
          <DecimalField
            key={field}
            label={t(`food.add.${field}`)}
            suffix={unit}
            thousands={unit !== 'g'}
            value={form[field]}
            onChange={(value) => onChange({ [field]: value })}
            style={styles.half}
          />
        ))}
      </View>
      <Heading note={t('food.add.optional')}>{t('food.add.serving')}</Heading>
      <View style={styles.grid}>
        <DecimalField
          label={t('food.add.servingWeight')}
          suffix={form.basis}
          value={form.servingGrams}
          onChange={(servingGrams) => onChange({ servingGrams })}
          style={styles.half}
        />
        <TextField
          label={t('food.add.servingLabel')}
          placeholder={t('food.add.servingExample')}
          value={form.servingLabel}
          onChangeText={(servingLabel) => onChange({ servingLabel })}
          style={styles.half}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  half: { flexGrow: 1, flexBasis: '45%' },
});
