import { type ComponentType, createElement, useContext } from 'react';
import { type StyleProp, type TextStyle, unstable_TextAncestorContext } from 'react-native';

type Styled = { style?: StyleProp<TextStyle> };
export type Restyle = (style: StyleProp<TextStyle>, isInText: boolean) => StyleProp<TextStyle>;

/** Draws every text and every text field of the toolkit in the style that `restyle` makes of its own. */
export function restyleAllText(restyle: Restyle): void {
  // Animated texts are made from these modules too, so the change is made here and not where they are passed on.
  const modules: { default: ComponentType<Styled> }[] = [
    // biome-ignore lint/suspicious/noReactNativeDeepImports: there is no other place where all texts pass
    require('react-native/Libraries/Text/Text'),
    // biome-ignore lint/suspicious/noReactNativeDeepImports: as above
    require('react-native/Libraries/Components/TextInput/TextInput'),
  ];
  for (const module of modules) {
    const Plain = module.default;
    // biome-ignore lint/correctness/noComponentHookFactories: made twice in the life of the app
    const Restyled = (props: Styled) => {
      const isInText = useContext(unstable_TextAncestorContext);
      return createElement(Plain, { ...props, style: restyle(props.style, isInText) });
    };
    // What hangs on the component itself, the state of the text fields for instance, stays within reach.
    module.default = Object.assign(Restyled, Plain);
  }
}
