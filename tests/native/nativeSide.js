/**
 * Simulates the native part of a phone, as far as the app's bundle needs it to start in Node and to draw its screens
 * as a tree of objects. Native functions that aren't defined here can be called but do nothing.
 */
import { webcrypto } from 'node:crypto';

const NOT_ASKED_YET = { status: 'undetermined', granted: false, canAskAgain: true, expires: 'never' };

/** A native module whose members can all be called but do nothing. */
const emptyModule = (name) =>
  new Proxy(() => {}, {
    get(_, member) {
      if (typeof member === 'symbol' || member === 'then' || member === '__esModule') return undefined;
      if (member === 'getConstants') return () => ({});
      if (member === 'toString') return () => name;
      if (/^[A-Z]/.test(member)) return class {};
      if (member.endsWith('PermissionsAsync')) return async () => NOT_ASKED_YET;
      return () => (member.endsWith('Async') ? Promise.resolve(null) : undefined);
    },
  });

/** A native module with the given members. All others do nothing. */
const moduleWith = (name, members) =>
  new Proxy(members, { get: (own, member) => (member in own ? own[member] : emptyModule(name)[member]) });

// ---------- the store of the device ----------

/** A minimal SQLite that only understands the statements of the app's key-value store. */
function sqlite(rows) {
  function run(sql, given) {
    const values = Object.keys(given)
      .sort((a, b) => a - b)
      .map((at) => given[at]);
    const isAsked = sql.includes('IN (')
      ? (key) => values.includes(key)
      : sql.includes('key = ?')
        ? (key) => key === values[0]
        : (key) => key >= values[0] && key < values[1];
    if (sql.startsWith('INSERT')) {
      for (let at = 0; at < values.length; at += 2) rows.set(values[at], values[at + 1]);
      return [];
    }
    const found = [...rows].filter(([key]) => isAsked(key)).sort();
    if (sql.startsWith('DELETE')) for (const [key] of found) rows.delete(key);
    return found.map((row) => columns(sql).map((name) => row[name === 'key' ? 0 : 1]));
  }
  const columns = (sql) => /^SELECT (.+) FROM/.exec(sql)?.[1].split(', ') ?? [];

  class NativeStatement {
    runSync(_, values) {
      this.left = run(this.sql, values);
      return { lastInsertRowId: 0, changes: 0, firstRowValues: this.left.shift() ?? [] };
    }
    stepSync = () => this.left.shift();
    getAllSync = () => this.left.splice(0);
    getColumnNamesSync = () => columns(this.sql);
    resetSync() {}
    finalizeSync() {}
    runAsync = async (...given) => this.runSync(...given);
    stepAsync = async () => this.stepSync();
    getAllAsync = async () => this.getAllSync();
    getColumnNamesAsync = async () => this.getColumnNamesSync();
    async resetAsync() {}
    async finalizeAsync() {}
  }
  class NativeDatabase {
    initSync() {}
    execSync() {}
    async execAsync() {}
    prepareSync(statement, sql) {
      statement.sql = sql;
    }
    async prepareAsync(statement, sql) {
      statement.sql = sql;
    }
  }
  return { NativeDatabase, NativeStatement, defaultDatabaseDirectory: '/data' };
}

// ---------- what is drawn ----------

function surface() {
  const roots = new Map();
  const copy = (node, children = [...node.children], props = {}) => ({
    ...node,
    children,
    props: { ...node.props, ...props },
  });
  const told = {
    createNode: (_tag, view, _root, props) => ({ view, props, children: [] }),
    cloneNode: (node) => copy(node),
    cloneNodeWithNewChildren: (node, children = []) => copy(node, children),
    cloneNodeWithNewProps: (node, props) => copy(node, undefined, props),
    cloneNodeWithNewChildrenAndProps: (node, one, other) =>
      Array.isArray(one) ? copy(node, one, other) : copy(node, Array.isArray(other) ? other : [], one),
    appendChild(node, child) {
      node.children.push(child);
      return node;
    },
    createChildSet: () => [],
    appendChildToSet: (set, child) => void set.push(child),
    completeRoot: (tag, set) => void roots.set(tag, set),
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
    measure: (_, answer) => answer(0, 0, 412, 915, 0, 0),
    measureInWindow: (_, answer) => answer(0, 0, 412, 915),
    getBoundingClientRect: () => [0, 0, 412, 915],
  };
  return { told, drawn: () => [...roots.values()].flat() };
}

// ---------- when work is done ----------

/**
 * Runs one task after the other, with time for timers between them. A task that isn't finished returns a function that
 * continues it.
 */
function scheduler() {
  const perform = (task) => {
    const rest = task.callback?.(false);
    task.callback = typeof rest === 'function' ? rest : null;
    if (task.callback) setImmediate(perform, task);
  };
  return {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_now: () => performance.now(),
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_scheduleCallback(_priority, callback) {
      const task = { callback };
      setImmediate(perform, task);
      return task;
    },
    unstable_cancelCallback(task) {
      task.callback = null;
    },
  };
}

// ---------- the whole ----------

const EDGES = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 24, bottom: 16, left: 0, right: 0 },
};

const DISPLAY = { width: 1080, height: 2400, scale: 2.625, fontScale: 1, densityDpi: 420 };

/** The global object for the phone's bundle, and a function that returns what is drawn so far. */
export function pretendPhone({ stored = {}, config = {}, console }) {
  const { told, drawn } = surface();
  const callable = {};
  const absent = /DevLauncher|DevMenu|ExpoUpdates|ExpoGo|GavroAlarm/;

  const native = {
    AccessibilityInfo: { isReduceMotionEnabled: (answer) => answer(true) },
    DeviceInfo: {
      getConstants: () => ({
        Dimensions: { windowPhysicalPixels: DISPLAY, screenPhysicalPixels: DISPLAY },
        isEdgeToEdge: true,
      }),
    },
    IntentAndroid: { getInitialURL: async () => null },
    NativeMicrotasksCxx: { queueMicrotask },
    PlatformConstants: {
      getConstants: () => ({
        Version: 35,
        Release: '15',
        isTesting: false,
        reactNativeVersion: { major: 0, minor: 85, patch: 3 },
      }),
    },
    RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: EDGES }) },
  };
  const expo = {
    ExpoSQLite: sqlite(new Map(Object.entries(stored))),
    ExponentConstants: { manifest: JSON.stringify(config), executionEnvironment: 'bare' },
    ExpoDevice: { manufacturer: 'Google', brand: 'google', modelName: 'Pixel 9', osVersion: '15' },
    ExpoCrypto: { getRandomValues: (bytes) => webcrypto.getRandomValues(bytes) },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoLocalization: {
      getLocales: () => [{ languageCode: 'es', regionCode: 'ES', languageTag: 'es-ES' }],
      getCalendars: () => [{ uses24hourClock: true }],
    },
  };
  const moduleOf = (known) => (name) =>
    absent.test(name) ? null : name in known ? moduleWith(name, known[name]) : emptyModule(name);
  const all = (known) =>
    new Proxy(
      {},
      { get: (_, name) => (typeof name === 'string' ? (moduleOf(known)(name) ?? undefined) : undefined) },
    );

  class Emitter {
    addListener = () => ({ remove() {} });
    removeAllListeners() {}
    emit() {}
  }
  const phone = {
    console,
    performance,
    queueMicrotask,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    requestAnimationFrame: (draw) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    TextEncoder,
    TextDecoder,
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, make) => {
      callable[name] = make;
    },
    HermesInternal: { getRuntimeProperties: () => ({}), hasPromise: () => true },
    __turboModuleProxy: moduleOf(native),
    nativeModuleProxy: all(native),
    nativePerformanceNow: () => performance.now(),
    nativeRuntimeScheduler: scheduler(),
    nativeFabricUIManager: moduleWith('FabricUIManager', told),
    expo: {
      modules: all(expo),
      EventEmitter: Emitter,
      NativeModule: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
  };
  for (const name of ['global', 'globalThis', 'self', 'window']) phone[name] = phone;
  return {
    phone,
    drawn,
    open: () =>
      callable.AppRegistry().runApplication('main', { rootTag: 11, initialProps: {}, fabric: true }),
  };
}
