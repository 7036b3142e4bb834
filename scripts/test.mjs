/** Runs all checks: types, lint, unit tests, journeys, and the Android bundle and project, several at the same time. */
import { spawn } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { ROOT } from './export.mjs';

const LAST_LINES = 60;
const UNIT_REPORT = 'dist/unit.json';
const JOURNEY_REPORT = 'dist/journeys.json';

const report = (path) => {
  try {
    return JSON.parse(readFileSync(join(ROOT, path), 'utf8'));
  } catch {
    return null;
  }
};

/** Reads how many tests a step ran. If there is no report, the step counts as one test. */
const counts = {
  unit: () => {
    const found = report(UNIT_REPORT);
    return found && { passed: found.numPassedTests, failed: found.numFailedTests };
  },
  journeys: () => {
    const found = report(JOURNEY_REPORT)?.stats;
    return found && { passed: found.expected + found.flaky, failed: found.unexpected };
  },
};

const CORES = availableParallelism();
/** For the steps that take longest, so that two of them can run at the same time. */
const HALF = Math.max(1, Math.floor(CORES / 2));

/** Steps further up start first. `cores` is how many processor cores a step uses, by default 1. */
const STEPS = [
  { name: 'browser build', cores: HALF, run: 'node scripts/export.mjs web' },
  { name: 'Chromium', run: 'node scripts/chromium.mjs' },
  {
    name: 'journeys',
    after: ['browser build', 'Chromium'],
    cores: HALF,
    run: `npx playwright test -c tests --workers=${HALF}`,
    count: counts.journeys,
  },
  { name: 'types', run: 'npx tsc --noEmit' },
  { name: 'lint', run: 'npx biome check . --diagnostic-level=error' },
  {
    name: 'unit tests',
    cores: HALF,
    run: `npx vitest run --maxWorkers=${HALF} --reporter=dot --reporter=json --outputFile.json=${UNIT_REPORT}`,
    count: counts.unit,
  },
  { name: 'Android bundle', cores: HALF, run: 'node scripts/export.mjs android' },
  { name: 'Android bytecode', after: ['Android bundle'], run: 'node scripts/bytecode.mjs' },
  { name: 'screens on the phone', after: ['Android bundle'], run: 'npx tsx tests/native/screens.ts' },
  { name: 'Android project', run: 'node scripts/android-project.mjs' },
];

function run(command) {
  return new Promise((resolve) => {
    const child = spawn(command, {
      cwd: ROOT,
      shell: true,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', NO_COLOR: '1', FORCE_COLOR: '0' },
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (data) => (output += data));
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

async function perform(step) {
  const started = Date.now();
  const { ok, output } = await run(step.run);
  const counted = step.count?.() ?? { passed: 0, failed: 0 };
  const tests = counted.passed + counted.failed;
  // A step can fail although all its tests have passed, for example if it crashes at the end.
  const failed = ok ? 0 : Math.max(1, counted.failed);
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  console.log(`${ok ? '✓' : '✗'} ${step.name}${tests ? `, ${tests} tests` : ''} (${seconds} s)`);
  return { step, ok, output, passed: tests ? counted.passed : Number(ok), failed };
}

for (const path of [UNIT_REPORT, JOURNEY_REPORT]) rmSync(join(ROOT, path), { force: true });

const results = new Map();
const waiting = new Set(STEPS);
let busy = 0;

/** Starts every step that can run now. It is called again whenever a step has ended. */
async function startNext() {
  const started = [];
  for (const step of waiting) {
    const needed = (step.after ?? []).map((name) => results.get(name));
    const missing = needed.find((result) => result?.ok === false);
    const cores = step.cores ?? 1;
    if (missing) {
      waiting.delete(step);
      console.log(`✗ ${step.name}: not run without ${missing.step.name}`);
      results.set(step.name, { step, ok: false, output: '', passed: 0, failed: 1 });
    } else if (needed.every(Boolean) && (busy === 0 || busy + cores <= CORES)) {
      waiting.delete(step);
      busy += cores;
      started.push(
        perform(step).then((result) => {
          busy -= cores;
          results.set(step.name, result);
          return startNext();
        }),
      );
    }
  }
  await Promise.all(started);
}
await startNext();

for (const { step, output } of [...results.values()].filter(({ ok, output }) => !ok && output)) {
  const lines = output.trimEnd().split('\n');
  console.log(`\n── ${step.name} failed: ${step.run}`);
  console.log(lines.slice(-LAST_LINES).join('\n'));
}
const total = (of) => [...results.values()].reduce((sum, result) => sum + result[of], 0);
console.log(`\n${total('passed')} passed, ${total('failed')} failed`);
process.exit(total('failed') ? 1 : 0);
