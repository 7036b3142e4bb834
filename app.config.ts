import type { ExpoConfig } from 'expo/config';

/** What a build is told from outside. Without an address the part of the app that needs it says so and carries on. */
const settings = {
  proxyUrl: process.env.TOLVEX_PROXY_URL ?? '',
  apiSecret: process.env.TOLVEX_API_SECRET ?? '',
  supabaseUrl: process.env.TOLVEX_SUPABASE_URL ?? '',
  supabaseAnonKey: process.env.TOLVEX_SUPABASE_ANON_KEY ?? '',
  appVersionName: '1.0.0',
  appVersionCode: 1,
  /** The public page from which the current version can be installed: the home page beside the proxy. */
  updatePageUrl: process.env.TOLVEX_SITE_URL ?? process.env.TOLVEX_PROXY_URL ?? '',
  supportEmail: process.env.TOLVEX_SUPPORT_EMAIL ?? '',
  /**
   * The optional modules a new device starts with. Trips, vehicles and pets come when somebody has them.
   * Where a proxy is configured, its answer for the device takes the place of this map.
   */
  flags: {
    'mod.qr': true,
    'mod.calculadoras': true,
    'mod.conversores': true,
    'mod.timers': true,
    'mod.contador': true,
    'mod.especie': true,
    'mod.terapia': true,
    'mod.universidad': true,
    'mod.trabajo': true,
    'mod.documentos': true,
    'mod.mascotas': false,
    'mod.vehiculos': false,
    'mod.viajes': false,
  },
};

const config: ExpoConfig = {
  name: 'TOLVEX',
  slug: 'tolvex',
  version: settings.appVersionName,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  scheme: 'tolvex',
  android: {
    package: 'app.tolvex',
    versionCode: settings.appVersionCode,
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: ['expo-font', 'expo-localization', 'expo-secure-store', 'expo-sqlite', 'expo-notifications'],
  extra: settings,
};

export default config;
