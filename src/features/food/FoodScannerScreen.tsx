import { useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { toldFood } from '#/rules/food/portion';
import type { Per100Food, UserFood } from '#/rules/food/record';
import { ownFoodOf, userFoodToScannerFood } from '#/rules/food/scanned';
import { normalizeUserFood } from '#/rules/food/userFood';
import { showToast } from '#/services/toast';
import { addUserFood } from '#/state/actions/food';
import { useApp } from '#/state/app';
import { Segments } from '#/ui/choices/Segments';
import { Screen } from '#/ui/screen/Screen';
import { useHasAI } from '#/ui/useHasAI';
import { FoodResultSheet } from './portion/FoodResultSheet';
import { usePortionLeft } from './portion/usePortionLeft';
import { AddFoodModal } from './scanner/AddFoodModal';
import { BarcodeBody } from './scanner/BarcodeBody';
import { ManualBody } from './scanner/ManualBody';
import { PhotoBody } from './scanner/PhotoBody';
import { RecentsRail } from './scanner/RecentsRail';
import { ResultCard } from './scanner/ResultCard';
import { useFoodTransfers } from './scanner/useFoodTransfers';
import { type ScannerMode, useScanner } from './scanner/useScanner';

const MODES = ['barcode', 'product', 'label', 'manual'] as const satisfies ScannerMode[];
/** Without an AI nobody could tell what is in a picture. */
const WITHOUT_AI: readonly ScannerMode[] = ['barcode', 'manual'];

/** Identifies a food, tells whether it suits the user, and adds it to the diary, the meal plan or the shopping list. */
export function FoodScannerScreen({ route, embedded = false }: ScreenProps<'FoodScanner'>) {
  const app = useApp();
  const scanner = useScanner();
  const canSee = useHasAI();
  const [isPortioned, setPortioned] = useState(false);
  const left = usePortionLeft('food-scan', route?.params?.day);
  const leftTyped = usePortionLeft('food-typed', route?.params?.day);
  const day = left.day ?? leftTyped.day;
  /** A food of which only the energy is known, as the user types it. */
  const [told, setTold] = useState<Per100Food | null>(null);
  const { toDay, nextMeal, toPlan, toShopping } = useFoodTransfers(
    isPortioned || told !== null,
    day ? { ...route?.params, day } : route?.params,
  );
  const [copied, setCopied] = useState<UserFood | null>(null);
  const { mode, food, busy } = scanner;
  const addCustom = (name?: string) => setCopied(normalizeUserFood({ name, barcode: scanner.code }));
  const keep = (own: Per100Food) => {
    const saved = food && addUserFood(app, { ...ownFoodOf(food), name: own.name, per100: own.per100 });
    if (saved) showToast({ tone: 'success', message: t('food.scanner.kept', { name: saved.name }) });
  };
  const isWaiting = !food && !busy && !scanner.isMissing;
  const page = useRef<ScrollView>(null);
  // A result starts at the top, where its name and the warnings are, even if the search was scrolled.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new food
  useEffect(() => page.current?.scrollTo({ y: 0, animated: false }), [food]);

  return (
    <Screen ref={page} embedded={embedded} title={t('food.scanner.title')}>
      {food ? (
        <ResultCard
          food={food}
          embedded={embedded}
          onAddDay={() => setPortioned(true)}
          meal={nextMeal}
          onAddMeals={() => nextMeal && toPlan(food, nextMeal)}
          onAddShopping={() => toShopping(food)}
          onCorrect={() => setCopied(ownFoodOf(food))}
          onAgain={scanner.again}
        />
      ) : (
        <>
          <Segments
            segments={MODES.filter((key) => canSee || WITHOUT_AI.includes(key)).map((key) => ({
              key,
              label: t(`food.scanner.mode.${key}`),
            }))}
            value={mode}
            onChange={scanner.choose}
          />
          {mode === 'barcode' ? (
            <BarcodeBody scanner={scanner} onAddCustom={() => addCustom()} embedded={embedded} />
          ) : mode === 'manual' ? (
            <ManualBody
              scanner={scanner}
              onAddCustom={addCustom}
              onTypeEnergy={(name) => setTold(toldFood(name))}
            />
          ) : (
            <PhotoBody key={mode} scanner={scanner} onAddCustom={() => addCustom()} />
          )}
          {isWaiting ? <RecentsRail onPick={scanner.show} /> : null}
        </>
      )}

      <FoodResultSheet
        visible={isPortioned}
        food={food}
        slot={route?.params?.slot}
        left={left}
        onLog={(_, entry) => toDay(entry)}
        onSaveProduct={!food || food.source === 'user' ? undefined : keep}
        onClose={() => setPortioned(false)}
      />
      <FoodResultSheet
        visible={told !== null}
        food={told}
        slot={route?.params?.slot}
        left={leftTyped}
        onLog={(_, entry) => toDay(entry)}
        onClose={() => setTold(null)}
      />
      <AddFoodModal
        visible={copied !== null}
        food={copied}
        onClose={() => setCopied(null)}
        onSaved={(own) => {
          const saved = addUserFood(app, own);
          setCopied(null);
          if (saved) scanner.show(userFoodToScannerFood(saved));
        }}
      />
    </Screen>
  );
}
