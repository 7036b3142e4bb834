import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { ownCurrency } from '#/rules/money/currency';
import { costOfOwnership, costPerMonth } from '#/rules/vehicles/costs';
import { fuelEconomy, measureOf } from '#/rules/vehicles/fuel';
import { isElectric } from '#/rules/vehicles/kind';
import type { Vehicle } from '#/rules/vehicles/record';
import { nextInWords } from '#/rules/vehicles/road';
import {
  distanceText,
  economyUnit,
  fuelOrCharge,
  listName,
  paperKind,
  serviceName,
  specsOf,
} from '#/rules/vehicles/words';
import { goBack, navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { useApp, useLoaded } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { Road } from './drawings/Road';
import { DueButton } from './entries/DueButton';
import { FillSheet } from './entries/FillSheet';
import { CostsPage, FuelPage, PapersPage, ShopPage } from './entries/Pages';
import { PaperSheet } from './entries/PaperSheet';
import { ServiceSheet } from './entries/ServiceSheet';
import { useRoad } from './useRoad';
import { VehicleSheet } from './VehicleSheet';

const PAGES = { shop: ShopPage, fuel: FuelPage, papers: PapersPage, costs: CostsPage };
type PageName = keyof typeof PAGES;
type Adding = 'fill' | 'service' | 'paper' | 'edit';

/** The latest value of a row with its unit. */
const Figure = ({ value, unit }: { value: string; unit?: string }) => (
  <View style={styles.figure}>
    <Words as="numeric">{value}</Words>
    {unit ? (
      <Words as="caption" tone="secondary">
        {unit}
      </Words>
    ) : null}
  </View>
);
const NOTHING = '–';

/** The four lists of a vehicle, each with its total. */
function Lists({ vehicle, onOpen }: { vehicle: Vehicle; onOpen: (page: PageName) => void }) {
  const { budget } = useApp();
  const { maintenance, fuel, documents } = vehicle;
  const fuelTexts = fuelOrCharge(vehicle);
  const money = (amount: number) => fmtWhole(amount, ownCurrency(budget));
  const last = [...maintenance].sort((a, b) => (b.dateISO ?? '').localeCompare(a.dateISO ?? ''))[0];
  const { avgL100kmOrMpg, monthlySpend } = fuelEconomy(fuel, measureOf(vehicle));
  const late = useRoad(vehicle).dues.filter(({ source, overdue }) => source === 'document' && overdue).length;
  const { total } = costOfOwnership(vehicle);
  const row = (page: PageName, icon: string, note: string, value: string, of?: string) => (
    <Thing
      key={page}
      icon={icon}
      title={listName(page, vehicle)}
      note={note}
      onPress={() => onOpen(page)}
      trailing={<Figure value={value} unit={value === NOTHING ? undefined : of} />}
      style={styles.row}
    />
  );
  const names = documents.map(({ label, kind }) => label ?? paperKind(kind));
  return (
    <Panel>
      {row(
        'shop',
        'build',
        last
          ? t('vehicles.shop.last', { what: serviceName(last), day: shortDay(dayOf(last.dateISO)) })
          : t('vehicles.shop.none'),
        maintenance.length ? figure(maintenance.length) : NOTHING,
        t('vehicles.shop.visits', { count: maintenance.length }),
      )}
      {row(
        'fuel',
        isElectric(vehicle) ? 'flash' : 'water',
        monthlySpend
          ? t('vehicles.fuel.perMonth', { amount: money(monthlySpend) })
          : fuel.length
            ? t('vehicles.fuel.fills', { count: fuel.length })
            : t(`${fuelTexts}.none`),
        avgL100kmOrMpg === null ? NOTHING : figure(avgL100kmOrMpg, 1),
        economyUnit(vehicle),
      )}
      {row(
        'papers',
        'document-text',
        names.length ? names.join(', ') : t('vehicles.papers.none'),
        documents.length ? figure(late || documents.length) : NOTHING,
        late ? t('vehicles.papers.late', { count: late }) : t('vehicles.papers.fine'),
      )}
      {row(
        'costs',
        'wallet',
        total
          ? t('vehicles.costs.perMonth', { amount: money(costPerMonth(vehicle).perMonth) })
          : t('vehicles.costs.none'),
        total ? money(total) : NOTHING,
      )}
    </Panel>
  );
}

function Page({ vehicle }: { vehicle: Vehicle }) {
  const { modules } = useColors();
  const today = useToday();
  const { once } = useOnce();
  const [page, setPage] = useState<PageName | null>(null);
  const [adding, setAdding] = useState<Adding | null>(null);
  const { dues } = useRoad(vehicle);
  const [next] = dues;
  const said = next && nextInWords(next);
  const close = () => setAdding(null);
  const add = async () => {
    const chosen = await chooseOption<Adding>({
      title: t('vehicles.entry.what'),
      icon: 'add',
      options: [
        {
          label: t(`${fuelOrCharge(vehicle)}.fill`),
          icon: isElectric(vehicle) ? 'flash-outline' : 'water-outline',
          value: 'fill',
        },
        { label: t('vehicles.entry.serviceWord'), icon: 'build-outline', value: 'service' },
        { label: t('vehicles.entry.paperWord'), icon: 'document-text-outline', value: 'paper' },
        { label: t('vehicles.edit'), icon: 'create-outline', value: 'edit' },
      ],
    });
    if (chosen) setAdding(chosen);
  };
  const { odometer } = vehicle;
  return (
    <Screen
      section="hogar"
      accent={modules.cleaning.from}
      title={vehicle.name}
      subtitle={facts(specsOf(vehicle), odometer && distanceText(odometer.value, odometer.unit))}
      right={<RoundButton icon="add" label={t('vehicles.entry.what')} onPress={() => once(add)} />}
    >
      <View style={styles.sky} />
      <Hill>
        <Road dues={dues} today={today} vehicle={vehicle} />
        {said?.number ? (
          <BigNumber unit={said.words}>{said.number}</BigNumber>
        ) : (
          <Words as="displayMedium" role="heading" aria-level={2}>
            {said?.words ?? t('vehicles.road.nothing')}
          </Words>
        )}
        {!next && <Words>{t('vehicles.road.nothingWhy')}</Words>}
        <View style={styles.buttons}>
          {!next && (
            <PrimaryButton
              tone="white"
              leadingIcon="add"
              title={t('vehicles.shop.add')}
              onPress={() => setAdding('service')}
              style={styles.button}
            />
          )}
          {next && <DueButton vehicle={vehicle} due={next} tone="white" style={styles.button} />}
          <PrimaryButton
            variant="secondary"
            leadingIcon="help-circle-outline"
            title={t('vehicles.road.whatsWrong')}
            style={styles.button}
            onPress={() => navigate('VehicleDiagnosis', { vehicleId: vehicle.id })}
          />
        </View>
      </Hill>
      <Lists vehicle={vehicle} onOpen={setPage} />
      {(Object.keys(PAGES) as PageName[]).map((name) => {
        const List = PAGES[name];
        return <List key={name} vehicle={vehicle} visible={page === name} onClose={() => setPage(null)} />;
      })}
      <FillSheet vehicle={vehicle} opened={adding === 'fill' ? 'new' : null} onClose={close} />
      <ServiceSheet vehicle={vehicle} opened={adding === 'service' ? 'new' : null} onClose={close} />
      <PaperSheet vehicle={vehicle} opened={adding === 'paper' ? 'new' : null} onClose={close} />
      <VehicleSheet visible={adding === 'edit'} vehicle={vehicle} onClose={close} onRemoved={goBack} />
    </Screen>
  );
}

/** A vehicle: what is due next, and everything that was done and paid. */
export function VehicleDetailScreen({ route }: ScreenProps<'VehicleDetail'>) {
  const { vehicles } = useApp();
  const isRead = useLoaded('vehicles');
  const { modules } = useColors();
  const vehicle = vehicles.find(({ id }) => id === route?.params?.vehicleId);
  if (vehicle) return <Page key={vehicle.id} vehicle={vehicle} />;
  return (
    <Screen section="hogar" accent={modules.cleaning.from} title={t('vehicles.title')}>
      {isRead && (
        <EmptyState
          icon="car-sport-outline"
          title={t('vehicles.missing.title')}
          description={t('vehicles.missing.body')}
          action={{ label: t('common.back'), icon: 'arrow-back', onPress: goBack }}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  sky: { height: 24 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
  button: { paddingHorizontal: 14 },
  row: { paddingVertical: 9 },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
});
