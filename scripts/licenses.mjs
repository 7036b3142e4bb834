/** Writes down whose work is in the app, for its licences screen: run it after adding or removing a library. */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { ROOT } from './export.mjs';

const read = (...path) => readFileSync(join(ROOT, ...path), 'utf8');

function copyrightOf(folder) {
  const file = readdirSync(join(ROOT, folder)).find((name) => /^licen[cs]e/i.test(name));
  const lines = file ? read(folder, file).split('\n') : [];
  const line = lines.find((text) => /copyright\s+(\(c\)|©|\d{4})/i.test(text));
  return line?.replace(/^[\s*#/]+|[\s*]+$/g, '');
}

function addressOf({ repository, homepage }) {
  const address = typeof repository === 'string' ? repository : repository?.url;
  const page = address?.replace(/^git\+|\.git$/g, '').replace(/^(git|ssh):\/\/(git@)?|^github:/, 'https://');
  return page?.startsWith('https://') && page.split('/').length > 4 ? page : homepage;
}

const { dependencies } = JSON.parse(read('package.json'));
const packages = Object.keys(dependencies)
  .filter((name) => !name.startsWith('@expo-google-fonts/'))
  .map((name) => {
    const about = JSON.parse(read('node_modules', name, 'package.json'));
    return {
      name,
      copyright: copyrightOf(join('node_modules', name)),
      license: about.license ?? 'MIT',
      url: addressOf(about),
    };
  });

// Packages of one project share a notice: the one that the project is named after stands for them.
const projects = new Map();
for (const entry of packages.toSorted((a, b) => a.name.length - b.name.length)) {
  if (!projects.has(entry.url)) projects.set(entry.url, entry);
}
/** What lies in the assets instead of the packages. */
const MODELS = [
  {
    name: 'MediaPipe Pose (model)',
    copyright: 'Copyright The MediaPipe Authors',
    license: 'Apache-2.0',
    url: 'https://github.com/google-ai-edge/mediapipe',
  },
];

const libraries = [...packages.filter((entry) => projects.get(entry.url) === entry), ...MODELS];

writeFileSync(join(ROOT, 'src/data/libraries.json'), `${JSON.stringify(libraries, null, 2)}\n`);
console.log(`${libraries.length} projects`);
