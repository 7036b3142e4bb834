import { View } from 'react-native';
import { useTypeface } from '#/platform/fonts';
import { getActiveColors } from '#/theme/active';
import App from './App';
import { FONTS_TO_LOAD } from './typeface';

/** Shows the plain background until the typeface is loaded, then the app. */
export function Boot() {
  const canWrite = useTypeface(FONTS_TO_LOAD);
  if (canWrite) return <App />;
  return <View style={{ flex: 1, backgroundColor: getActiveColors().background }} />;
}
