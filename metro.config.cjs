const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { availableParallelism } = require('node:os');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Each worker takes some hundred megabytes, and more than four are hardly faster.
config.maxWorkers = Math.max(1, Math.min(4, Math.floor(availableParallelism() / 2)));

// In the browser, barcodes are read by a program that the app serves itself, so that it works offline.
config.resolver.assetExts.push('wasm');
// The model that tells a person from the room behind them.
config.resolver.assetExts.push('tflite');

// The app's configuration is written into the bundle, so what was bundled with another one must not be used again.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('TOLVEX_'));
config.cacheVersion = createHash('sha1')
  .update(JSON.stringify(settings.sort()))
  .update(readFileSync(join(__dirname, 'app.config.ts')))
  .digest('hex');

// A module is read when something of it is first used, not when the file that names it is.
const transformOptions = config.transformer.getTransformOptions;
config.transformer.getTransformOptions = async (...args) => {
  const options = await transformOptions?.(...args);
  return { ...options, transform: { ...options?.transform, inlineRequires: true } };
};

module.exports = config;
