import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Rect } from 'react-native-svg';
import type { Zone } from '#/data/household/zones';
import { FURNITURE, useHouseColours } from './furniture';
import { Lamp, useLampId } from './House';

const [WIDTH, HEIGHT] = [56, 44];

/** How much of the room is visible in the small picture, in units of the drawing. */
const SEEN: Readonly<Record<Zone, number>> = {
  kitchen: 92,
  bathroom: 84,
  bedroom: 80,
  living: 84,
  laundry: 46,
  outdoor: 56,
  pets: 40,
  kids: 42,
  home: 56,
};

/** A small picture of a room. */
export const RoomPicture = memo(function RoomPicture({ zone, isLit }: { zone: Zone; isLit: boolean }) {
  const { lit, dark, night } = useHouseColours();
  const lamp = useLampId();
  const { floor, middle, core, draw } = FURNITURE[zone];
  const width = SEEN[zone];
  const height = (width * HEIGHT) / WIDTH;
  const [x, y] = [(zone === 'kids' ? core!.middle : middle) - width / 2, floor - height + 1];
  return (
    <View aria-hidden style={styles.window}>
      <Svg width={WIDTH} height={HEIGHT} viewBox={`${x} ${y} ${width} ${height}`}>
        <Defs>
          <Lamp id={lamp} from={y} to={floor} />
        </Defs>
        <Rect x={x} y={y} width={width} height={height} fill={isLit ? `url(#${lamp})` : night} />
        {draw(isLit ? lit : dark, zone !== 'kids')}
      </Svg>
    </View>
  );
});

/** An empty space, used if the row above already has the same picture. */
export const NoPicture = () => <View style={styles.window} />;

const styles = StyleSheet.create({
  window: { width: WIDTH, height: HEIGHT, borderRadius: 12, overflow: 'hidden' },
});
