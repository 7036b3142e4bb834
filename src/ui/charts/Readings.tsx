import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Panel } from '#/ui/surfaces/Panel';
import { BigNumber, type NumberSize, useFitting } from '#/ui/text/BigNumber';
import { Icon, type IconName } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type Reading = {
  label: string;
  /** Without data, the cell shows `step` instead: what to do to get a value. */
  value?: string | number | null;
  unit?: string;
  icon?: IconName | (string & {});
  color?: string;
  /** "Conecta tu reloj" */
  step?: string;
  onPress?: () => void;
};

type CellProps = Reading & { room: number; size: NumberSize };

function Cell({ label, value, unit, icon, color, step, onPress, room, size }: CellProps) {
  const { ink } = useAccentColours(color);
  const missing = value === undefined || value === null || value === '';
  const said = missing ? [step ?? '–'] : [value, unit];
  const name = (
    <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.15}>
      {missing && step && icon ? step : label}
    </Words>
  );
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={(icon ? [...said, label] : [label, ...said]).filter(Boolean).join(' ')}
      style={styles.cell}
    >
      {icon ? <Icon name={icon} size={18} color={ink} /> : name}
      <BigNumber size={size} room={room} unit={missing ? undefined : unit} style={styles.number}>
        {missing ? '–' : value}
      </BigNumber>
      {icon ? (
        name
      ) : missing && step ? (
        <Words as="caption" tone="secondary">
          {step}
        </Words>
      ) : null}
    </Tappable>
  );
}

/** The lines around and between the cells. */
const WALL = 3;

/** Several values in one panel, three per row, separated by lines. */
export function Readings({
  items,
  columns: most = 3,
  plain,
}: {
  items: readonly Reading[];
  columns?: number;
  /** Without an outline, for values that only inform. */
  plain?: boolean;
}) {
  const { divider } = useColors();
  const fitting = useFitting();
  const columns = Math.max(1, Math.min(useIsTextLarge() ? most - 1 : most, items.length));
  const { width, gutter } = useFrame();
  const room = (width - 2 * gutter) / columns - 2 * spacing.cardPad - WALL;
  // Numbers side by side have one size, so the longest decides.
  const size = items.reduce<NumberSize>(
    (fits, { value, unit }) => fitting(fits, String(value ?? ''), room, unit),
    'numericLarge',
  );
  const rows = Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );
  return (
    <Panel plain={plain}>
      {rows.map((row, at) => (
        <View key={at} style={styles.row}>
          {Array.from({ length: columns }, (_, column) => (
            <View key={column} style={[styles.slot, column > 0 && [styles.wall, { borderColor: divider }]]}>
              {row[column] && <Cell {...row[column]} room={room} size={size} />}
            </View>
          ))}
        </View>
      ))}
    </Panel>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  slot: { flex: 1 },
  wall: { borderLeftWidth: 1 },
  cell: { paddingHorizontal: spacing.cardPad, paddingVertical: spacing.md, flexGrow: 1 },
  /** A unit that is a word may take a line of its own. */
  number: { columnGap: 4, flexWrap: 'wrap' },
});
