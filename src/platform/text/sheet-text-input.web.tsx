/** Browsers scroll the focused field into view themselves. */
export { TextInput as SheetTextInput } from 'react-native';
