/*
 * Lets the user type a food's name, and offers suggestions while they type as well as an explicit
 * search. The text is local state and feeds useSuggestions; a tap on a suggestion hands that food
 * to the scanner's show, while submitting passes the text to its name. The scanner's busy flag
 * hides the suggestions and buttons behind a loading panel, and isMissing brings up the panel with
 * other ways to go on.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { ScannedFood } from '#/rules/food/record';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Pill } from '#/ui/choices/Pill';
import { TextField } from '#/ui/fields/TextField';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { FoodSign } from '../FoodSign';
import { LoadingPanel } from './LoadingPanel';
import { NotFound } from './NotFound';
import type { Scanner } from './useScanner';
import { useSuggestions } from './useSuggestions';

function Suggestion({ food, onPress }: { food: ScannedFood; onPress: () => void }) {
  // Unknown energy is left out instead of being shown as 0. Without a basis the unit falls back to
  // grams, so 250 with a null basis reads "250 kcal / 100 g".
  const energy =
    food.kcalPer100g === null ? null : `${figure(food.kcalPer100g, 0)} kcal / 100 ${food.basis ?? 'g'}`;
  // An empty note becomes undefined, for a food with neither brand nor energy. The badge marks
  // foods whose source is the user.
  return (
    <Thing
      leading={<FoodSign icon="restaurant-outline" image={food.image} size={40} />}
      title={food.name}
      note={facts(food.brand, energy) || undefined}
      onPress={onPress}
    >
      {food.source === 'user' ? (
        <Pill
          icon="bookmark-outline"
          label={t('food.scanner.addCustom.ownBadge')}
          size="sm"
          style={styles.badge}
        />
      ) : null}
    </Thing>
  );
}

/** Searches foods by name. One that isn't in any database can be estimated by the AI. */
export function ManualBody({
  scanner,
  onAddCustom,
  onTypeEnergy,
}: {
  scanner: Scanner;
  onAddCustom: (name: string) => void;
  /** Logs a food of which the user only knows the energy. */
  onTypeEnergy: (name: string) => void;
}) {
  // The scanner's name is a function that looks up a text, not the name of a food. Its optional
  // second argument is true where the user asks for an estimate by the AI.
  const { busy, isMissing, isUnasked, name, show, again } = scanner;
  const { accent } = useAccentColours();
  const canEstimate = useHasAI();
  const [text, setText] = useState('');
  // Suggestions come from the typed text by themselves, independently of the scanner's own search,
  // so they can be on screen together with the message that nothing was found.
  const { foods, isSearching } = useSuggestions(text);
  // The message "not found" belongs to the previous text, so it goes with the next letter.
  const type = (next: string) => {
    // The clear button goes through this function too, so emptying the field also resets a missing
    // result. The reset is skipped when there is nothing to dismiss.
    if (isMissing) again();
    setText(next);
  };
  // The blocks below aren't all exclusive, but busy wins over the rest: while it is set, only the
  // field and the loading panel show. The buttons at the end need text other than spaces and no
  // missing result, since the panel for that result brings its own actions. A list key combines
  // the code, or else the name, with the position, so two foods with the same name still get
  // different keys.
  return (
    <>
      <TextField
        value={text}
        onChangeText={type}
        icon="search"
        accent={accent}
        autoFocus
        returnKeyType="search"
        onSubmitEditing={() => name(text)}
        placeholder={t('food.scanner.manual.placeholder')}
        accessibilityLabel={t('food.scanner.manual.inputA11y')}
        dictation
        right={
          text ? (
            <RoundButton icon="close" label={t('food.scanner.action.clear')} onPress={() => type('')} />
          ) : null
        }
      />
      {busy ? <LoadingPanel code={text.trim()} /> : null}
      {isMissing && !busy ? (
        <NotFound
          title={t(isUnasked ? 'food.scanner.notFound.unasked' : 'food.scanner.manual.notFound')}
          what={text.trim()}
          onAddCustom={() => onAddCustom(text.trim())}
          ways={[
            {
              title: t('food.typeEnergy'),
              icon: 'create-outline',
              // The text is trimmed wherever it is shown or handed to the parent, while the
              // scanner's name receives it exactly as typed.
              onPress: () => onTypeEnergy(text.trim()),
            },
            ...(isUnasked ? [{ title: t('common.retry'), icon: 'refresh', onPress: () => name(text) }] : []),
            ...(canEstimate
              ? [
                  {
                    title: t('food.scanner.action.estimateAi'),
                    icon: 'sparkles',
                    // Offered only if useHasAI is true. It repeats the lookup with the same text,
                    // this time asking for an estimate.
                    onPress: () => name(text, true),
                  },
                ]
              : []),
          ]}
        />
      ) : null}
      {foods.length && !busy ? (
        <Panel>
          {foods.map((food, at) => (
            <Suggestion key={`${food.code ?? food.name} ${at}`} food={food} onPress={() => show(food)} />
          ))}
        </Panel>
      ) : null}
      {isSearching && !busy ? (
        <View style={styles.searching} aria-live="polite">
          <ActivityIndicator size="small" color={accent} />
          <Words as="bodySmall" tone="secondary">
            {t('food.scanner.manual.searching')}
          </Words>
        </View>
      ) : null}
      {text.trim() && !busy && !isMissing ? (
        <View style={styles.actions}>
          <PrimaryButton
            title={t('food.scanner.action.identify')}
            onPress={() => name(text)}
            style={styles.wide}
          />
          <AIButton
            title={t('food.scanner.action.estimateAi')}
            variant="outline"
            onPress={() => name(text, true)}
            style={styles.wide}
          />
        </View>
      ) : null}
    </>
  );
}

/**
 * In the row of actions both buttons may grow, so they share the spare width.
 */
const styles = StyleSheet.create({
  badge: { marginTop: spacing.xs },
  searching: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.sm },
  actions: { flexDirection: 'row', gap: spacing.sm },
  wide: { flexGrow: 1 },
});
