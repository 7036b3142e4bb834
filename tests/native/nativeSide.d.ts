export type Drawn = { view: string; props: Record<string, unknown>; children: Drawn[] };

export function pretendPhone(phone: {
  /** Texts by their keys in the device's store. */
  stored?: Record<string, string>;
  /** The build's configuration. */
  config?: object;
  console: object;
}): {
  /** The global object of the phone's script. */
  // biome-ignore lint/suspicious/noExplicitAny: it holds whatever the bundle puts there
  phone: any;
  /** Starts the app, once its bundle has run. */
  open: () => void;
  drawn: () => Drawn[];
};
