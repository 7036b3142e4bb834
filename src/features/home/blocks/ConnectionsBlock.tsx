import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { bodyToday } from '#/rules/home/body';
import { todayConnections } from '#/rules/home/connections';
import { knownGroups } from '#/services/community/myGroups';
import { useAppLater } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { Block } from './Block';

const SHOWN = 3;

/** What the user has done today, and how it affects other areas. */
export function ConnectionsBlock() {
  const app = useAppLater();
  const now = useNow();
  const { ink } = useAccentColours();
  const { steps } = bodyToday(app, useToday());
  const [isOpen, setOpen] = useState(false);
  // As the groups were last seen: nothing is asked for this.
  const hasGroup = Boolean(useStored(knownGroups)?.length);
  const lines = useMemo(
    // Not copied: a copy would read, and follow, all that the app keeps.
    () => todayConnections(app, { steps, hasGroup }, now),
    [app, hasGroup, steps, now],
  );
  // On a hard day nobody hears what their streak or their fast has gained.
  if (app.dayNow.isHard || !lines.length) return null;
  const hidden = isOpen ? 0 : lines.length - SHOWN;
  return (
    <Block
      id="connections"
      {...(hidden > 0 && {
        right: t('home.widget.more', { count: hidden }),
        onPress: () => setOpen(true),
      })}
    >
      <View style={styles.lines}>
        {(isOpen ? lines : lines.slice(0, SHOWN)).map(({ key, icon, text }) => (
          <View key={key} style={styles.line}>
            <Icon name={icon} size={20} color={ink} style={styles.icon} />
            <Words style={styles.words}>{text}</Words>
          </View>
        ))}
      </View>
    </Block>
  );
}

const styles = StyleSheet.create({
  lines: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
  line: { flexDirection: 'row', gap: spacing.md },
  icon: { width: 24 },
  words: { flex: 1 },
});
