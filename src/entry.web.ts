// Not from the script's own first run: with a debugger attached, as in every browser test, the
// browser reads all functions on the stack anew for each error object, and React makes some as it
// loads. This way three megabytes are not among them.
// eslint-disable-next-line @typescript-eslint/no-require-imports
void Promise.resolve().then(() => require('expo-router/entry'));

export {};
