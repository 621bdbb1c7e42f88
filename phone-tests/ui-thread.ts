// On a phone, a worklet runs on the UI thread: from its source text, with the values that it has
// captured. In a browser and in unit tests, it is a normal function that can use its whole module.
import { recordFault } from './faults';

type Task = (...values: unknown[]) => unknown;

interface Worklet extends Task {
  __workletHash: number;
  __initData: { code: string; location: string };
  __closure: Record<string, unknown>;
}

/** The names of the functions of react-native-reanimated that take worklets. */
const TAKES_WORKLETS = /^(useAnimated|useDerivedValue|useFrameCallback|with[A-Z])/;

const { scheduleOnRN } = jest.requireActual<{ scheduleOnRN: Task }>('react-native-worklets');
/** The functions of the JS thread, keyed by the placeholders that worklets get instead of them. */
const jsFunctions = new WeakMap<object, unknown>();

/** The worklets that have run, by their source text. */
export const ranWorklets = new Map<string, Task>();

const isWorklet = (value: unknown): value is Worklet =>
  typeof value === 'function' && '__workletHash' in value;

/** Worklets of libraries stay unchanged: in tests, they rely on a single thread. */
const isOwnWorklet = (value: unknown): value is Worklet =>
  isWorklet(value) && !value.__initData.location.includes('node_modules');

const mapValues = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]));

/** Converts a captured value to what the UI thread gets. */
function toUiThread(value: unknown, name: string): unknown {
  if (value === scheduleOnRN) {
    return (task: Task, ...values: unknown[]) =>
      scheduleOnRN(jsFunctions.get(task) ?? task, ...values);
  }
  if (isOwnWorklet(value)) return fromSourceText(value);
  if (typeof value !== 'function' || isWorklet(value)) return value;
  const placeholder = () => recordFault(`A worklet calls ${name}, which is no worklet`);
  jsFunctions.set(placeholder, value);
  return placeholder;
}

function fromSourceText(worklet: Worklet): Task {
  const { code } = worklet.__initData;
  const __closure = mapValues(worklet.__closure, toUiThread);
  const run: Task = (...values) => {
    const task: Task = ranWorklets.get(code) ?? (0, eval)(`(${code})`);
    ranWorklets.set(code, task);
    try {
      return task.apply({ __closure, _recur: task }, values);
    } catch (error) {
      recordFault(`The worklet ${task.name} throws on the UI thread: ${error}`);
      // On a phone, the app would crash here. Continue, so that the other tests can report their
      // faults.
      return worklet(...values);
    }
  };
  return Object.assign(run, worklet);
}

/**
 * An argument can be a worklet, an object with worklets (such as a scroll handler), or anything
 * else.
 */
function convertArgument(value: unknown): unknown {
  if (isOwnWorklet(value)) return fromSourceText(value);
  const hasWorklets = value instanceof Object && Object.values(value).some(isOwnWorklet);
  return hasWorklets ? mapValues(value, convertArgument) : value;
}

/** react-native-reanimated, but it runs the app's worklets as on a phone. */
export function animationLibrary(): object {
  const library = jest.requireActual<object>('react-native-reanimated');
  const members = mapValues(library, (member, name) =>
    typeof member === 'function' && TAKES_WORKLETS.test(name)
      ? Object.assign((...values: unknown[]) => member(...values.map(convertArgument)), member)
      : member,
  );
  return { __esModule: true, ...members };
}
