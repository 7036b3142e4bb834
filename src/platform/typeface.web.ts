/*
 * Swaps the `render` of the browser's `Text` and `TextInput` in place, so that whoever imported
 * them earlier gets the restyled ones as well.
 */
import { useContext } from 'react';
import { type StyleProp, Text, TextInput, type TextStyle } from 'react-native';
// @ts-expect-error The toolkit of the browser has no types of its own.
import TextAncestor from 'react-native-web/dist/exports/Text/TextAncestorContext';
import type { Restyle } from './typeface';

type Props = { style?: StyleProp<TextStyle> };
type Component = { render: (props: Props, ref: unknown) => unknown };

export function restyleAllText(restyle: Restyle): void {
  for (const component of [Text, TextInput] as unknown as Component[]) {
    const { render } = component;
    component.render = (props, ref) => {
      // A hook may be called here because this runs while the component renders.
      const isInText = useContext<boolean>(TextAncestor);
      const style = restyle(props.style, isInText);
      return render(style === props.style ? props : { ...props, style }, ref);
    };
  }
}
