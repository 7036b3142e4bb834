import Constants from 'expo-constants';
import { numberOr, recordOr, textOr } from '#/core/read';

const extra = recordOr(Constants.expoConfig?.extra);
const text = (name: string) => textOr(extra[name]);

/**
 * What the build was told from outside (see app.config.ts). An empty address means that the part of the app
 * that needs it is not there in this build: it says so and the rest carries on.
 */
export const settings = {
  /** Without the slashes it may end in, so that a path is simply put behind it. */
  proxyUrl: text('proxyUrl').replace(/\/+$/, ''),
  apiSecret: text('apiSecret'),
  supabaseUrl: text('supabaseUrl').replace(/\/+$/, ''),
  supabaseAnonKey: text('supabaseAnonKey'),
  version: textOr(Constants.expoConfig?.version) || text('appVersionName'),
  /** Grows with every build that is handed out. */
  versionCode: numberOr(extra.appVersionCode, 0),
  /** The public page from which the current version of the app can be had. */
  updatePageUrl: text('updatePageUrl'),
  supportEmail: text('supportEmail'),
  voiceEN: text('voiceEN'),
  foodDbContact: text('foodDbContact'),
  /** Google's id of this app on the phone, and that of its page in the browser. */
  googleAndroidId: text('googleAndroidId'),
  googleWebId: text('googleWebId'),
  /** The public recipe database, its key included. */
  recipesUrl: text('recipesUrl').replace(/\/+$/, ''),
  /** The public statistics of consumer prices. */
  pricesUrl: text('pricesUrl').replace(/\/+$/, ''),
  /** Which optional parts are there before a server has answered for this device. */
  flags: recordOr(extra.flags),
};
