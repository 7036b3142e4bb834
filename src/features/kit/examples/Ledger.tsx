/*
 * Filters a large generated list of expenses by kind and shop name and hands the rows left to a
 * day list. The filter and the sum on the hill run over the data again on each render, and day
 * totals use the same sum function. Rows store how many days back they lie, so the dates move
 * along with today, and they run from newest to oldest.
 */
import { useState } from 'react';
import { addDays } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { FilterLine } from '#/ui/lists/FilterLine';
import { Hill } from '#/ui/surfaces/Hill';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/**
 * The position here decides which generated rows get a kind: row 1 gives 31 % 3 = 1, the leisure
 * entry. That 3 is fixed in ROWS, so a fourth kind would need it raised.
 */
const KINDS = [
  {
    key: 'food',
    icon: 'restaurant',
    name: ['Comida', 'Food'],
    shop: ['Frutería de la plaza', 'Greengrocer'],
  },
  {
    key: 'fun',
    icon: 'game-controller',
    name: ['Ocio', 'Leisure'],
    shop: ['Café con Ana', 'Coffee with Ana'],
  },
  { key: 'home', icon: 'home', name: ['Hogar', 'Home'], shop: ['Ferretería', 'Hardware store'] },
] satisfies { key: string; icon: string; name: [string, string]; shop: [string, string] }[];

/** As many expenses as somebody notes in ten years. */
const ROWS = Array.from({ length: 24_000 }, (_, at) => ({
  id: String(at),
  daysAgo: Math.floor((at * 3650) / 24_000),
  amount: ((at * 7919) % 9000) / 100 + 1,
  kind: KINDS[(at * 31) % 3]!,
}));

/** A long list grouped by day, with filters and totals. */
export function Ledger() {
  const today = useToday();
  // While this is null, rows of all kinds pass the filter.
  const [kind, setKind] = useState<string | null>(null);
  const [search, setSearch] = useState('');
  const [jumpTo, setJumpTo] = useState<string>();
  // The search looks at the shop name in the language in use and ignores case.
  const rows = ROWS.filter(
    (row) =>
      (!kind || row.kind.key === kind) &&
      pick(...row.kind.shop)
        .toLowerCase()
        .includes(search.toLowerCase()),
  );
  const sum = (some: readonly (typeof ROWS)[number][]) => some.reduce((all, row) => all + row.amount, 0);
  return (
    <DayListScreen
      section="economia"
      title={pick('Movimientos', 'Movements')}
      right={<RoundButton icon="add" label={pick('Añadir', 'Add')} />}
      above={
        <Hill>
          <Words as="h4">{pick('Has gastado', 'You have spent')}</Words>
          <BigNumber unit="€">{String(Math.round(sum(rows)))}</BigNumber>
        </Hill>
      }
      bar={
        <FilterLine
          search={search}
          onSearch={setSearch}
          filters={[
            {
              key: 'when',
              label: pick('Este año', 'This year'),
              menu: true,
              chosen: true,
              // Aims at the 301st row that passes the filters; with 300 or fewer there is none,
              // and the target becomes undefined.
              onPress: () => setJumpTo(rows[300]?.id),
            },
            ...KINDS.map(({ key, icon, name }) => ({
              key,
              icon,
              label: pick(...name),
              chosen: key === kind,
              // Pressing the chosen kind again clears it, so at most one is active.
              onPress: () => setKind(key === kind ? null : key),
            })),
          ]}
        />
      }
      jumpTo={jumpTo}
      items={rows}
      keyOf={(row) => row.id}
      dayOf={(row) => addDays(today, -row.daysAgo)}
      sumOf={(some) => fmtMoney(sum(some), 'EUR')}
      renderRow={(row, day) => (
        <Thing
          icon={row.kind.icon}
          title={pick(...row.kind.shop)}
          note={day ?? pick(...row.kind.name)}
          onPress={() => {}}
          trailing={<BigNumber size="numeric">{fmtMoney(row.amount, 'EUR')}</BigNumber>}
        />
      )}
    />
  );
}
