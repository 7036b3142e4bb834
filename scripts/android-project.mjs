/** Generates the Android project in a separate folder and checks its permissions. */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { EXPO, ROOT } from './export.mjs';

const folder = join(ROOT, 'dist', 'android-project');
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
for (const path of ['package.json', 'app.config.ts', 'index.ts', 'tsconfig.json', 'assets']) {
  if (existsSync(join(ROOT, path))) cpSync(join(ROOT, path), join(folder, path), { recursive: true });
}
symlinkSync(join(ROOT, 'node_modules'), join(folder, 'node_modules'), 'junction');

const expo = (...args) => execFileSync(process.execPath, [EXPO, ...args], { cwd: folder, encoding: 'utf8' });

expo('prebuild', '--platform', 'android', '--no-install');
const { android } = JSON.parse(expo('config', '--json', '--type', 'public'));
const manifest = readFileSync(join(folder, 'android/app/src/main/AndroidManifest.xml'), 'utf8');
const missing = android.permissions.filter((name) => !manifest.includes(`"${name}"`));
if (missing.length) {
  console.error(`The Android project lacks ${missing.join(', ')}.`);
  process.exit(1);
}
console.log(`${android.permissions.length} permissions`);
