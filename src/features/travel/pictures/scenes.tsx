import type { ReactNode } from 'react';
import { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { fold } from '#/core/text';
import type { Trip } from '#/rules/travel/record';
import { mix } from '#/theme/colour';
import { skyAt } from '#/theme/ground';

// Landscapes for windows and postcards. All have the size 412 × 300.

type Paint = (colour: string) => string;
type SceneProps = { isDark: boolean };

/** Changes the colours in dark mode, as if by moonlight. */
export const paintFor =
  (isDark: boolean): Paint =>
  (colour) =>
    isDark ? mix(colour, '#0D1C2B', 0.46) : colour;

export type Sun = { x: number; y: number; r: number };

/** The sky at a given hour. `id` must be unique on the page. */
export function SceneSky({
  id,
  hour,
  isDark,
  sun,
  glow = 190,
  horizon = 200,
}: SceneProps & { id: string; hour: number; sun: Sun; glow?: number; horizon?: number }) {
  const sky = skyAt(hour, isDark);
  const light = isDark ? mix(sky.sun, '#FF8A66', 0.5) : sky.glow;
  return (
    <>
      <Defs>
        <LinearGradient id={`${id}s`} x1={0} y1={0} x2={0} y2={horizon} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={1} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient id={`${id}g`} cx={sun.x} cy={sun.y} r={glow} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={light} stopOpacity={isDark ? 0.45 : 0.95} />
          <Stop offset={1} stopColor={light} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect y={-100} width={412} height={400} fill={`url(#${id}s)`} />
      <Rect y={-100} width={412} height={400} fill={`url(#${id}g)`} />
      <Circle cx={sun.x} cy={sun.y} r={sun.r} fill={sky.sun} />
    </>
  );
}

const Tree = ({
  x,
  y,
  size = 1,
  leaves,
  trunk,
}: {
  x: number;
  y: number;
  size?: number;
  leaves: string;
  trunk: string;
}) => (
  <G transform={`translate(${x} ${y}) scale(${size})`}>
    <Rect x={-1.6} y={-12} width={3.2} height={13} fill={trunk} />
    <Ellipse cx={0} cy={-21} rx={9} ry={12} fill={leaves} />
  </G>
);

type HouseSpec = readonly [
  x: number,
  y: number,
  width: number,
  height: number,
  wall: string,
  hasGable: 0 | 1,
];

/** Tall narrow houses with a pitched or a flat roof, some windows lit. */
function Houses({
  row,
  paint,
  roof,
  lit,
  pane,
}: {
  row: readonly HouseSpec[];
  paint: Paint;
  roof: string;
  lit: string;
  pane: string;
}) {
  return row.map(([x, y, w, h, colour, hasGable]) => {
    const columns = Math.max(2, Math.floor(w / 9));
    const floors = Math.floor((h - 6) / 11);
    const wall = paint(colour);
    return (
      <G key={x} transform={`translate(${x} ${y})`}>
        <Rect x={w * 0.68} y={-h - (hasGable ? 13 : 11)} width={4} height={12} fill={roof} />
        <Rect x={0} y={-h} width={w} height={h + 14} fill={wall} />
        {hasGable ? (
          <>
            <Path d={`M0 ${-h}L${w / 2} ${-h - w * 0.62}L${w} ${-h}Z`} fill={wall} />
            <Path
              d={`M-1.5 ${-h + 1}L${w / 2} ${-h - w * 0.62 - 1}L${w + 1.5} ${-h + 1}`}
              stroke={roof}
              strokeWidth={3}
              fill="none"
              strokeLinejoin="round"
              strokeLinecap="round"
            />
          </>
        ) : (
          <Path d={`M-1 ${-h}L3 ${-h - 8}H${w - 3}L${w + 1} ${-h}Z`} fill={roof} />
        )}
        {Array.from({ length: floors * columns }, (_, at) => (
          <Rect
            key={at}
            x={(w / columns) * ((at % columns) + 0.5) - 1.6}
            y={-h + 6 + Math.floor(at / columns) * 11}
            width={3.2}
            height={5.4}
            rx={0.6}
            fill={(at * 7 + x) % 5 < 2 ? lit : pane}
          />
        ))}
      </G>
    );
  });
}

const litOf = (isDark: boolean) => (isDark ? '#FFD489' : '#FFE9B0');

const battlements = (x: number, y: number, width: number, count: number) => {
  const tooth = width / (2 * count - 1);
  return Array.from({ length: count }, (_, at) => `M${x + at * 2 * tooth} ${y}v-3.4h${tooth}v3.4z`).join('');
};

const OLD_TOWN: readonly HouseSpec[] = [
  [214, 196, 22, 34, '#D8B48C', 1],
  [235, 200, 18, 42, '#C7906C', 0],
  [252, 203, 24, 33, '#E7D2AC', 1],
  [275, 207, 19, 40, '#B87C62', 0],
  [293, 210, 23, 30, '#DDBB92', 1],
  [315, 213, 20, 37, '#CE9C78', 0],
  [334, 216, 25, 27, '#E9D8B6', 1],
  [358, 219, 19, 34, '#C08468', 0],
  [376, 222, 24, 25, '#DAB58E', 1],
  [399, 224, 20, 30, '#C7906C', 0],
];

/** A castle on its rock, the old town running down the ridge. */
function Castle({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const [stone, shade, light] = [n('#8A7A68'), n('#746555'), n('#A39281')];
  const [lit, pane, roof] = [litOf(isDark), n('#5B4E47'), n('#5F5560')];
  const windows = [
    [102, 124],
    [113, 124],
    [124, 124],
    [155, 108],
    [164, 108],
    [155, 122],
    [164, 122],
    [176, 120],
    [185, 120],
  ] as const;
  const trees = [
    [20, 238, 1.05],
    [38, 234, 0.8],
    [262, 238, 0.9],
    [282, 238, 1.15],
    [392, 232, 1.1],
    [374, 232, 0.8],
  ] as const;
  return (
    <G>
      <Path d="M0 196C40 186 66 160 96 158S160 190 214 186S330 150 412 168V300H0Z" fill={n('#B7CDBD')} />
      <Rect x={303} y={136} width={11} height={56} fill={shade} />
      <Path d="M301 138L308.500 100L316 138Z" fill={roof} />
      <Houses row={OLD_TOWN} paint={n} roof={roof} lit={lit} pane={pane} />
      <Path
        d="M28 246C40 214 56 206 62 176L74 158L92 150H196L214 164C222 178 224 190 236 204L260 250Z"
        fill={n('#6F8B6C')}
      />
      <Path d="M92 150L84 178L98 196L88 246H28C40 214 56 206 62 176L74 158Z" fill={n('#5C775B')} />
      <Path
        d="M140 152L132 176L146 198L138 226L152 246M186 152L192 174L182 192L196 216"
        stroke={n('#5C775B')}
        strokeWidth={3}
        fill="none"
        strokeLinejoin="round"
        strokeLinecap="round"
      />
      <Path d={`M150 98h22v50h-22z${battlements(149, 98, 24, 4)}`} fill={shade} />
      <Path d="M96 116h40v34H96z" fill={stone} />
      <Path d="M93 117L100 105H132L139 117Z" fill={roof} />
      <Path d="M104 96h5v12h-5zM123 96h5v12h-5z" fill={shade} />
      <Path d={`M134 124h22v26h-22z${battlements(134, 124, 22, 4)}`} fill={light} />
      <Path d="M170 112h24v38h-24z" fill={stone} />
      <Path d="M168 113L182 97L196 113Z" fill={roof} />
      <Path d={`M78 138h130l4 14H74z${battlements(78, 138.4, 130, 15)}`} fill={light} />
      <Path d="M161 95V74" stroke={n('#4A4640')} strokeWidth={1.6} />
      <Path d="M161.600 74H178L174 79.500L178 85H161.600Z" fill={n('#2F6FB0')} />
      <Path d="M162 74.500L177 84.500M162 84.500L177 74.500" stroke="#FFFFFF" strokeWidth={1.5} />
      {windows.map(([x, y], at) => (
        <Rect key={at} x={x} y={y} width={3.4} height={6.4} rx={1.4} fill={at % 3 === 1 ? pane : lit} />
      ))}
      <Path d="M0 236C48 222 96 226 150 236S300 238 412 222V300H0Z" fill={n('#8FB074')} />
      {trees.map(([x, y, size]) => (
        <Tree
          key={x}
          x={x}
          y={y}
          size={size}
          leaves={n(size > 1 ? '#3F7A4E' : '#5B9565')}
          trunk={n('#6A5440')}
        />
      ))}
    </G>
  );
}

/** Cliffs, a lighthouse and the sea. */
function Coast({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  return (
    <G>
      <Rect x={0} y={176} width={412} height={124} fill={n('#5FA9C4')} />
      <Path d="M0 204q26 -9 52 0t52 0t52 0t52 0t52 0t52 0t52 0t52 0V300H0Z" fill={n('#4793B2')} />
      <Path d="M0 238q34 -11 68 0t68 0t68 0t68 0t68 0t68 0t68 0V300H0Z" fill={n('#3580A1')} />
      <Path
        d="M412 128C366 118 330 126 300 136C276 144 262 150 254 160L262 186L248 214L258 252L250 300H412Z"
        fill={n('#6B8F5B')}
      />
      <Path d="M254 160L262 186L248 214L258 252L250 300H292L286 240L298 200L284 164Z" fill={n('#8D7B67')} />
      <Path d="M302 136L306 70H326L330 134Z" fill={n('#FFF8EA')} />
      <Path d="M304.400 96H327.600L328.800 114H303.400Z" fill={n('#D2553F')} />
      <Rect x={306} y={54} width={20} height={16} fill={isDark ? '#FFD489' : '#FFE08A'} />
      <Path d="M302 55L316 42L330 55Z" fill={n('#D2553F')} />
      <Path d="M96 206L150 206L138 220H108Z" fill={n('#FFF8EA')} />
      <Path d="M122 202V150L152 200Z" fill={n('#FFFFFF')} />
      <Path d="M118 202V164L98 200Z" fill={n('#F0C27A')} />
    </G>
  );
}

/** A red bridge and a yellow tram. */
function Tram({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const iron = n('#A4574A');
  return (
    <G>
      <Rect x={0} y={176} width={412} height={124} fill={n('#C9907E')} />
      <Path d="M0 176H412" stroke={iron} strokeWidth={6} />
      <Path d="M120 180V92M286 180V92" stroke={iron} strokeWidth={9} />
      <Path
        d="M-30 120Q60 190 120 96Q203 236 286 96Q346 190 440 120"
        stroke={iron}
        strokeWidth={4}
        fill="none"
      />
      <Path d="M0 236C70 214 150 216 220 226S350 236 412 222V300H0Z" fill={n('#7E9B58')} />
      <G transform="translate(112 170)">
        <Rect x={0} y={14} width={188} height={84} rx={14} fill={n('#F2B93B')} />
        <Rect x={0} y={66} width={188} height={22} fill={n('#FFF4DC')} />
        {[16, 58, 100, 142].map((x) => (
          <Rect key={x} x={x} y={28} width={30} height={30} rx={5} fill={isDark ? '#FFE2A6' : '#5B4A44'} />
        ))}
        <Circle cx={44} cy={100} r={11} fill={n('#463A36')} />
        <Circle cx={144} cy={100} r={11} fill={n('#463A36')} />
        <Path d="M94 14V-10L124 -22" stroke={n('#463A36')} strokeWidth={5} fill="none" />
      </G>
    </G>
  );
}

const RIVERSIDE: readonly HouseSpec[] = [
  [96, 204, 22, 44, '#F2C14E', 0],
  [117, 204, 20, 56, '#FFF3DC', 1],
  [136, 204, 23, 40, '#7FB3C8', 0],
  [158, 204, 20, 50, '#E58B6B', 1],
  [177, 204, 24, 42, '#FFF3DC', 0],
  [200, 204, 20, 54, '#9DBE8A', 1],
  [219, 204, 22, 42, '#F2C14E', 0],
  [240, 204, 21, 52, '#E9A08B', 1],
  [260, 204, 23, 44, '#FFF3DC', 0],
  [282, 204, 22, 54, '#7FB3C8', 1],
  [303, 204, 22, 42, '#E58B6B', 0],
];

/** An iron arch over a river, coloured houses behind it. */
function Arch({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const iron = n('#55677A');
  return (
    <G>
      <Path d="M0 150C80 104 160 112 210 120S300 96 412 140V240H0Z" fill={n('#9DBB8C')} />
      <Houses row={RIVERSIDE} paint={n} roof={n('#B4543C')} lit={litOf(isDark)} pane={n('#5B4E47')} />
      <Rect x={0} y={206} width={412} height={120} fill={n('#5F9FB8')} />
      <Path
        d="M0 232q20 -6 40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0V330H0Z"
        fill={n('#4A8BA6')}
      />
      <Path d="M70 214Q206 36 342 214" fill="none" stroke={iron} strokeWidth={8} />
      {[104, 138, 172, 206, 240, 274, 308].map((x) => {
        const t = (x - 70) / 272;
        const y = (1 - t) ** 2 * 214 + 2 * t * (1 - t) * 36 + t * t * 214;
        return <Path key={x} d={`M${x} ${y}V110`} stroke={iron} strokeWidth={3} />;
      })}
      <Rect x={0} y={104} width={412} height={9} fill={iron} />
      <Path d="M150 252H236L222 270H166Z" fill={n('#7A4B2E')} />
      <Path d="M192 250V206L226 244H192Z" fill={n('#FFF6E6')} />
      {[170, 182].map((x) => (
        <Ellipse key={x} cx={x} cy={249} rx={6} ry={5} fill={n('#A9673C')} />
      ))}
    </G>
  );
}

/** Snow on the peaks, a boat on the lake. */
function Lake({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const trees = [
    [112, 184, 0.9],
    [128, 188, 1.1],
    [292, 186, 1],
    [276, 190, 0.8],
  ] as const;
  return (
    <G>
      <Path
        d="M0 196L60 150L90 170L146 74L198 140L244 88L340 180L380 150L412 180V210H0Z"
        fill={n('#8FA3B8')}
      />
      <Path
        d="M146 74L118 114L134 108L146 120L158 108L172 108ZM244 88L222 113L236 110L246 120L256 109L264 111Z"
        fill={n('#FFFFFF')}
      />
      <Path d="M0 200C96 150 130 164 176 180S280 160 412 190V230H0Z" fill={n('#5E8F63')} />
      {trees.map(([x, y, size]) => (
        <Tree key={x} x={x} y={y} size={size} leaves={n('#3F7A4E')} trunk={n('#6A5440')} />
      ))}
      <Rect x={0} y={198} width={412} height={130} fill={n('#56B3BF')} />
      <Path
        d="M0 228q20 -6 40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0t40 0V330H0Z"
        fill={n('#3E9DAE')}
      />
      <Path d="M176 250H238L228 264H186Z" fill={n('#D2553F')} />
      <Path d="M208 248V196L240 244Z" fill={n('#FFFFFF')} />
      <Path d="M204 248V208L182 244Z" fill={n('#F6E3C0')} />
    </G>
  );
}

/** White houses over a quiet bay. */
function Cove({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const [wall, shade, door] = [n('#FFFFFF'), n('#E4E2DA'), n('#3A86B0')];
  const boxes = [
    [182, 134, 40, 40, shade],
    [214, 118, 36, 56, wall],
    [246, 138, 44, 36, shade],
    [160, 152, 40, 34, wall],
    [276, 148, 34, 36, wall],
    [222, 156, 48, 30, wall],
  ] as const;
  const windows = [
    [224, 130],
    [236, 130],
    [190, 146],
    [256, 148],
    [170, 162],
    [286, 158],
    [250, 164],
  ] as const;
  return (
    <G>
      <Path d="M0 186C90 128 180 120 250 130S340 150 412 170V230H0Z" fill={n('#A9BE82')} />
      {boxes.map(([x, y, width, height, colour]) => (
        <Rect key={x} x={x} y={y} width={width} height={height} rx={2} fill={colour} />
      ))}
      {windows.map(([x, y], at) => (
        <Rect key={x} x={x} y={y} width={6} height={9} rx={3} fill={at % 2 ? litOf(isDark) : door} />
      ))}
      <Rect x={232} y={168} width={9} height={18} rx={4.5} fill={door} />
      <Path d="M0 186C120 176 190 190 250 186S340 180 412 190V240H0Z" fill={n('#F1DDB2')} />
      <Path d="M0 212C110 196 180 208 240 206S330 200 412 210V330H0Z" fill={n('#5CC6C9')} />
      <Path d="M0 240C110 226 180 238 240 236S330 230 412 240V330H0Z" fill={n('#35A7B8')} />
      <Path d="M136 192Q132 164 140 140" stroke={n('#7A5B3F')} strokeWidth={6} fill="none" />
      <Ellipse cx={142} cy={130} rx={32} ry={15} fill={n('#3F7A4E')} />
      <Ellipse cx={128} cy={140} rx={20} ry={10} fill={n('#5B9565')} />
      <Path d="M196 252H250L240 266H204Z" fill={wall} />
      <Path d="M196 252H250L248 256H198Z" fill={door} />
    </G>
  );
}

/** Any other place: a road into green hills. */
function Hills({ isDark }: SceneProps) {
  const n = paintFor(isDark);
  const trees = [
    [96, 214, 1.1],
    [116, 210, 0.8],
    [300, 216, 1.2],
    [322, 212, 0.9],
  ] as const;
  return (
    <G>
      <Path d="M0 170C60 130 120 150 190 148S320 110 412 150V300H0Z" fill={n('#B7CDBD')} />
      <Path d="M0 206C80 170 160 196 230 186S350 170 412 190V300H0Z" fill={n('#8FB074')} />
      <Path
        d="M214 187C206 196 236 204 226 218S170 250 190 300H262C236 262 262 238 254 216S228 196 222 186Z"
        fill={n('#F1DDB2')}
      />
      {trees.map(([x, y, size]) => (
        <Tree
          key={x}
          x={x}
          y={y}
          size={size}
          leaves={n(size > 1 ? '#3F7A4E' : '#5B9565')}
          trunk={n('#6A5440')}
        />
      ))}
    </G>
  );
}

/** The visible part of a landscape: its left and top edge, its width, and the position of the sun. */
export type Crop = { left: number; top: number; across: number; sun: readonly [x: number, y: number] };

export const SCENES = {
  castle: { Scene: Castle, hour: 18, crop: { left: 58, top: -58, across: 214, sun: [238, 118] } },
  coast: { Scene: Coast, hour: 11, crop: { left: 186, top: -84, across: 196, sun: [236, 104] } },
  tram: { Scene: Tram, hour: 19.6, crop: { left: 106, top: 14, across: 200, sun: [146, 60] } },
  arch: { Scene: Arch, hour: 17.5, crop: { left: 112, top: 16, across: 188, sun: [262, 62] } },
  cove: { Scene: Cove, hour: 12, crop: { left: 118, top: 24, across: 188, sun: [276, 72] } },
  lake: { Scene: Lake, hour: 9, crop: { left: 112, top: 22, across: 188, sun: [200, 66] } },
  hills: { Scene: Hills, hour: 16, crop: { left: 110, top: 30, across: 190, sun: [252, 78] } },
} satisfies Record<string, { Scene: (props: SceneProps) => ReactNode; hour: number; crop: Crop }>;

export type SceneName = keyof typeof SCENES;

/** Words in names of places, and the landscape for them. */
const KNOWN: readonly (readonly [SceneName, RegExp])[] = [
  ['castle', /edimburg|edinburgh|escocia|scotland|praga|prague|salzburg|segovia|heidelberg|carcass/],
  ['tram', /lisbo|san francisco|milan/],
  ['arch', /oporto|porto\b|budapest|bilbao|florenc|firenze|verona/],
  [
    'lake',
    /annecy|como\b|interlaken|lucerna|lucerne|bariloche|suiza|switzerland|alpes|alps|dolomit|innsbruck|pirineo|andorra/,
  ],
  [
    'cove',
    /menorca|mallorca|ibiza|formentera|santorini|mykonos|grecia|greece|creta|crete|malta|cancun|tulum|caribe|caribbean|punta cana|cartagena|bali|canarias|tenerife|lanzarote/,
  ],
  [
    'coast',
    /asturias|llanes|coruna|galicia|cantabria|santander|cadiz|bretan|brittany|normand|cornwall|irlanda|ireland|islandia|iceland/,
  ],
];

const BY_KIND: Readonly<Record<string, SceneName>> = { beach: 'cove', adventure: 'lake', city: 'arch' };

/** The landscape for a place without a photo. */
export function sceneFor(dest: string, kind?: Trip['tripType'] | string): SceneName {
  const place = fold(dest);
  return KNOWN.find(([, names]) => names.test(place))?.[0] ?? BY_KIND[kind ?? ''] ?? 'hills';
}
