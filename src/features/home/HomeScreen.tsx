import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { navigate, open } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/RoundButton';
import { Screen } from '#/ui/Screen';
import { DayHill } from './DayHill';
import { HomeSpaceCard, type Widgets } from './HomeSpaceCard';
import { Shortcuts } from './Shortcuts';

/** The first tab: the day under its sky, and what the user wants at hand. */
export function HomeScreen({ widgets }: { widgets: Widgets }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.home}>
      <Screen home section="inicio">
        <View style={styles.sky} />
        <DayHill />
        <Shortcuts />
        <HomeSpaceCard widgets={widgets} onOpen={open} />
      </Screen>
      <RoundButton
        icon="menu"
        size={22}
        label={t('nav.you')}
        onPress={() => navigate('MasTab')}
        style={{ ...styles.menu, top: top + spacing.sm }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1 },
  /** The sun has its place above the hill. */
  sky: { height: 40 },
  menu: { position: 'absolute', right: spacing.lg },
});
