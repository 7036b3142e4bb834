import { type ComponentType, createElement, useContext } from 'react';
import { type StyleProp, type TextStyle, unstable_TextAncestorContext } from 'react-native';

type Styled = { style?: StyleProp<TextStyle> };
export type Restyle = (style: StyleProp<TextStyle>, isInText: boolean) => StyleProp<TextStyle>;

type Toolkit = {
  Text: ComponentType<Styled>;
  TextInput: ComponentType<Styled>;
  Animated: {
    Text: ComponentType<Styled>;
    createAnimatedComponent: (component: ComponentType<Styled>) => ComponentType<Styled>;
  };
};

/**
 * Draws every text and every text field of the toolkit in the style that `restyle` makes of its own. The toolkit
 * hands out its components one by one, whenever somebody asks: from now on these are handed out instead.
 */
export function restyleAllText(restyle: Restyle): void {
  const toolkit: Toolkit = require('react-native');
  const handOut = <Owner extends object>(owner: Owner, name: keyof Owner & string, value: unknown) =>
    Object.defineProperty(owner, name, { value, configurable: true, enumerable: true });

  const restyled = (Plain: ComponentType<Styled>) => {
    const Restyled = (props: Styled) => {
      const isInText = useContext(unstable_TextAncestorContext);
      const style = restyle(props.style, isInText);
      return createElement(Plain, style === props.style ? props : { ...props, style });
    };
    // What hangs on the component itself, the state of the text fields for instance, stays within reach.
    return Object.assign(Restyled, Plain);
  };

  handOut(toolkit, 'Text', restyled(toolkit.Text));
  handOut(toolkit, 'TextInput', restyled(toolkit.TextInput));
  handOut(toolkit.Animated, 'Text', toolkit.Animated.createAnimatedComponent(toolkit.Text));
}
