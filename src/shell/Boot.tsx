import { View } from 'react-native';
import { useTypeface } from '#/platform/fonts';
import { getActiveColors } from '#/theme/active';
import App from './App';
import { FONTS_TO_LOAD } from './typeface';

/** The first thing on screen: the ground, until the words can be drawn. */
export function Boot() {
  const canWrite = useTypeface(FONTS_TO_LOAD);
  if (canWrite) return <App />;
  return <View style={{ flex: 1, backgroundColor: getActiveColors().background }} />;
}
