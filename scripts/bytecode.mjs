/** Compiles the phone's bundle to bytecode, as a release does. */
import { readFileSync } from 'node:fs';
import hermes from '@expo/metro-config/build/serializer/exportHermes.js';
import { exportScript, ROOT } from './export.mjs';

const code = readFileSync(await exportScript(), 'utf8');
const { hbc } = await hermes.buildHermesBundleAsync({
  projectRoot: ROOT,
  code,
  minify: true,
  filename: 'index.js',
});
console.log(`${(hbc.length / 2 ** 20).toFixed(1)} MB`);
