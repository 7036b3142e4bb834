import type { ReactNode } from 'react';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import type { PhotoSource } from '#/ui/camera/photograph';
import type { PhotoReading } from '#/ui/camera/usePhotoReading';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { Drawing, type ThingName } from '../Drawing';

type Reading = {
  state: PhotoReading<unknown>;
  take: (from: PhotoSource) => unknown;
  retry: () => unknown;
  clear: () => void;
};

/** The hill of a scan until there is a result: what to photograph, the photo while it is read, or an error. */
export function ScanStart({
  reading: { state, take, retry, clear },
  thing,
  earlier = [],
  title,
  intro,
  looking = t('tools.scan.reading'),
  accent,
  embedded,
  children,
}: {
  reading: Reading;
  thing: ThingName;
  /** The photos of earlier scans, the latest first. */
  earlier?: readonly (string | null)[];
  /** If there is no title, the introduction is shown as the headline. */
  title?: string;
  intro: string;
  looking?: string;
  accent?: string;
  embedded?: boolean;
  /** Questions before the photo is taken. */
  children?: ReactNode;
}) {
  if (state.phase === 'found') return null;
  if (state.phase === 'ready') {
    return (
      <Hill accent={accent} embedded={embedded}>
        <Pile photos={earlier.filter((uri) => uri !== null)} thing={thing} />
        <Words as={embedded ? 'h3' : 'displayMedium'}>{title ?? intro}</Words>
        {title ? <Words>{intro}</Words> : null}
        {children}
        <View style={styles.buttons}>
          <PrimaryButton
            tone="white"
            leadingIcon="camera"
            title={t('tools.scan.take')}
            onPress={() => take('camera')}
          />
          <PrimaryButton
            variant="secondary"
            leadingIcon="images-outline"
            title={t('tools.scan.gallery')}
            onPress={() => take('gallery')}
          />
        </View>
      </Hill>
    );
  }
  return (
    <Hill accent={accent} embedded={embedded}>
      <Image source={{ uri: state.photo.uri }} alt={t('tools.scan.photo')} style={styles.photo} />
      {state.phase === 'reading' ? (
        <View style={styles.line} aria-live="polite">
          <ActivityIndicator color="#FFFFFF" />
          <Words as="h3">{looking}</Words>
        </View>
      ) : (
        <>
          <Words as="h2" role="alert">
            {state.problem}
          </Words>
          <View style={[styles.buttons, state.isEmpty && styles.emptyButtons]}>
            <PrimaryButton
              {...(state.isEmpty ? { variant: 'secondary' } : { tone: 'white' })}
              leadingIcon="refresh"
              title={t('tools.scan.retry')}
              onPress={() => retry()}
            />
            <PrimaryButton
              {...(state.isEmpty ? { tone: 'white' } : { variant: 'secondary' })}
              leadingIcon="camera"
              title={t('tools.scan.again')}
              onPress={clear}
            />
          </View>
        </>
      )}
    </Hill>
  );
}

const MOST_PHOTOS = 3;

/** Earlier photos as a pile. If there are none, a drawing of what can be photographed. */
function Pile({ photos, thing }: { photos: readonly string[]; thing: ThingName }) {
  if (!photos.length) return <Drawing of={thing} />;
  return (
    <View style={styles.pile} aria-hidden>
      {photos
        .slice(0, MOST_PHOTOS)
        .toReversed()
        .map((uri, at, all) => {
          const depth = all.length - 1 - at;
          return (
            <Image
              key={uri}
              source={{ uri }}
              style={[styles.paper, { left: depth * 46, transform: [{ rotate: `${depth * 5 - 2}deg` }] }]}
            />
          );
        })}
    </View>
  );
}

const styles = StyleSheet.create({
  pile: { height: 112 },
  paper: {
    position: 'absolute',
    top: 4,
    width: 80,
    height: 100,
    borderWidth: 5,
    borderRadius: 3,
    borderColor: '#FFFFFF',
    backgroundColor: '#E9E8F2',
  },
  emptyButtons: { flexDirection: 'row-reverse', justifyContent: 'flex-end' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
  photo: {
    width: '100%',
    aspectRatio: 1.4,
    borderRadius: radius.lg,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
