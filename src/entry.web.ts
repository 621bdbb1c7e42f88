// Starts the app in a microtask instead of the bundle's top-level code. With a debugger attached,
// as in every browser test, the browser parses all functions on the call stack again for each Error
// object, and React creates some while it loads. In a microtask, the bundle's outermost function
// (three megabytes) isn't on the stack.
// eslint-disable-next-line @typescript-eslint/no-require-imports
void Promise.resolve().then(() => require('expo-router/entry'));

export {};
