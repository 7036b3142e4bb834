/*
 * Builds a food of the user's own from typed values, a label that was read and an optional photo.
 * Everything entered lives in one draft, and the food to save is worked out from it anew at each
 * render, which also feeds the preview. A label that is read replaces what the figures are based
 * on, while later typing goes on top. Saving first asks about implausible figures, then clears the
 * draft and hands the food to the caller. The outer component decides when the page starts afresh.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { instead } from '#/core/failure';
import { labelsServings } from '#/i18n/countryLines';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { captureImageForVision, shrinkForVision } from '#/platform/images';
import {
  buildFoodFromForm,
  emptyForm,
  formFromFood,
  lacksServing,
  withLabelKind,
} from '#/rules/food/foodForm';
import { kcalOfKj } from '#/rules/food/plausible';
import { newPortion, portionFigures } from '#/rules/food/portionForm';
import type { Per100Food, UserFood } from '#/rules/food/record';
import { normalizeUserFood } from '#/rules/food/userFood';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { MacroGrams } from '#/ui/food/MacroGrams';
import { useDraft } from '#/ui/forms/useDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { askAboutFigures } from '../askAboutFigures';
import { FoodSign } from '../FoodSign';
import { AmountChoice } from '../portion/AmountChoice';
import { FoodFields } from './FoodFields';
import { useLabel } from './useLabel';

function Label({ onRead }: { onRead: (food: UserFood) => void }) {
  const { dangerInk } = useColors();
  const [isRead, setIsRead] = useState(false);
  // `isRead` changes just the wording and the look of the button. The food itself goes up to the
  // page, which merges it into the draft.
  const label = useLabel((food) => {
    setIsRead(true);
    onRead(food);
  });
  return (
    <Panel>
      <Inset style={styles.group}>
        <Words as="h3">{t(isRead ? 'food.add.label.done' : 'food.add.label.title')}</Words>
        <Words as="bodySmall" tone="secondary">
          {t(isRead ? 'food.add.label.check' : 'food.add.label.note')}
        </Words>
        <PrimaryButton
          title={t(isRead ? 'food.add.label.again' : 'food.add.label.read')}
          leadingIcon="scan"
          variant={isRead ? 'outline' : 'secondary'}
          loading={label.busy}
          onPress={label.read}
        />
      </Inset>
      {label.error ? <Thing icon="alert-circle" color={dangerInk} title={label.error} /> : null}
    </Panel>
  );
}

/** The picture is stored inside the food, because the phone may delete a photo's file at any time. */
const THUMBNAIL = { maxDim: 240, quality: 0.6 };

function Photo({ uri, onChange }: { uri: string | null; onChange: (uri: string | null) => void }) {
  const take = async () => {
    // A failed capture is turned into null and ends here just like a cancelled one, so the earlier
    // photo remains.
    const taken = await captureImageForVision({ quality: 0.7 }).catch(instead(null));
    if (!taken || taken.canceled) return;
    const small = await shrinkForVision(taken.uri, THUMBNAIL);
    // If shrinking yields nothing, the old picture stays. Otherwise the thumbnail becomes a data
    // URI, which needs no file to be displayed.
    if (small) onChange(`data:image/jpeg;base64,${small}`);
  };
  return (
    <Panel>
      <Thing
        leading={<FoodSign icon="camera-outline" image={uri} kind="planned" size={56} />}
        title={t(uri ? 'food.add.photo.replace' : 'food.add.photo.take')}
        note={t('food.add.optional')}
        onPress={take}
        trailing={
          uri ? (
            <RoundButton icon="close" label={t('food.add.photo.remove')} onPress={() => onChange(null)} />
          ) : undefined
        }
      />
    </Panel>
  );
}

/** The values of one portion, so that the user notices a typing mistake before saving. */
function Preview({ food }: { food: Per100Food }) {
  // Null until the user touches the amount. It remembers a whole form, but its `food` is outdated
  // as soon as another value is typed.
  const [chosen, setChosen] = useState<ReturnType<typeof newPortion> | null>(null);
  // A choice in servings makes sense only while the food has a serving size. If "2 servings" was
  // chosen and the size is then deleted, a new default portion is shown. The choice isn't erased,
  // so it applies again once a size is filled in.
  const isThere = chosen && (chosen.unitId !== 'serving' || food.servingGrams);
  // The current food replaces the remembered one, so the preview follows what is typed while
  // amount and unit stay.
  const portion = isThere ? { ...chosen, food } : newPortion(food);
  const figures = portionFigures(portion);
  return (
    <>
      <Heading>{t('food.add.preview')}</Heading>
      <Panel>
        <Inset tinted style={styles.preview}>
          <Words as="numericLarge">{`${figure(figures.kcal, 0)} kcal`}</Words>
          <MacroGrams {...figures} />
        </Inset>
        <Inset>
          <AmountChoice form={portion} onChange={setChosen} />
        </Inset>
      </Panel>
    </>
  );
}

/**
 * Null stands for an unknown value, so a food whose only figure is 0 does count as having figures.
 * The title of the page depends on it.
 */
const hasFigures = ({ per100 }: UserFood) => Object.values(per100).some((value) => value !== null);

function Page({
  visible,
  food: given,
  onClose,
  onSaved,
}: {
  visible: boolean;
  /** What is known already: a name, a barcode, or a complete food that needs a correction. */
  food: UserFood;
  onClose: () => void;
  onSaved: (food: UserFood) => void;
}) {
  const { id, barcode, product } = given;
  // The last part of the name is the first that exists of id, barcode and name, so each food finds
  // its own draft again. A food with none of them shares the draft "food ". `formFromFood` gets a
  // blank form as its base, preset to figures per serving or per 100 as `labelsServings` says.
  const { draft, change, clear } = useDraft(
    {
      ...formFromFood(given, { ...emptyForm(), isPerServing: labelsServings() }),
      /** What the figures come from: the food as it was, or its label. */
      known: given,
      photo: given.photoUri,
    },
    `food ${id ?? barcode ?? given.name ?? ''}`,
    { edits: id !== null },
  );
  const { known, photo, ...form } = draft;
  // Reading a label takes a while, and the user may go on typing. The callback therefore merges
  // the label into the form as it is by then, not as it was when the reading began.
  const latest = useRef(form);
  latest.current = form;
  const written = buildFoodFromForm(form, photo, barcode, known);
  // Nutrients that the form doesn't write keep their values from the given food; those that it
  // does write win. `id` and `product` come last, so the result still belongs to the same food.
  const food = { ...written, per100: { ...given.per100, ...written.per100 }, id, product };
  const save = async () => {
    const figures = await askAboutFigures(food.per100, food.basis);
    // The page stays open and the draft is kept, so that the figures can be corrected.
    if (figures === 'wrong') return;
    // 1674 typed from a kilojoule line becomes about 400 kcal. The assertion relies on this answer
    // being given only if there is an energy value.
    const kcal = figures === 'kilojoules' ? kcalOfKj(food.per100.kcal!) : food.per100.kcal;
    // The draft goes once the figures are accepted; otherwise the next visit to this food would
    // bring back the old input.
    clear();
    onSaved({ ...food, per100: { ...food.per100, kcal } });
  };
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t(hasFigures(given) ? 'food.add.correct' : 'food.add.title')}
      subtitle={barcode ?? undefined}
      footer={
        <PrimaryButton
          title={t('food.add.save')}
          leadingIcon="checkmark"
          size="lg"
          disabled={!food.name || lacksServing(form)}
          onPress={() => void save()}
        />
      }
    >
      <Label onRead={(label) => change({ ...formFromFood(label, latest.current), known: label })} />
      <FoodFields
        form={form}
        onChange={change}
        onKind={(isPerServing) => change(withLabelKind(form, isPerServing, known))}
      />
      <Photo uri={photo} onChange={(uri) => change({ photo: uri })} />
      {food.per100.kcal ? <Preview food={food} /> : null}
    </PageSheet>
  );
}

/** An empty food. */
const BLANK = normalizeUserFood({})!;

/**
 * Creates or corrects a food of the user's own, with values typed or read from its label. The caller saves it. A
 * half-filled form is still there when the same food is opened again.
 */
export function AddFoodModal({
  visible,
  food,
  onSaved,
  ...page
}: Omit<Parameters<typeof Page>[0], 'food'> & { food?: UserFood | null }) {
  // With `visible` false, the kept food is what still lets `Page` render, now with `visible` off.
  // Null means that nothing has been opened so far.
  const opened = useKept(visible ? (food ?? BLANK) : null);
  const [saved, setSaved] = useState(0);
  // Must stay below the hooks, which React needs to be called in the same order at every render.
  if (!opened) return null;
  // The key compares foods by content, so an equal copy keeps the page and its input, while a
  // different food mounts a new one. `createdAt` is blanked because a new timestamp alone is no
  // reason to start over.
  return (
    <Page
      key={JSON.stringify([saved, { ...opened, createdAt: null }])}
      {...page}
      visible={visible}
      food={opened}
      onSaved={(own) => {
        // Without the counter, a second empty food would have the same key as the first and meet
        // the state left from it. Going from 0 to 1 mounts a new page.
        setSaved(saved + 1);
        onSaved(own);
      }}
    />
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  preview: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
