import type { ReactNode } from 'react';
import { Animated } from 'react-native';
import { along } from '#/ui/motion';
import { ScreenHeader } from '#/ui/screen/ScreenHeader';

/** The header of a page that builds its own frame. With `scrollY` it leaves with the page, as a `Screen`'s does. */
export function TopBar({
  scrollY,
  threshold = 64,
  ...header
}: {
  title?: string;
  subtitle?: string;
  back?: boolean;
  right?: ReactNode;
  accent?: string;
  scrollY?: Animated.Value;
  /** Over how long a way it leaves. */
  threshold?: number;
}) {
  const leaving = scrollY && {
    opacity: along(scrollY, [
      [0, 1],
      [threshold, 0],
    ]),
    transform: [
      {
        translateY: along(scrollY, [
          [0, 0],
          [threshold, -threshold],
        ]),
      },
    ],
  };
  return (
    <Animated.View style={leaving}>
      <ScreenHeader {...header} />
    </Animated.View>
  );
}
