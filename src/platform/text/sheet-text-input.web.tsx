/** A browser moves what has the focus into view by itself. */
export { TextInput as SheetTextInput } from 'react-native';
