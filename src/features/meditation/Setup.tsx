import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { type AmbientId, MEDITATION_AMBIENTS, type MeditationProgram } from '#/data/meditation/programs';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { validateMeditation } from '#/rules/meditation/session';
import { ambience } from '#/services/meditation/ambience';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { useConditions } from '#/ui/body/useConditions';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Toggle } from '#/ui/fields/Toggle';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import type { Wish } from './useRun';
import { WATER } from './WaterWindow';

/** The diameters of the smallest and the largest circle: the longer the session, the larger. */
const CIRCLES = { least: 56, most: 96 };

function Minutes({
  of,
  value,
  onChange,
}: {
  of: readonly number[];
  value: number;
  onChange: (minutes: number) => void;
}) {
  const { ink, soft, accent } = useAccentColours();
  const { surfaceMuted } = useColors();
  const step = (CIRCLES.most - CIRCLES.least) / Math.max(1, of.length - 1);
  return (
    <View role="radiogroup" style={styles.minutes}>
      {of.map((minutes, at) => {
        const isChosen = minutes === value;
        const side = CIRCLES.least + step * at;
        return (
          <ScalePressable
            key={minutes}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={t('meditation.minutes', { count: minutes })}
            haptic={8}
            onPress={() => onChange(minutes)}
            style={[
              styles.circle,
              {
                width: side,
                height: side,
                borderRadius: side / 2,
                backgroundColor: isChosen ? soft : surfaceMuted,
              },
              isChosen && { borderWidth: 1.6, borderColor: accent },
            ]}
          >
            <Words as="h2" color={isChosen ? ink : undefined} maxFontSizeMultiplier={1.1}>
              {minutes}
            </Words>
            {isChosen ? (
              <Words as="caption" color={ink} maxFontSizeMultiplier={1.1} style={styles.unit}>
                min
              </Words>
            ) : null}
          </ScalePressable>
        );
      })}
    </View>
  );
}

const SILENCE = { id: null, icon: 'volume-mute-outline', name: null };

/** The background sounds. The one that suits the program comes first. */
function Sounds({
  first,
  value,
  onChange,
}: {
  first: AmbientId | null;
  value: AmbientId | null;
  onChange: (id: AmbientId | null) => void;
}) {
  const { ink, soft, accent } = useAccentColours();
  const { surfaceMuted, textSecondary } = useColors();
  const sounds = [...MEDITATION_AMBIENTS].sort((a, b) => Number(b.id === first) - Number(a.id === first));
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.wide}
      contentContainerStyle={styles.sounds}
      role="radiogroup"
    >
      {[SILENCE, ...sounds].map(({ id, icon, name }) => {
        const isChosen = id === value;
        const label = name ? pickText(name) : t('meditation.none');
        return (
          <ScalePressable
            key={icon}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={label}
            haptic={8}
            onPress={() => onChange(id)}
            style={styles.sound}
          >
            <View
              style={[
                styles.sign,
                { backgroundColor: isChosen ? soft : surfaceMuted },
                isChosen && { borderWidth: 1.4, borderColor: accent },
              ]}
            >
              <Icon name={icon} size={26} color={isChosen ? ink : textSecondary} />
            </View>
            <Words as="caption" center color={isChosen ? ink : undefined}>
              {label}
            </Words>
          </ScalePressable>
        );
      })}
    </ScrollView>
  );
}

function Choices({ program, onStart }: { program: MeditationProgram; onStart: (wish: Wish) => void }) {
  const { once } = useOnce();
  const [minutes, setMinutes] = useState(program.defaultDuration);
  const [ambient, setAmbient] = useState<AmbientId | null>(program.ambientDefault);
  const [vibrates, setVibrates] = useState(true);
  const [isAccepted, setAccepted] = useState(false);
  const { level } = validateMeditation(program, useConditions());
  // Generated while the user is still choosing, so that it can start immediately.
  useEffect(() => void ambience(ambient).catch(noteFailure), [ambient]);
  const mustAccept = program.requiresOptIn && !isAccepted;
  return (
    <View style={styles.sheet}>
      <View>
        <Words as="displayLarge" role="heading">
          {pickText(program.name)}
        </Words>
        <Words tone="secondary">{pickText(program.basis)}</Words>
      </View>
      <Minutes of={program.durationsAvailable} value={minutes} onChange={setMinutes} />
      <Words as="h4" style={styles.heading}>
        {t('meditation.ambient')}
      </Words>
      <Sounds first={program.ambientDefault} value={ambient} onChange={setAmbient} />
      <View style={styles.row}>
        <Words as="h4" style={styles.grow}>
          {t('meditation.haptics')}
        </Words>
        <Toggle value={vibrates} label={t('meditation.haptics')} color={WATER} onChange={setVibrates} />
      </View>
      {program.disclaimer ? (
        <View style={styles.notice}>
          <Icon name={level === 'ok' ? 'information-circle-outline' : 'warning-outline'} size={20} />
          <Words as="bodySmall" tone={level === 'ok' ? 'secondary' : undefined} style={styles.grow}>
            {pickText(program.disclaimer)}
          </Words>
        </View>
      ) : null}
      {level === 'block' ? null : mustAccept ? (
        <PrimaryButton
          size="lg"
          tint={WATER}
          title={t('meditation.optIn')}
          onPress={() => setAccepted(true)}
        />
      ) : (
        <PrimaryButton
          size="lg"
          tint={WATER}
          leadingIcon="play"
          title={t('meditation.start')}
          onPress={() => once(() => onStart({ program, minutes, ambient, vibrates }))}
        />
      )}
    </View>
  );
}

/** The settings of a session. All have a default, so one tap is enough to start. */
export function Setup({
  program,
  onStart,
  onClose,
}: {
  program: MeditationProgram | null;
  onStart: (wish: Wish) => void;
  onClose: () => void;
}) {
  const { isDark } = useColors();
  // The sheet keeps its content while it closes.
  const [last, setLast] = useState(program);
  if (program && program !== last) setLast(program);
  return (
    <BottomSheet
      visible={program !== null}
      onClose={onClose}
      accessibilityLabel={last ? pickText(last.name) : ''}
      snapPoints={[800]}
    >
      <AccentOverride section="bienestar" accent={isDark ? '#7DBACF' : WATER}>
        {last ? <Choices key={last.id} program={last} onStart={onStart} /> : null}
      </AccentOverride>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.lg, paddingTop: spacing.sm },
  minutes: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  circle: { alignItems: 'center', justifyContent: 'center' },
  unit: { marginTop: -4 },
  heading: { marginBottom: -spacing.xs },
  wide: { marginHorizontal: -spacing.xl },
  sounds: { gap: 6, paddingHorizontal: spacing.xl - 12 },
  sound: { width: 84, alignItems: 'center', gap: spacing.sm },
  sign: { width: 60, height: 60, borderRadius: 30, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  notice: { flexDirection: 'row', gap: 10 },
  grow: { flex: 1 },
});
