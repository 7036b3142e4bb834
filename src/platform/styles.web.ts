import { StyleSheet } from 'react-native';

/**
 * The browser's toolkit writes every style of a file as rules of its own as soon as the file is read. Here a style is
 * written when it is first drawn: of most files the first screen needs a few.
 */
const { create } = StyleSheet;
const written = new WeakSet<object>();

StyleSheet.create = ((styles: Record<string, object>) =>
  new Proxy(styles, {
    get(all, name: string) {
      const style = all[name];
      if (style && !written.has(style)) {
        written.add(style);
        create({ [name]: style });
      }
      return style;
    },
  })) as typeof create;
