import type { ReactNode } from 'react';
import { Animated } from 'react-native';
import { along } from '#/ui/motion';
import { ScreenHeader } from '#/ui/screen/ScreenHeader';

/**
 * The header of a page that draws its own frame. With `scrollY` it fades out while the page scrolls, like the header of
 * a `Screen`.
 */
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
  /** The scrolled distance after which it is invisible. */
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
