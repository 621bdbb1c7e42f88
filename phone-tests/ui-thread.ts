// On a phone a worklet runs on a thread of its own, from its text and with what it has captured.
// In a browser and in the unit tests it is a plain function, which sees all of its module.
import { fault } from './faults';

type Task = (...values: unknown[]) => unknown;

interface Worklet extends Task {
  __workletHash: number;
  __initData: { code: string; location: string };
  __closure: Record<string, unknown>;
}

/** Those of the animation library's functions that take worklets. */
const TAKES_WORKLETS = /^(useAnimated|useDerivedValue|useFrameCallback|with[A-Z])/;

const { scheduleOnRN } = jest.requireActual<{ scheduleOnRN: Task }>('react-native-worklets');
/** What stands for a function of the script's thread on the other one, and that function. */
const remotes = new WeakMap<object, unknown>();

/** The worklets that have run, by their text. */
export const ranWorklets = new Map<string, Task>();

const isWorklet = (value: unknown): value is Worklet =>
  typeof value === 'function' && '__workletHash' in value;

/** Those of libraries stay as they are: in tests they rely on having one thread. */
const isOwnWorklet = (value: unknown): value is Worklet =>
  isWorklet(value) && !value.__initData.location.includes('node_modules');

const mapValues = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]));

/** A captured value as the UI thread gets it. */
function carried(value: unknown, name: string): unknown {
  if (value === scheduleOnRN) {
    return (task: Task, ...values: unknown[]) => scheduleOnRN(remotes.get(task) ?? task, ...values);
  }
  if (isOwnWorklet(value)) return fromText(value);
  if (typeof value !== 'function' || isWorklet(value)) return value;
  const remote = () => fault(`A worklet calls ${name}, which is no worklet`);
  remotes.set(remote, value);
  return remote;
}

function fromText(worklet: Worklet): Task {
  const { code } = worklet.__initData;
  const __closure = mapValues(worklet.__closure, carried);
  const run: Task = (...values) => {
    const task: Task = ranWorklets.get(code) ?? (0, eval)(`(${code})`);
    ranWorklets.set(code, task);
    try {
      return task.apply({ __closure, _recur: task }, values);
    } catch (error) {
      fault(`The worklet ${task.name} throws on the UI thread: ${error}`);
      // A phone would end here; the other tests are still to tell what they find.
      return worklet(...values);
    }
  };
  return Object.assign(run, worklet);
}

/** An argument is a worklet, holds some as a scroll handler's does, or is something else. */
function sent(value: unknown): unknown {
  if (isOwnWorklet(value)) return fromText(value);
  const holdsSome = value instanceof Object && Object.values(value).some(isOwnWorklet);
  return holdsSome ? mapValues(value, sent) : value;
}

/** The animation library itself, with the app's worklets run as on a phone. */
export function animationLibrary(): object {
  const library = jest.requireActual<object>('react-native-reanimated');
  const members = mapValues(library, (member, name) =>
    typeof member === 'function' && TAKES_WORKLETS.test(name)
      ? Object.assign((...values: unknown[]) => member(...values.map(sent)), member)
      : member,
  );
  return { __esModule: true, ...members };
}
