// @ts-expect-error the library has no types
import { createTransformValue } from 'react-native-web/dist/exports/StyleSheet/preprocess';
// @ts-expect-error the library has no types
import AnimatedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

// In the browser a component would be drawn anew for every frame in which a value of its moves, and a few moving
// pieces would keep the page busy. Here a movement is written where it shows; only what is more than a movement (a
// colour, a width) is still drawn anew.

type Moving = { style?: { transform?: unknown; opacity?: number; [key: string]: unknown } };
type Node = { _animatedView: unknown; _callback: () => void; __getAnimatedValue(): Moving };

function move(element: unknown, { style = {}, ...props }: Moving): boolean {
  const { transform, opacity, ...more } = style;
  if (!(element instanceof HTMLElement) || Object.keys({ ...props, ...more }).length > 0) return false;
  if (transform) element.style.transform = createTransformValue(transform);
  if (opacity !== undefined) element.style.opacity = String(opacity);
  return true;
}

AnimatedProps.prototype.update = function update(this: Node): void {
  if (!move(this._animatedView, this.__getAnimatedValue())) this._callback();
};
