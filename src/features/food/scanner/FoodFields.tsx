/*
 * Draws the form for a food's label as a controlled component: the values come from form, and
 * edits go back as partial changes through onChange. A switch between figures per 100 g or ml and
 * figures per serving is reported separately through onKind, so the parent decides what happens to
 * the figures already typed. The fields about the serving stand above the figures if these are per
 * serving, and below them as an optional extra otherwise.
 */
import { StyleSheet, View } from 'react-native';
import { labelsSalt, labelsServings } from '#/i18n/countryLines';
import { t } from '#/i18n/t';
import { type FoodForm, lacksServing } from '#/rules/food/foodForm';
import { spacing } from '#/theme/tokens';
import { Segments } from '#/ui/choices/Segments';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { Heading } from '#/ui/text/Heading';

/**
 * Sodium is part of this type but not of the list below, since SaltField draws it with a unit that
 * depends on the country.
 */
type NumberField = 'kcal' | 'carbs_g' | 'protein_g' | 'fat_g' | 'sugar_g' | 'sodium_mg';

/**
 * The order here is the order on screen. The unit also decides the thousands setting of the field:
 * it is on for kcal and off for grams.
 */
const FIGURES: readonly (readonly [field: NumberField, unit: string])[] = [
  ['kcal', 'kcal'],
  ['protein_g', 'g'],
  ['carbs_g', 'g'],
  ['fat_g', 'g'],
  ['sugar_g', 'g'],
];

/** A gram of salt has 400 mg of sodium. */
const SODIUM_IN_SALT = 400;

/** Sodium, or the salt that contains it: whichever stands on the labels of the user's country. */
function SaltField({ sodium, onChange }: { sodium: number | null; onChange: (mg: number | null) => void }) {
  // The form stores milligrams of sodium whichever way the label is printed. With salt, typing 1.5
  // g stores 1.5 * 400 = 600 mg, and 600 / 400 shows 1.5 again. Without salt the factor is 1. A
  // null passes through both ways unchanged, so an unknown value doesn't turn into 0.
  const isSalt = labelsSalt();
  const each = isSalt ? SODIUM_IN_SALT : 1;
  return (
    <DecimalField
      label={t(isSalt ? 'food.add.salt' : 'food.add.sodium_mg')}
      suffix={isSalt ? 'g' : 'mg'}
      thousands={!isSalt}
      value={sodium === null ? null : sodium / each}
      onChange={(typed) => onChange(typed === null ? null : typed * each)}
      style={styles.half}
    />
  );
}

/** The values of a food's label. An empty field means "unknown", not 0. */
export function FoodFields({
  form,
  onChange,
  onKind,
}: {
  form: FoodForm;
  onChange: (change: Partial<FoodForm>) => void;
  /** Called for a label with the figures of a serving, or again for one with those of 100 g or ml. */
  onKind: (isPerServing: boolean) => void;
}) {
  // Two form fields become one choice of three: per serving wins, and otherwise the basis, g or
  // ml, is the selected segment.
  const per = form.isPerServing ? 'serving' : form.basis;
  const ways = [
    { key: 'g' as const, label: t('food.add.per100', { unit: 'g' }) },
    { key: 'ml' as const, label: t('food.add.per100', { unit: 'ml' }) },
  ];
  const serving = { key: 'serving' as const, label: t('food.add.perServing') };
  // The error about the missing serving waits until one of the listed figures is filled in, so an
  // untouched form shows none. A figure of 0 counts as filled in, because the test is for null;
  // sodium alone does not count.
  const isUnweighed = lacksServing(form) && FIGURES.some(([field]) => form[field] !== null);
  // Built once and placed at one of two spots in the result below. The choice between grams and
  // millilitres appears here only per serving, because otherwise the segments for 100 g and 100 ml
  // already set the basis.
  const servingFields = (
    <>
      <Heading note={form.isPerServing ? undefined : t('food.add.optional')}>{t('food.add.serving')}</Heading>
      {form.isPerServing ? (
        <Segments
          segments={[
            { key: 'g', label: t('food.add.inGrams') },
            { key: 'ml', label: t('food.add.inMillilitres') },
          ]}
          value={form.basis}
          onChange={(basis) => onChange({ basis })}
        />
      ) : null}
      <View style={styles.grid}>
        <DecimalField
          label={t('food.add.servingWeight')}
          suffix={form.basis}
          value={form.servingGrams}
          onChange={(servingGrams) => onChange({ servingGrams })}
          error={isUnweighed ? t('food.add.servingNeeded') : undefined}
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
        segments={labelsServings() ? [serving, ...ways] : [...ways, serving]}
        value={per}
        onChange={(chosen) => {
          // Choosing the serving leaves the basis alone, as it still gives the unit of the
          // serving's weight.
          if (chosen !== 'serving') onChange({ basis: chosen });
          // onKind is called only if the kind really changes. From 100 g to 100 ml there is just
          // the change of basis; from serving to 100 ml the basis is changed first and then
          // onKind(false) follows; from 100 g to serving there is just onKind(true).
          if ((chosen === 'serving') !== form.isPerServing) onKind(chosen === 'serving');
        }}
      />
      {form.isPerServing ? servingFields : null}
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
        <SaltField sodium={form.sodium_mg} onChange={(sodium_mg) => onChange({ sodium_mg })} />
      </View>
      {form.isPerServing ? null : servingFields}
    </>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  half: { flexGrow: 1, flexBasis: '45%' },
});
