import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { dayKey, dayOf } from '#/core/days';
import { withinSentence } from '#/core/text';
import { dateWords } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import { isInspection, isYearly } from '#/rules/vehicles/due';
import { fuelEconomy, lastFill, measureOf } from '#/rules/vehicles/fuel';
import { isElectric } from '#/rules/vehicles/kind';
import type { Vehicle } from '#/rules/vehicles/record';
import { nextInWords, whenInWords } from '#/rules/vehicles/road';
import type { OpenDue } from '#/rules/vehicles/seenTo';
import { dueName, fuelOrCharge, paperKind, volumeText } from '#/rules/vehicles/words';
import { navigate } from '#/services/navigation';
import { saveDocument } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useMomentDialog } from '#/ui/fields/useMomentDialog';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { type LastFill, Station } from './drawings/Station';
import { Sticker } from './drawings/Sticker';
import { DueButton } from './entries/DueButton';
import { FillSheet } from './entries/FillSheet';

const MOST_DUES = 4;
/** On narrower windows, and with large text, the button is below the words. */
const ROOM_BESIDE = 380;
/** The width of the sticker. */
const SIGN = 52;

/** As wide as the sticker, so that all words begin in one column. */
function Sign({ icon }: { icon: string }) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.sign}>
      <Icon name={icon} size={20} color={ink} />
    </View>
  );
}

const iconOf = ({ source }: OpenDue) => (source === 'document' ? 'document-text' : 'build');

/** What the car burns, or for an electric one what is due next. */
function Answer({ vehicle, next }: { vehicle: Vehicle; next?: OpenDue }) {
  const measure = measureOf(vehicle);
  const said = next && nextInWords(next);
  if (measure === 'kWh')
    return said?.number ? (
      <BigNumber unit={said.words}>{said.number}</BigNumber>
    ) : (
      <Sentence>{said?.words ?? t('vehicles.road.nothing')}</Sentence>
    );
  const { avgL100kmOrMpg: burnt } = fuelEconomy(vehicle.fuel, measure);
  if (burnt !== null)
    return <BigNumber unit={t(`vehicles.only.per100.${measure}`)}>{figure(burnt, 1)}</BigNumber>;
  const question = t('vehicles.only.question', { name: vehicle.name });
  const when = t(vehicle.fuel.length ? 'vehicles.only.withFull' : 'vehicles.only.withTwo');
  return <Sentence>{[question, when].join('\n')}</Sentence>;
}

const Sentence = ({ children }: { children: ReactNode }) => (
  <Words as="displayMedium" role="heading" aria-level={2}>
    {children}
  </Words>
);

/** Asks for the date of the inspection while nothing is known to fall due. */
function AskInspection({ vehicle }: { vehicle: Vehicle }) {
  const app = useApp();
  const { ask, dialog } = useMomentDialog({
    thenTime: false,
    onChange: (date) => {
      const expiryISO = dayKey(date);
      withUndo(app, t('vehicles.only.chosen', { paper: paperKind('itv'), day: dateWords(expiryISO) }), () =>
        saveDocument(app, vehicle.id, { kind: 'itv', expiryISO }),
      );
    },
  });
  const question = t('vehicles.only.ask', { paper: withinSentence(paperKind('itv')) });
  // Only where the inspection is called "ITV" does the car get a sticker with its date.
  const hasSticker = paperKind('itv') === t('vehicles.docKind.itv');
  return (
    <Panel>
      <Thing
        leading={<Sticker day={null} />}
        title={question}
        note={hasSticker ? t('vehicles.only.askWhy') : undefined}
        style={styles.asked}
        action={
          <PrimaryButton
            variant="secondary"
            size="sm"
            title={t('vehicles.only.choose')}
            accessibilityLabel={`${t('vehicles.only.choose')}: ${question}`}
            onPress={() => ask('date')}
          />
        }
      />
      {dialog}
    </Panel>
  );
}

/** What falls due, the next one with its sticker and its button. */
function Dues({
  vehicle,
  dues,
  hasButton,
  onOpen,
}: {
  vehicle: Vehicle;
  dues: readonly OpenDue[];
  /** An electric car has it on the hill. */
  hasButton: boolean;
  onOpen: () => void;
}) {
  const today = useToday();
  const isNarrow = useWindowDimensions().width / useTextGrowth() < ROOM_BESIDE;
  const [next, ...later] = dues;
  if (!next) return null;
  const button = hasButton && <DueButton vehicle={vehicle} due={next} variant="secondary" size="sm" />;
  return (
    <Panel>
      <View>
        <Thing
          leading={
            isYearly(next) ? (
              <Sticker day={dayOf(next.dueISO)} late={next.overdue} />
            ) : (
              <Sign icon={iconOf(next)} />
            )
          }
          title={
            !next.label && isInspection(next)
              ? t('vehicles.only.inspection', { paper: withinSentence(paperKind('itv')) })
              : dueName(next)
          }
          note={
            <Words as="bodySmall" tone={next.overdue ? 'danger' : 'secondary'}>
              {whenInWords(next, { today })}
            </Words>
          }
          onPress={onOpen}
          trailing={null}
          action={!isNarrow && button}
        />
        {isNarrow && button ? <View style={styles.below}>{button}</View> : null}
      </View>
      {later.map((due) => (
        <Thing
          key={due.id}
          leading={<Sign icon={iconOf(due)} />}
          title={dueName(due)}
          trailing={
            <Words as="bodySmall" tone={due.overdue ? 'danger' : 'secondary'} style={styles.when}>
              {whenInWords(due, { today, short: true })}
            </Words>
          }
          onPress={onOpen}
        />
      ))}
    </Panel>
  );
}

/** The page of all vehicles while there is only one: what it burns, what is due, and the way to its own page. */
export function OnlyVehicle({ vehicle, dues }: { vehicle: Vehicle; dues: readonly OpenDue[] }) {
  const { budget } = useApp();
  const today = useToday();
  const [isFilling, setFilling] = useState(false);
  const open = () => navigate('VehicleDetail', { vehicleId: vehicle.id });
  const charges = isElectric(vehicle);
  const [next, ...later] = dues.slice(0, MOST_DUES);

  const fill = lastFill(vehicle.fuel);
  const day = dayOf(fill?.dateISO);
  const [price = '', amount = ''] = [
    fill?.cost != null && fmtMoney(fill.cost, ownCurrency(budget)),
    fill?.volume != null && volumeText(fill.volume, fill.volUnit, vehicle),
  ].filter((words) => words !== false);
  const last: LastFill | null = fill && { price, amount, day: day ? dateWords(day, today) : '' };
  return (
    <>
      <Hill>
        <Station vehicle={vehicle} last={last} onPress={open} />
        <Answer vehicle={vehicle} next={next} />
        <View style={styles.buttons}>
          {charges && next && <DueButton vehicle={vehicle} due={next} tone="white" />}
          <PrimaryButton
            {...(charges && next ? { variant: 'secondary' } : { tone: 'white' })}
            leadingIcon={charges ? 'flash-outline' : 'water-outline'}
            title={t(`${fuelOrCharge(vehicle)}.add`)}
            onPress={() => setFilling(true)}
          />
        </View>
      </Hill>
      {next ? (
        <Dues
          vehicle={vehicle}
          dues={charges ? later : [next, ...later]}
          hasButton={!charges}
          onOpen={open}
        />
      ) : (
        <AskInspection vehicle={vehicle} />
      )}
      <Panel plain>
        <Thing
          leading={<Sign icon="car-sport-outline" />}
          title={vehicle.name}
          note={t('vehicles.only.page')}
          onPress={open}
        />
        <Thing
          leading={<Sign icon="help-circle-outline" />}
          title={t('vehicles.road.whatsWrong')}
          note={t('vehicles.only.wrong')}
          onPress={() => navigate('VehicleDiagnosis', { vehicleId: vehicle.id })}
        />
      </Panel>
      <FillSheet vehicle={vehicle} opened={isFilling ? 'new' : null} onClose={() => setFilling(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  sign: { width: SIGN, alignItems: 'center' },
  below: {
    alignItems: 'flex-start',
    paddingLeft: spacing.cardPad + SIGN + spacing.md,
    paddingBottom: spacing.md,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: 4 },
  asked: { paddingRight: spacing.sm },
  when: { flexShrink: 1, textAlign: 'right' },
});
