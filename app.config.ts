import type { ExpoConfig } from 'expo/config';

/** What a build is told from outside. Without an address the part of the app that needs it says so and carries on. */
const settings = {
  proxyUrl: process.env.TOLVEX_PROXY_URL ?? '',
  apiSecret: process.env.TOLVEX_API_SECRET ?? '',
  supabaseUrl: process.env.TOLVEX_SUPABASE_URL ?? '',
  supabaseAnonKey: process.env.TOLVEX_SUPABASE_ANON_KEY ?? '',
  appVersionName: '1.0.0',
  appVersionCode: 1,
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
