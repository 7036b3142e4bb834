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
 * Passes the style of every `Text` and `TextInput` through `restyle`. React Native exports its components as getters:
 * these are replaced, so that every later import gets the restyled ones.
 */
export function restyleAllText(restyle: Restyle): void {
  const toolkit: Toolkit = require('react-native');
  const replace = <Owner extends object>(owner: Owner, name: keyof Owner & string, value: unknown) =>
    Object.defineProperty(owner, name, { value, configurable: true, enumerable: true });

  const restyled = (Plain: ComponentType<Styled>) => {
    const Restyled = (props: Styled) => {
      const isInText = useContext(unstable_TextAncestorContext);
      const style = restyle(props.style, isInText);
      return createElement(Plain, style === props.style ? props : { ...props, style });
    };
    // Keeps the component's own properties, as `TextInput.State`.
    return Object.assign(Restyled, Plain);
  };

  replace(toolkit, 'Text', restyled(toolkit.Text));
  replace(toolkit, 'TextInput', restyled(toolkit.TextInput));
  replace(toolkit.Animated, 'Text', toolkit.Animated.createAnimatedComponent(toolkit.Text));
}
