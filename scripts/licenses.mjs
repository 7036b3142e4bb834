/** Writes the list of licences that the app shows. Run it after adding or removing a library. */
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

// Packages of the same project share one entry, named after the project's main package.
const projects = new Map();
for (const entry of packages.toSorted((a, b) => a.name.length - b.name.length)) {
  if (!projects.has(entry.url)) projects.set(entry.url, entry);
}
/** Files in assets/ that aren't npm packages. */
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
