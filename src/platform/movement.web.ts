// @ts-expect-error the library has no types
import { createTransformValue } from 'react-native-web/dist/exports/StyleSheet/preprocess';
// @ts-expect-error the library has no types
import AnimatedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

// In the browser an animated component would be rendered again for every frame, and a few of them would keep the page
// busy. Here a change of transform or opacity is written straight to the element. Only other properties (a colour, a
// width) still render it again.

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
