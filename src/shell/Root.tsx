import { Text, View } from 'react-native';
import { t } from '#/i18n/t';

export function Root() {
  return (
    <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
      <Text>{t('brand.name')}</Text>
    </View>
  );
}
