import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Path } from 'react-native-svg';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';

/** The offsets of several copies of a shape, which together look like a soft shadow. */
const SHADOW = [2, 4, 6, 8, 10];

function Inside({ children, onHeight }: { children: ReactNode; onHeight?: (height: number) => void }) {
  const { gutter } = useFrame();
  const { bottom } = useSafeAreaInsets();
  const side = gutter + spacing.cardPad;
  const above = bottom + 20;
  return (
    <View
      style={[styles.inside, { left: side, right: side, bottom: above }]}
      onLayout={({ nativeEvent }) => onHeight?.(nativeEvent.layout.height + above)}
    >
      {children}
    </View>
  );
}

const FRONT = 226;
/** How much of the letter the envelope covers. */
const COVERS = 122;
/** The space that a letter needs below its last line, so that this line isn't covered by the envelope. */
export const IN_ENVELOPE = COVERS + 48;

/** The front of an open envelope, with the button on it. */
export function Front({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions();
  const { hill, hillFoot } = useAccentColours();
  const middle = width / 2;
  const front = `M0 16V${FRONT}H${width}V16L${middle + 20} 98Q${middle} 106 ${middle - 20} 98Z`;
  return (
    <HillContext.Provider value={true}>
      <View style={styles.front}>
        <Svg width={width} height={FRONT} style={styles.drawing} aria-hidden>
          {SHADOW.map((up) => (
            <Path key={up} transform={`translate(0 ${-up})`} d={front} fill="#000000" opacity={0.018} />
          ))}
          <Path d={front} fill={hill} />
          <Path
            d={`M0 ${FRONT + 4}L${middle - 34} 110Q${middle} 88 ${middle + 34} 110L${width} ${FRONT + 4}Z`}
            fill={hillFoot}
          />
        </Svg>
        <Inside>{children}</Inside>
      </View>
    </HillContext.Provider>
  );
}

const HEIGHT = 512;
const SEAL = 60;

/** A closed envelope. */
export function Closed({ children }: { children: ReactNode }) {
  const { width, height: window } = useWindowDimensions();
  const { hill, hillFoot, fill } = useAccentColours();
  const height = Math.min(HEIGHT, window * 0.56);
  const [inside, setInside] = useState(0);
  const middle = width / 2;
  // The tip of the flap must end above the text on the envelope, whatever its size.
  const tip = Math.max(60, Math.min(height * 0.49, height - inside - SEAL));
  const flap = `M0 28Q0 12 14 12H${width - 14}Q${width} 12 ${width} 28L${middle + 28} ${tip}Q${middle} ${tip + 30} ${middle - 28} ${tip}Z`;
  return (
    <HillContext.Provider value={true}>
      <View style={{ height, marginTop: -SEAL }}>
        <Svg width={width} height={height} style={styles.drawing} aria-hidden>
          <Path d={`M0 26Q0 12 14 12H${width - 14}Q${width} 12 ${width} 26V${height}H0Z`} fill={hill} />
          <Path
            d={`M0 ${height}L${middle - 30} ${tip + 34}Q${middle} ${tip + 4} ${middle + 30} ${tip + 34}L${width} ${height}Z`}
            fill={hillFoot}
          />
          {SHADOW.map((down) => (
            <Path key={down} transform={`translate(0 ${down})`} d={flap} fill="#000000" opacity={0.04} />
          ))}
          <Path d={flap} fill={fill} />
        </Svg>
        {/* In a low window the text takes its place. */}
        {height - inside > tip + SEAL / 2 ? (
          <View style={[styles.seal, { left: middle - SEAL / 2, top: tip + 6 - SEAL / 2 }]}>
            <Icon name="lock-closed" size={24} color={hillFoot} />
          </View>
        ) : null}
        <Inside onHeight={setInside}>{children}</Inside>
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  inside: { position: 'absolute', gap: 12 },
  front: { marginTop: -COVERS, height: FRONT, pointerEvents: 'box-none' },
  drawing: { position: 'absolute', pointerEvents: 'none' },
  seal: {
    position: 'absolute',
    width: SEAL,
    height: SEAL,
    borderRadius: SEAL / 2,
    backgroundColor: '#FFFFFF',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
