import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp, round } from '#/core/read';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Bar } from '#/ui/charts/Progress';
import { FadeInUp } from '#/ui/motion';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type InsightRow = {
  key: string;
  icon: IconName;
  phrase: string;
  /** An explanation below the sentence. */
  note?: string | null;
  /** How strong the connection is, from 0 to 1, and its effect in words. */
  strength?: number;
  effect?: string;
};

/** Something the app has found out about the user, as one line that can be expanded. */
export function InsightCard({
  icon,
  title,
  value,
  subtitle,
  lead,
  rows = [],
  foot,
  startsOpen = false,
}: {
  icon: IconName;
  title: string;
  /** The result in a word or a number. */
  value?: string;
  subtitle?: string;
  lead?: ReactNode;
  rows?: readonly InsightRow[];
  foot?: string;
  startsOpen?: boolean;
}) {
  const [isOpen, setOpen] = useState(startsOpen);
  const { textTertiary } = useColors();
  return (
    <View>
      <Thing
        icon={icon}
        title={title}
        note={value}
        label={[title, value].filter(Boolean).join(': ')}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />}
      />
      {isOpen ? (
        <FadeInUp distance={6} style={styles.open}>
          {subtitle ? (
            <Words as="bodySmall" tone="secondary">
              {subtitle}
            </Words>
          ) : null}
          {lead ? <Words>{lead}</Words> : null}
          {rows.map(({ key, ...row }) => (
            <Row key={key} {...row} />
          ))}
          {foot ? (
            <Words as="bodySmall" tone="secondary">
              {foot}
            </Words>
          ) : null}
        </FadeInUp>
      ) : null}
    </View>
  );
}

function Row({ icon, phrase, note, strength, effect }: Omit<InsightRow, 'key'>) {
  const { ink } = useAccentColours();
  return (
    <View accessible style={styles.row}>
      <Icon name={icon} size={18} color={ink} style={styles.icon} />
      <View style={styles.words}>
        <Words>{phrase}</Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
        {strength === undefined ? null : (
          <View style={styles.strength}>
            <Bar share={clamp(round(strength, 2), 0.08, 1)} style={styles.words} />
            <Words as="caption" tone="secondary">
              {effect}
            </Words>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  open: { gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.cardPad },
  row: { flexDirection: 'row', gap: spacing.md },
  icon: { width: 24, marginTop: 3 },
  words: { flex: 1 },
  strength: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginTop: 4 },
});
