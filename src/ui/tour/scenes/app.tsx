import { Animated } from 'react-native';
import { DEFAULT_FAN_SLOTS, type FanAction, fanByKey } from '#/data/fan';
import { along, Float } from '#/ui/motion';
import { At, Disc, Halo, Sparkles, STAGE, Swell, useSwing } from './pieces';

// Scenes about the app itself.

/** For a step without a scene of its own. */
export function Fallback({ icon = 'sparkles' }: { icon?: string }) {
  return (
    <>
      <Halo size={130} />
      <Float distance={6} duration={2400}>
        <Swell>
          <Disc icon={icon} />
        </Swell>
      </Float>
      <Sparkles />
    </>
  );
}

export const Logo = () => <Fallback icon="flash" />;

/** The bubbles of the fan, from left to right: the actions that it offers at first. */
export const FAN_BUBBLES = DEFAULT_FAN_SLOTS.map(fanByKey).filter((one): one is FanAction => one !== null);

const REACH = 112;
const FOOT = STAGE.height / 2 - 38;

/** The button in the middle of the tab bar with what it spreads. `highlight` is the place of the one that is spoken of. */
export function Fan({ highlight = -1 }: { highlight?: number }) {
  const opening = useSwing(1300, 900);
  return (
    <>
      {FAN_BUBBLES.map(({ key, icon, color }, at) => {
        const angle = ((-165 + (150 * at) / (FAN_BUBBLES.length - 1)) * Math.PI) / 180;
        const spoken = at === highlight;
        const reach = (distance: number) =>
          along(opening, [
            [0, 0],
            [1, distance],
          ]);
        const moving = {
          opacity: along(opening, [
            [0, 0],
            [1, spoken || highlight < 0 ? 1 : 0.32],
          ]),
          transform: [
            { translateX: reach(REACH * Math.cos(angle)) },
            { translateY: reach(REACH * Math.sin(angle)) },
            {
              scale: along(opening, [
                [0, 0.2],
                [0.6, 0.9],
                [1, spoken ? 1.28 : 1],
              ]),
            },
          ],
        };
        return (
          <At key={key} y={FOOT}>
            <Animated.View style={moving}>
              <Disc icon={icon} color={color} size={42} radius={21} iconSize={spoken ? 22 : 18} />
            </Animated.View>
          </At>
        );
      })}
      <At y={FOOT}>
        <Disc icon="flash" size={58} />
      </At>
    </>
  );
}
