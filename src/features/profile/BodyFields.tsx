/*
 * Shows the rows for body data and daily rhythm, and writes each change straight to the profile of
 * the app state. Values go two ways: the stored metric number is turned into the user's units for
 * its row, and the text typed there is turned back to metric before setProfile gets it. Both
 * directions read the same `units`, so they have to change together. A typed weight also goes to
 * the weight log.
 */
import { readAbove0, readNumber } from '#/core/read';
import { t } from '#/i18n/t';
import {
  cmToTotalIn,
  heightToCm,
  isImperial,
  totalInToCm,
  weightDisplay,
  weightToKg,
  weightUnit,
} from '#/i18n/units';
import { useApp } from '#/state/app';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { ChoiceRow, ImperialHeightRow, NumberRow } from './rows';

/** What the daily targets are worked out from. Stored in metric units, shown in those of the user. */
export function BodyFields() {
  const { profile, setProfile, addWeight } = useApp();
  const units = isImperial(profile?.units) ? 'imperial' : 'metric';
  // Makes the handler for one choice: keep('sex') returns a function that calls setProfile with
  // only `sex` in it.
  const keep = (field: string) => (value: unknown) => setProfile({ [field]: value });
  // A text that gives no weight clears the goal: the `?? undefined` stores undefined instead of
  // null.
  const keepGoal = (typed: string) => setProfile({ goalWeightKg: weightToKg(typed, units) ?? undefined });
  const keepWeight = (typed: string) => {
    const weightKg = weightToKg(typed, units);
    // The log of weighings has the last word on what somebody weighs.
    if (weightKg) addWeight(weightKg);
    // This also runs when the field was cleared. The profile then loses its weight, while the log
    // gets no new entry.
    setProfile({ weightKg: weightKg ?? undefined });
  };
  // A quarter of a kilo is not 0.3: a pace keeps the decimals that a weight doesn't need.
  const keepPace = (typed: string) =>
    setProfile({
      goalRateKgPerWeek: (units === 'imperial' ? weightToKg(typed, units) : readAbove0(typed)) ?? undefined,
    });
  // The counterpart of keepPace, and it must branch on the units in the same way. Otherwise a pace
  // shown in pounds would be saved as kilos, or the reverse.
  const pace =
    units === 'imperial'
      ? weightDisplay(profile?.goalRateKgPerWeek, units)
      : readNumber(profile?.goalRateKgPerWeek);
  // The key changes with the units, say from "weight metric" to "weight imperial", so React mounts
  // a new row instead of updating the old one. The old row keeps the `onKeep` that converts with
  // the old units.
  const weightRow = (
    field: 'weight' | 'goalWeight' | 'rate',
    value: number | null,
    onKeep: (typed: string) => void,
  ) => (
    // What is being typed counts in the unit it was typed in, also when that is changed meanwhile.
    <NumberRow
      key={`${field} ${units}`}
      label={t(`profile.field.${field}`)}
      unit={weightUnit(units)}
      value={value}
      onKeep={onKeep}
    />
  );

  // The rows are there without a profile too, so that the first answer can be given here. The
  // optional chaining then leaves their values empty, except for the units and the clock, which
  // have a fallback.
  return (
    <>
      <Heading>{t('profile.section.body')}</Heading>
      {profile ? null : (
        <InColumn>
          <Words tone="secondary">{t('profile.empty')}</Words>
        </InColumn>
      )}
      <Panel>
        <ChoiceRow field="sex" value={profile?.sex} onPick={keep('sex')} />
        <ChoiceRow field="units" value={units} onPick={keep('units')} />
        <ChoiceRow field="clock" value={profile?.clock || 'auto'} onPick={keep('clock')} />
        <NumberRow
          label={t('profile.field.age')}
          unit={t('profile.unit.yr')}
          value={readNumber(profile?.age)}
          onKeep={(typed) => setProfile({ age: readAbove0(typed) ?? undefined })}
        />
        {units === 'imperial' ? (
          <ImperialHeightRow
            inches={cmToTotalIn(profile?.heightCm)}
            onKeep={(inches) => setProfile({ heightCm: totalInToCm(inches) ?? undefined })}
          />
        ) : (
          <NumberRow
            label={t('profile.field.height')}
            unit={t('profile.unit.cm')}
            value={readNumber(profile?.heightCm)}
            onKeep={(typed) => setProfile({ heightCm: heightToCm(typed) ?? undefined })}
          />
        )}
        {weightRow('weight', weightDisplay(profile?.weightKg, units), keepWeight)}
        {weightRow('goalWeight', weightDisplay(profile?.goalWeightKg, units), keepGoal)}
      </Panel>

      <Heading>{t('profile.section.rhythm')}</Heading>
      <Panel>
        <ChoiceRow field="activity" value={profile?.jobActivity} onPick={keep('jobActivity')} />
        <ChoiceRow
          field="experience"
          value={profile?.trainingExperience}
          onPick={keep('trainingExperience')}
        />
        <ChoiceRow field="goal" value={profile?.primaryGoal} onPick={keep('primaryGoal')} />
        <ChoiceRow field="diet" value={profile?.dietStyle} onPick={keep('dietStyle')} />
        {weightRow('rate', pace, keepPace)}
      </Panel>
    </>
  );
}
