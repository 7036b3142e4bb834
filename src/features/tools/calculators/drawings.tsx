import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg';
import { clamp } from '#/core/read';
import { figure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { BMI_LIMITS } from '#/rules/tools/formulas';
import { fontFamilyForWeight } from '#/theme/fonts';
import { onHill as white } from '#/theme/tokens';
import { useSvgId } from '#/ui/useSvgId';

const BOLD = fontFamilyForWeight(700);
const INK = '#1B2233';

/** A table seen from above, with a plate for each person and the amount that they pay. */
export function TipTable({
  people,
  each,
  total,
  isSmall,
}: {
  people: number;
  each: string;
  total: string;
  /** Whether the drawing is smaller, to leave room for the keys. */
  isSmall: boolean;
}) {
  const name = useSvgId();
  const [cx, cy] = [206, 164];
  const seats = people > 8 ? 1 : people;
  const isFull = seats > 4;
  const plate = isFull ? 33 : 41;
  const turns = Array.from({ length: seats }, (_, at) => (at * 360) / seats + (seats === 4 ? 45 : 0));
  return (
    <Svg width="100%" height={isSmall ? 170 : 328} viewBox="0 0 412 328" aria-hidden>
      <Defs>
        <LinearGradient id={name} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor="#6C71D8" />
          <Stop offset={1} stopColor="#5156B8" />
        </LinearGradient>
      </Defs>
      {turns.map((turn) => (
        <G key={turn} transform={`rotate(${turn} ${cx} ${cy})`}>
          <Rect x={cx - 34} y={cy - 162} width={68} height={60} rx={20} fill="#B9BDF3" />
          <Rect x={cx - 34} y={cy - 162} width={68} height={13} rx={6.5} fill="#DADCFB" />
        </G>
      ))}
      <Circle cx={cx} cy={cy + 5} r={141} fill="#252A6C" opacity={0.35} />
      <Circle cx={cx} cy={cy} r={141} fill={`url(#${name})`} />
      {turns.map((turn) => {
        const angle = (turn * Math.PI) / 180;
        const [x, y] = [cx + 94 * Math.sin(angle), cy - 94 * Math.cos(angle)];
        return (
          <G key={turn}>
            <Circle cx={x} cy={y + 3} r={plate} fill="#2A2E75" opacity={0.25} />
            <Circle cx={x} cy={y} r={plate} fill="#FFFFFF" />
            <Circle cx={x} cy={y} r={plate - 7.5} fill="none" stroke="#DFE0F3" strokeWidth={1.5} />
            <Text
              x={x}
              y={y + 5}
              textAnchor="middle"
              fontSize={each.length > 7 ? 12 : 14.5}
              fontFamily={BOLD}
              fill={INK}
            >
              {isFull ? each.replace(/\s?[^\d.,]+$/, '') : each}
            </Text>
          </G>
        );
      })}
      {people > 8 ? (
        <Text x={cx + 52} y={cy - 88} fontSize={18} fontFamily={BOLD} fill="#FFFFFF">
          {`× ${people}`}
        </Text>
      ) : null}
      <Text
        x={cx}
        y={cy + 4}
        textAnchor="middle"
        fontSize={20}
        fontFamily={fontFamilyForWeight(800)}
        fill="#FFFFFF"
      >
        {total}
      </Text>
      <Text
        x={cx}
        y={cy + 21}
        textAnchor="middle"
        fontSize={12.5}
        fontFamily={fontFamilyForWeight(600)}
        fill="#FFFFFF"
      >
        {t('calc.tip.total')}
      </Text>
    </Svg>
  );
}

/**
 * The dial of a bathroom scale. Its four ranges have the same width, so the needle's position is relative to its range.
 */
export function BmiDial({ value }: { value: number | null }) {
  const [cx, cy] = [206, 176];
  const at = (r: number, angle: number) => `${cx + r * Math.cos(angle)} ${cy - r * Math.sin(angle)}`;
  const bounds = [12, ...BMI_LIMITS, 42];
  const part = value === null ? -1 : BMI_LIMITS.filter((limit) => value >= limit).length;
  const share =
    value === null ? 0 : clamp((value - bounds[part]!) / (bounds[part + 1]! - bounds[part]!), 0.04, 0.96);
  const needle = Math.PI * (1 - (part + share) / 4);
  return (
    <Svg width="100%" height={236} viewBox="0 0 412 236" aria-hidden>
      {[0, 1, 2, 3].map((one) => {
        const [from, to] = [Math.PI - (one * Math.PI) / 4 - 0.03, Math.PI - ((one + 1) * Math.PI) / 4 + 0.03];
        return (
          <Path
            key={one}
            d={`M${at(130, from)}A130 130 0 0 1 ${at(130, to)}`}
            stroke="#FFFFFF"
            strokeOpacity={one === part ? 1 : 0.26}
            strokeWidth={30}
            fill="none"
          />
        );
      })}
      {value === null ? null : (
        <Path
          d={`M${at(92, needle)}L${at(156, needle)}`}
          stroke={white.now}
          strokeWidth={5}
          strokeLinecap="round"
        />
      )}
      {BMI_LIMITS.map((limit, one) => {
        const angle = Math.PI * (0.75 - one * 0.25);
        return (
          <Text
            key={limit}
            x={cx + 170 * Math.cos(angle)}
            y={cy - 168 * Math.sin(angle) + (one === 1 ? 10 : 4)}
            textAnchor="middle"
            fontSize={13}
            fontFamily={fontFamilyForWeight(600)}
            fill="#FFFFFF"
          >
            {figure(limit, 1)}
          </Text>
        );
      })}
    </Svg>
  );
}

const LONGEST = 60;

/**
 * The months of a loan as columns: white is repayment, pale is interest. For longer loans, a column stands for a
 * quarter or a year.
 */
export function LoanMonths({ interest }: { interest: readonly number[] }) {
  const each = interest.length > 4 * LONGEST ? 12 : interest.length > LONGEST ? 3 : 1;
  const shares = interest.filter((_, at) => at % each === 0);
  const step = 356 / Math.max(1, shares.length);
  const bar = Math.max(1, step * 0.68);
  const years = Math.ceil(interest.length / 12);
  const everyYears = Math.max(1, Math.ceil(years / 4));
  return (
    <Svg width="100%" height={126} viewBox="0 0 412 126" aria-hidden>
      {shares.map((share, at) => {
        const pale = share > 0 ? Math.max(2, 92 * share) : 0;
        return (
          <G key={at}>
            <Rect x={28 + at * step} y={8} width={bar} height={pale} rx={1.5} fill="#FFFFFF" opacity={0.42} />
            <Rect
              x={28 + at * step}
              y={8 + pale + (pale ? 2 : 0)}
              width={bar}
              height={Math.max(0, 90 - pale)}
              rx={1.5}
              fill="#FFFFFF"
            />
          </G>
        );
      })}
      {Array.from({ length: years }, (_, year) => year)
        .filter((year) => year % everyYears === 0)
        .map((year) => (
          <Text
            key={year}
            x={28 + ((year * 12) / each) * step}
            y={120}
            fontSize={13}
            fontFamily={fontFamilyForWeight(600)}
            fill="#FFFFFF"
          >
            {t('calc.loan.year', { number: year + 1 })}
          </Text>
        ))}
    </Svg>
  );
}

/** The rule of three as two triangles with the same slope. */
export function RuleSlope({
  a,
  b,
  c,
  x,
  isUnlit = false,
}: {
  a: number;
  b: number;
  c: number;
  x: number;
  /** Without numbers, while nothing was typed. */
  isUnlit?: boolean;
}) {
  const reach = Math.max(a, c);
  const top = Math.max(b, x);
  const across = (value: number) => 28 + (value / reach) * 300;
  const up = (value: number) => 222 - (top ? (value / top) * 180 : 0);
  const columns = [
    { at: a, tall: b, ink: '#FFFFFF' },
    { at: c, tall: x, ink: white.now },
  ];
  return (
    <Svg width="100%" height={250} viewBox="0 0 412 250" aria-hidden>
      {columns.map(({ at, tall, ink }) => (
        <Path key={ink} d={`M${across(0)} 222L${across(at)} ${up(tall)}V222Z`} fill="#FFFFFF" opacity={0.2} />
      ))}
      <Path
        d={`M${across(0)} 222L${across(reach) + 24} ${up(top) - 14}`}
        stroke="#FFFFFF"
        strokeWidth={3}
        strokeLinecap="round"
        strokeDasharray="1 7"
      />
      <Path d="M28 222H384" stroke="#FFFFFF" strokeWidth={3} strokeLinecap="round" />
      {columns.map(({ at, tall, ink }) => (
        <G key={ink}>
          <Path d={`M${across(at)} 222V${up(tall)}`} stroke={ink} strokeWidth={5} strokeLinecap="round" />
          {isUnlit ? null : (
            <>
              <Text x={across(at)} y={246} textAnchor="middle" fontSize={18} fontFamily={BOLD} fill="#FFFFFF">
                {figure(at, 4)}
              </Text>
              <Text
                x={across(at) - 12}
                y={up(tall) - 8}
                textAnchor="end"
                fontSize={18}
                fontFamily={BOLD}
                fill={ink}
              >
                {figure(tall, 4)}
              </Text>
            </>
          )}
        </G>
      ))}
    </Svg>
  );
}

/** A price tag, cut off according to the discount. At least 60 % of it stays visible. */
export function PriceTag({ percent, saved }: { percent: number; saved: string }) {
  const cut = 28 + 356 * Math.max(0.6, 1 - percent / 100);
  const teeth = (x: number, y: number) =>
    Array.from({ length: 11 }, (_, at) => `L${x + (at % 2 ? 0 : 7)} ${y - (at + 1) * 11.6}`).join('');
  return (
    <Svg width="100%" height={190} viewBox="0 0 412 190" aria-hidden>
      <Path d={`M58 20L28 50V118L58 148H${cut}${teeth(cut, 148)}L${cut} 20Z`} fill="#FFFFFF" />
      <Circle cx={58} cy={84} r={9} fill="#444AA8" />
      <Path
        d="M-6 34C14 28 26 44 32 60C38 76 46 84 58 84"
        stroke="#B9BDF3"
        strokeWidth={3}
        fill="none"
        strokeLinecap="round"
      />
      {percent > 0 ? (
        <>
          <G transform={`rotate(7 ${cut + 50} 90)`}>
            <Path
              d={`M${cut + 14} 154${teeth(cut + 14, 154)}L${cut + 14} 26H396V154Z`}
              fill="#FFFFFF"
              opacity={0.19}
            />
          </G>
          <Text x={(cut + 412) / 2} y={88} textAnchor="middle" fontSize={16} fontFamily={BOLD} fill="#FFFFFF">
            {`−${percentText(percent)}`}
          </Text>
          <Text
            x={(cut + 412) / 2}
            y={110}
            textAnchor="middle"
            fontSize={saved.length > 7 ? 12 : 14}
            fontFamily={fontFamilyForWeight(600)}
            fill="#FFFFFF"
          >
            {saved}
          </Text>
        </>
      ) : null}
    </Svg>
  );
}
