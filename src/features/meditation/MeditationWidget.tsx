import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { MeditationWellnessCard } from './MeditationWellnessCard';
import { useWeek } from './useWeek';

const COLOR = SECTION_ACCENTS.bienestar.light;

export function MeditationWidget() {
  const { streak, week } = useWeek();
  return (
    <WidgetShell
      iconName="flower"
      color={COLOR}
      title={t('meditation.title')}
      subtitle={t('meditation.widget.subtitle')}
      renderExpanded={<MeditationWellnessCard />}
    >
      <View style={styles.line}>
        <Icon name={streak ? 'flame' : 'leaf-outline'} size={18} color={streak ? '#F59E0B' : COLOR} />
        <Words as={streak ? 'h4' : 'body'} style={styles.grow}>
          {streak ? t('meditation.widget.streak', { s: streak, w: week }) : t('meditation.widget.none')}
        </Words>
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
});
