export type Drawn = { view: string; props: Record<string, unknown>; children: Drawn[] };

export function pretendPhone(phone: {
  /** The texts stored on the device, by their keys. */
  stored?: Record<string, string>;
  /** The build's configuration. */
  config?: object;
  console: object;
}): {
  /** The global object of the phone's script. */
  // biome-ignore lint/suspicious/noExplicitAny: it holds whatever the bundle puts there
  phone: any;
  /** Starts the app. Call it after the bundle has run. */
  open: () => void;
  drawn: () => Drawn[];
};
