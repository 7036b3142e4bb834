/*
 * Shows the user's avatar beside a field for the name, and opens a sheet where emoji and colour
 * are chosen. The row, the face and the sheet all read the same `user` from the app state through
 * one hook, so no draft is kept anywhere: a tap in the sheet is stored at once, and both faces
 * follow. Changes are written with updater functions that copy the rest of the user.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { Avatar } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField } from '#/ui/fields/TextField';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { AVATAR_EMOJIS, buildAvatarColors } from './options';

/**
 * Fills in an empty avatar where none is stored, so that the components can read `avatar.emoji`
 * and `avatar.color` without checking. Nothing is written by this.
 */
const useUser = () => {
  const { user, setUser } = useApp();
  const { name, avatar = {} } = user;
  return { name, avatar, setUser };
};

/** The chosen emoji, or else the first letter of the name. */
function Face({ size = 72 }: { size?: number }) {
  const { name, avatar } = useUser();
  // The pair for a face without a chosen colour: `soft` behind, `ink` for the letter. A chosen
  // colour replaces both, with white on top.
  const { soft, ink } = useAccentColours();
  // Spreading the string splits it by code points, so a character made of two UTF-16 units isn't
  // cut in half, as `name[0]` would do. " ana" gives "A", and a name that is empty or only spaces
  // gives "?".
  const letter = [...name.trim()][0]?.toUpperCase() ?? '?';
  // All measures follow from `size`: 72 gives a radius of 36 and a font size of about 33, and 88
  // gives 44 and about 40. Font scaling is off because the circle doesn't grow with the text.
  return (
    <View
      style={[
        styles.face,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: avatar.color ?? soft },
      ]}
    >
      <Words
        allowFontScaling={false}
        color={avatar.color ? '#FFFFFF' : ink}
        style={{ fontSize: size * 0.46, lineHeight: size * 0.6 }}
        as="h1"
      >
        {avatar.emoji || letter}
      </Words>
    </View>
  );
}

/** Who the app speaks to. */
export function Identity() {
  const colors = useColors();
  // The name is stored with each keystroke. The updater copies the latest user, so typing doesn't
  // drop the avatar.
  const { name, setUser } = useUser();
  const [open, setOpen] = useState(false);
  return (
    <View style={styles.row}>
      <ScalePressable
        accessibilityLabel={t('profile.avatar.edit')}
        haptic={10}
        onPress={() => setOpen(true)}
        style={styles.round}
      >
        <Face />
        <View style={[styles.badge, { backgroundColor: colors.surface, borderColor: colors.border }]}>
          <Icon name="pencil" size={14} color={colors.textSecondary} />
        </View>
      </ScalePressable>
      <TextField
        label={t('profile.nameLabel')}
        placeholder={t('profile.namePlaceholder')}
        autoComplete="given-name"
        value={name}
        onChangeText={(next) => setUser((user) => ({ ...user, name: next }))}
        style={styles.name}
      />
      <AvatarSheet visible={open} onClose={() => setOpen(false)} />
    </View>
  );
}

/**
 * The sheet for the avatar. Its "done" button only closes it, because choices are already stored
 * when they are tapped, and closing it in another way doesn't undo them.
 */
function AvatarSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const colors = useColors();
  const { avatar, setUser } = useUser();
  // Merges one part into the avatar: choosing a colour keeps the emoji, and the reverse. Where no
  // avatar is stored yet, spreading undefined adds nothing, so the first choice works too.
  const choose = (part: Avatar) => setUser((user) => ({ ...user, avatar: { ...user.avatar, ...part } }));
  // Takes the whole avatar out of the user and keeps everything else. The face then falls back to
  // the letter of the name on the accent colour.
  const remove = () => setUser(({ avatar: _, ...user }) => user);
  // The avatar stores the colour itself, not its place in the list. The list is built from the
  // theme's colours, so a stored colour that isn't in it still fills the face, but no swatch has
  // the check mark.
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('profile.avatar.title')} snapPoints={[640]}>
      <View style={styles.sheet}>
        <Face size={88} />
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

/**
 * An emoji button has its border from the start, only transparent, so that selecting it changes
 * the colour and doesn't move the grid. Six buttons of 48 with five gaps of 13 need a width of
 * 353. The round shapes have half their size as radius, so both have to be changed together.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: spacing.lg,
    paddingLeft: spacing.cardPad,
    marginTop: spacing.sm,
  },
  face: { alignItems: 'center', justifyContent: 'center' },
  round: { borderRadius: radius.full },
  badge: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { flex: 1 },
  sheet: { alignItems: 'center', gap: spacing.sm },
  group: { alignSelf: 'flex-start', marginTop: spacing.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, alignSelf: 'stretch' },
  /** Six to a row on most phones. */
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
