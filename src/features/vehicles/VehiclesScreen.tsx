import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Svg, { G } from 'react-native-svg';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { summarize, type VehicleDueItem } from '#/rules/vehicles/due';
import { fuelEconomy, measureOf } from '#/rules/vehicles/fuel';
import { isElectric } from '#/rules/vehicles/kind';
import type { Vehicle } from '#/rules/vehicles/record';
import { byNearness, roadsAhead } from '#/rules/vehicles/road';
import type { VehicleDues } from '#/rules/vehicles/seenTo';
import { distanceText, dueName, dueWhen, economyText, fuelOrCharge, specsOf } from '#/rules/vehicles/words';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { DRAWN_WIDTH } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Photo } from '#/ui/people/Photo';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { CarBehind } from './drawings/Cars';
import { VehicleBehind, VehicleSign } from './drawings/Vehicles';
import { FillSheet } from './entries/FillSheet';
import { OnlyVehicle } from './OnlyVehicle';
import { VehicleSheet } from './VehicleSheet';

/** With more vehicles than this, the row scrolls sideways. */
const MOST_BESIDE = 3;
const MOST_DUES = 4;
const PORTRAIT = 112;

type Seen = Pick<VehicleDues, 'vehicle' | 'dues'>;

const open = ({ id }: Vehicle) => navigate('VehicleDetail', { vehicleId: id });

/** The photo of a vehicle, or a drawing of it from behind. */
function Portrait({ vehicle, size = PORTRAIT }: { vehicle: Vehicle; size?: number }) {
  if (vehicle.photoUri)
    return <Photo uri={vehicle.photoUri} icon="car-sport" width={size} round={size / 2} />;
  return (
    <Svg width={size} height={size} viewBox="-72 -116 144 132" aria-hidden>
      <VehicleBehind vehicle={vehicle} />
    </Svg>
  );
}

const Sign = ({ vehicle }: { vehicle: Vehicle }) =>
  vehicle.photoUri ? (
    <Photo uri={vehicle.photoUri} icon="car-sport" width={44} round={22} />
  ) : (
    <VehicleSign vehicle={vehicle} />
  );

/** The vehicles side by side, each with its next due date. */
function Row({ seen }: { seen: readonly Seen[] }) {
  const { width, gutter } = useFrame();
  const inset = gutter + spacing.cardPad;
  const column = (Math.min(width, DRAWN_WIDTH * 1.3) - 2 * gutter) / Math.min(seen.length, MOST_BESIDE);
  const size = seen.length < MOST_BESIDE ? PORTRAIT : 88;
  return (
    <ScrollView
      horizontal
      scrollEnabled={seen.length > MOST_BESIDE}
      showsHorizontalScrollIndicator={false}
      style={[styles.row, { marginHorizontal: -inset }]}
      contentContainerStyle={[styles.columns, { minWidth: width, paddingHorizontal: gutter }]}
    >
      {seen.map(({ vehicle, dues: [next] }) => {
        const { odometer } = vehicle;
        const distance = odometer && distanceText(odometer.value, odometer.unit);
        const what = next ? `${dueName(next)}: ${dueWhen(next)}` : t('vehicles.road.nothing');
        return (
          <ScalePressable
            key={vehicle.id}
            accessibilityLabel={[vehicle.name, distance, what].filter(Boolean).join(', ')}
            accessibilityHint={t('vehicles.openOne', { name: vehicle.name })}
            haptic={8}
            onPress={() => open(vehicle)}
            style={[styles.column, { width: column }]}
          >
            <Portrait vehicle={vehicle} size={size} />
            <Words as={seen.length < MOST_BESIDE ? 'h2' : 'h3'} center lines={1} style={styles.name}>
              {vehicle.name}
            </Words>
            {distance ? (
              <Words as="bodySmall" center lines={1}>
                {distance}
              </Words>
            ) : null}
          </ScalePressable>
        );
      })}
    </ScrollView>
  );
}

const toneOf = ({ urgency }: VehicleDueItem) =>
  urgency === 'overdue' ? 'danger' : urgency === 'soon' ? 'warning' : 'secondary';

/** All vehicles, and what is due next. */
export function VehiclesScreen({ embedded = false }: ScreenProps<'Vehicles'>) {
  const { vehicles, agenda } = useApp();
  const isRead = useLoaded('vehicles');
  const { modules } = useColors();
  const today = useToday();
  const [isAdding, setAdding] = useState(false);
  const seen = roadsAhead({ vehicles, agenda }, today);
  const add = () => setAdding(true);
  const sheet = <VehicleSheet visible={isAdding} onClose={() => setAdding(false)} />;

  if (embedded) {
    return (
      <Screen embedded section="hogar" accent={modules.cleaning.from}>
        <EachWithNext seen={seen} />
        <View style={styles.center}>
          <PrimaryButton variant="secondary" leadingIcon="add" title={t('vehicles.add')} onPress={add} />
        </View>
        {sheet}
      </Screen>
    );
  }

  const [first] = seen;
  if (first && seen.length === 1) {
    const { name, odometer } = first.vehicle;
    return (
      <Screen
        section="hogar"
        accent={modules.cleaning.from}
        title={t('vehicles.title')}
        subtitle={[name, odometer && distanceText(odometer.value, odometer.unit)].filter(Boolean).join(', ')}
        right={<RoundButton icon="add" label={t('vehicles.add')} onPress={add} />}
      >
        <OnlyVehicle key={first.vehicle.id} vehicle={first.vehicle} dues={first.dues} />
        <ModuleHistory module="vehicles" />
        {sheet}
      </Screen>
    );
  }

  return (
    <Screen
      section="hogar"
      accent={modules.cleaning.from}
      title={t('vehicles.title')}
      subtitle={isRead && first ? howTheyAre(seen) : undefined}
      right={first ? <RoundButton icon="add" label={t('vehicles.add')} onPress={add} /> : undefined}
    >
      {isRead && <Hill>{first ? <SideBySide seen={seen} /> : <NoneYet onAdd={add} />}</Hill>}
      <ComingUp seen={seen} />
      {first && (
        <>
          <Mine seen={seen} />
          <ModuleHistory module="vehicles" />
        </>
      )}
      {sheet}
    </Screen>
  );
}

function howTheyAre(seen: readonly Seen[]): string {
  const { overdue, soon } = summarize(seen.flatMap(({ dues }) => dues));
  if (overdue) return t('vehicles.late', { count: overdue });
  return soon ? t('vehicles.soon', { count: soon }) : t('vehicles.fine');
}

/** The list within another page: each vehicle with what is due next. */
function EachWithNext({ seen }: { seen: readonly Seen[] }) {
  if (!seen.length) return null;
  return (
    <Panel>
      {seen.map(({ vehicle, dues: [next] }) => (
        <Thing
          key={vehicle.id}
          leading={<Sign vehicle={vehicle} />}
          title={vehicle.name}
          note={
            next ? (
              <Words as="bodySmall" tone={toneOf(next)}>
                {`${dueName(next)}: ${dueWhen(next)}`}
              </Words>
            ) : (
              t('vehicles.road.nothing')
            )
          }
          onPress={() => open(vehicle)}
        />
      ))}
    </Panel>
  );
}

const SideBySide = ({ seen }: { seen: readonly Seen[] }) => (
  <>
    <Row seen={seen} />
    <View style={styles.buttons}>
      <PrimaryButton
        tone="white"
        leadingIcon="help-circle-outline"
        title={t('vehicles.road.whatsWrong')}
        onPress={() => navigate('VehicleDiagnosis')}
      />
    </View>
  </>
);

const NoneYet = ({ onAdd }: { onAdd: () => void }) => (
  <>
    <View style={styles.center}>
      <Svg width={150} height={130} viewBox="-72 -116 144 132" aria-hidden>
        <G>
          <CarBehind />
        </G>
      </Svg>
    </View>
    <Words as="displayMedium" role="heading" aria-level={2}>
      {t('vehicles.empty.title')}
    </Words>
    <Words>{t('vehicles.empty.body')}</Words>
    <View style={styles.buttons}>
      <PrimaryButton tone="white" leadingIcon="add" title={t('vehicles.empty.action')} onPress={onAdd} />
    </View>
  </>
);

/** What is due next on any of them. */
function ComingUp({ seen }: { seen: readonly Seen[] }) {
  const next = seen
    .flatMap(({ vehicle, dues }) => dues.map((due) => ({ vehicle, due })))
    .sort((a, b) => byNearness(a.due, b.due))
    .slice(0, MOST_DUES);
  if (!next.length) return null;
  return (
    <>
      <Heading>{t('vehicles.shop.due')}</Heading>
      <Panel>
        {next.map(({ vehicle, due }) => (
          <Thing
            key={`${vehicle.id} ${due.id}`}
            icon={due.source === 'document' ? 'document-text' : 'build'}
            title={dueName(due)}
            note={
              <Words as="bodySmall" tone={toneOf(due)}>
                {facts(vehicle.name, dueWhen(due))}
              </Words>
            }
            onPress={() => open(vehicle)}
          />
        ))}
      </Panel>
    </>
  );
}

/** The vehicles with what they burn, each with a button for the next fill-up. */
function Mine({ seen }: { seen: readonly Seen[] }) {
  const [filled, setFilled] = useState<string | null>(null);
  return (
    <>
      <Heading>{t('vehicles.mine')}</Heading>
      <Panel plain>
        {seen.map(({ vehicle }) => {
          const { avgL100kmOrMpg } = fuelEconomy(vehicle.fuel, measureOf(vehicle));
          return (
            <Thing
              key={vehicle.id}
              leading={<Sign vehicle={vehicle} />}
              title={vehicle.name}
              note={facts(
                specsOf(vehicle),
                vehicle.plate,
                avgL100kmOrMpg !== null && economyText(avgL100kmOrMpg, vehicle),
              )}
              onPress={() => open(vehicle)}
              trailing={null}
              action={
                <PillButton
                  icon={isElectric(vehicle) ? 'flash-outline' : 'water-outline'}
                  title={t(`${fuelOrCharge(vehicle)}.fill`)}
                  label={`${t(`${fuelOrCharge(vehicle)}.add`)}: ${vehicle.name}`}
                  onPress={() => setFilled(vehicle.id)}
                />
              }
            />
          );
        })}
      </Panel>
      {seen.map(({ vehicle }) => (
        <FillSheet
          key={vehicle.id}
          vehicle={vehicle}
          opened={filled === vehicle.id ? 'new' : null}
          onClose={() => setFilled(null)}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  columns: { justifyContent: 'center' },
  column: { alignItems: 'center' },
  name: { marginTop: 4 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 6 },
  center: { alignItems: 'center' },
});
