import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { Avatar } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { skyAt } from '#/theme/ground';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { AVATAR_EMOJIS, buildAvatarColors } from './options';

const DARK_LETTER = '#12262B';

/**
 * The user's emoji, or the first letter of their name. If they haven't chosen a colour, it is that of the sun at this
 * hour.
 */
export function Portrait({ size }: { size: number }) {
  const { name, avatar = {} } = useApp().user;
  const { sun } = skyAt(useHour(), false);
  const letter = [...name.trim()][0]?.toUpperCase();
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={[styles.face, round, { backgroundColor: avatar.color ?? sun }]}>
      {avatar.emoji || letter ? (
        <Words
          as="h1"
          allowFontScaling={false}
          color={avatar.color ? '#FFFFFF' : DARK_LETTER}
          style={{ fontSize: size * (avatar.emoji ? 0.6 : 0.46), lineHeight: size * 0.74 }}
        >
          {avatar.emoji || letter}
        </Words>
      ) : (
        <Icon name="person" size={size * 0.46} color={DARK_LETTER} />
      )}
    </View>
  );
}

export function AvatarSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const colors = useColors();
  const { user, setUser } = useApp();
  const { avatar = {} } = user;
  const choose = (part: Avatar) => setUser((now) => ({ ...now, avatar: { ...now.avatar, ...part } }));
  const remove = () => setUser(({ avatar: _, ...now }) => now);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('profile.avatar.title')} snapPoints={[640]}>
      <View style={styles.sheet}>
        <Portrait size={88} />
        <Words as="label" style={styles.group}>
          {t('profile.avatar.emoji')}
        </Words>
        <View style={[styles.grid, styles.emojis]}>
          {AVATAR_EMOJIS.map((emoji) => (
            <ScalePressable
              key={emoji}
              aria-label={emoji}
              aria-selected={emoji === avatar.emoji}
              onPress={() => choose({ emoji })}
              style={[
                styles.emoji,
                { backgroundColor: colors.surfaceMuted },
                emoji === avatar.emoji && { borderColor: colors.primary },
              ]}
            >
              <Words allowFontScaling={false} style={styles.glyph}>
                {emoji}
              </Words>
            </ScalePressable>
          ))}
        </View>
        <Words as="label" style={styles.group}>
          {t('profile.avatar.color')}
        </Words>
        <View style={styles.grid}>
          {buildAvatarColors(colors).map((color) => (
            <ScalePressable
              key={color}
              aria-label={color}
              aria-selected={color === avatar.color}
              onPress={() => choose({ color })}
              style={[styles.swatch, { backgroundColor: color }]}
            >
              {color === avatar.color ? <Icon name="checkmark" size={20} color="#FFFFFF" /> : null}
            </ScalePressable>
          ))}
        </View>
        <View style={styles.actions}>
          <PrimaryButton
            variant="ghost"
            title={t('profile.avatar.remove')}
            disabled={!avatar.emoji && !avatar.color}
            onPress={remove}
          />
          <PrimaryButton title={t('common.done')} onPress={onClose} style={styles.done} />
        </View>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  face: { alignItems: 'center', justifyContent: 'center' },
  sheet: { alignItems: 'center', gap: spacing.sm },
  group: { alignSelf: 'flex-start', marginTop: spacing.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, alignSelf: 'stretch' },
  /** Six emojis fit in a row on most phones. */
  emojis: { columnGap: 13 },
  emoji: {
    width: 48,
    height: 48,
    borderRadius: radius.md,
    borderWidth: 2,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  glyph: { fontSize: 24, lineHeight: 32 },
  swatch: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  actions: { flexDirection: 'row', alignSelf: 'stretch', gap: spacing.md, marginTop: spacing.md },
  done: { flex: 1 },
});
