import { Linking, ScrollView, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { facts } from '#/core/text';
import type { FreeDayTheme } from '#/data/freeday/themes';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtDistance } from '#/i18n/units';
import type { BookResult, PodcastResult } from '#/rules/freeday/media';
import type { FreeDayPlan } from '#/rules/freeday/plan';
import { bookLinksFor, listenLinksFor, placeCtaFor } from '#/rules/freeday/theme';
import { chooseOption } from '#/services/optionSheet';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Photo } from '#/ui/people/Photo';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import type { NearPlace } from './useFreeDayPlan';

const open = (url: string | null | undefined) => url && void Linking.openURL(url).catch(noteFailure);

const CARD = 236;

/** Places near the plan, in a row that scrolls sideways. Without a photo they show the sky at the planned hour. */
export function Near({
  places,
  theme,
  hour,
}: {
  places: readonly NearPlace[];
  theme: FreeDayTheme;
  hour: number;
}) {
  if (!places.length) return null;
  return (
    <View style={styles.group}>
      <Heading>{t('freeDay.plan.near')}</Heading>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
        style={styles.scroll}
      >
        {places.map((place, at) => (
          <Place key={place.id ?? place.name} place={place} theme={theme} hour={hour + 2 * at} />
        ))}
      </ScrollView>
    </View>
  );
}

function Place({ place, theme, hour }: { place: NearPlace; theme: FreeDayTheme; hour: number }) {
  const { profile } = useApp();
  const { accent } = useAccentColours();
  const { name, rating, distanceKm, priceLevel, openNow, website, phone, mapsUri } = place;
  const price = priceLevel ? '$'.repeat(Math.min(4, priceLevel)) : '';
  return (
    <View style={styles.place}>
      <Photo hour={Math.min(21, hour)} width={CARD} height={150} round={18} />
      <Words as="h4" lines={1}>
        {name}
      </Words>
      <View style={styles.facts}>
        <Words as="bodySmall" tone="secondary">
          {facts(distanceKm !== null && fmtDistance(distanceKm, profile?.units), price)}
        </Words>
        {rating ? (
          <View style={styles.rating}>
            <Icon name="star" size={13} color={accent} />
            <Words as="bodySmall" tone="secondary">
              {figure(rating, 1)}
            </Words>
          </View>
        ) : null}
        {openNow ? (
          <Words as="bodySmall" tone="success">
            {t('freeDay.near.open')}
          </Words>
        ) : null}
      </View>
      <View style={styles.links}>
        <Link
          icon="globe-outline"
          label={t(`freeDay.near.${placeCtaFor(theme).kind}`)}
          name={name}
          url={website}
        />
        <Link
          icon="call-outline"
          label={t('freeDay.near.call')}
          name={name}
          url={phone && `tel:${phone.replace(/\s/g, '')}`}
        />
        <Link icon="map-outline" label={t('freeDay.near.map')} name={name} url={mapsUri} />
      </View>
    </View>
  );
}

function Link({
  icon,
  label,
  name,
  url,
}: {
  icon: string;
  label: string;
  name: string | null;
  url: string | null;
}) {
  const { ink } = useAccentColours();
  if (!url) return null;
  return (
    <ScalePressable
      role="link"
      accessibilityLabel={facts(label, name)}
      dim={0.6}
      onPress={() => open(url)}
      style={styles.link}
    >
      <Icon name={icon} size={20} color={ink} />
    </ScalePressable>
  );
}

const same = (one: string | null | undefined, other: string) =>
  one?.trim().toLowerCase() === other.trim().toLowerCase();

/** A book and a podcast that suit the plan. Only existing ones are shown. */
export function Media({
  plan: { book, listen },
  books,
  podcasts,
}: {
  plan: FreeDayPlan;
  books: readonly BookResult[];
  podcasts: readonly PodcastResult[];
}) {
  if (!book && !listen) return null;
  const knownBook = book && books.find(({ title }) => same(title, book.title));
  const knownShow = listen && podcasts.find(({ title }) => same(title, listen.title));
  const bookLinks = book && bookLinksFor(book);
  const listenLinks = listen && listenLinksFor(listen);
  return (
    <View style={styles.group}>
      <Heading>{t('freeDay.plan.media')}</Heading>
      {book ? (
        <PickRow
          icon="book"
          title={book.title}
          by={[book.author, knownBook?.year].filter(Boolean).join(', ')}
          why={pick(book.whyEs, book.whyEn)}
          links={[
            { label: t('freeDay.media.page'), url: knownBook?.url },
            { label: 'Audible', url: bookLinks?.audible },
            { label: t('freeDay.media.buy'), url: bookLinks?.amazon },
            { label: t('freeDay.media.ebook'), url: bookLinks?.books },
          ]}
        />
      ) : null}
      {listen ? (
        <PickRow
          icon={listen.kind === 'podcast' ? 'mic' : 'musical-notes'}
          title={listen.title}
          by={[t(`freeDay.media.${listen.kind}`), listen.by, knownShow?.year].filter(Boolean).join(', ')}
          why={pick(listen.whyEs, listen.whyEn)}
          links={[
            { label: t('freeDay.media.page'), url: knownShow?.url },
            { label: 'Spotify', url: listenLinks?.spotify },
            { label: 'YouTube', url: listenLinks?.youtube },
          ]}
        />
      ) : null}
    </View>
  );
}

function PickRow({
  icon,
  title,
  by,
  why,
  links,
}: {
  icon: string;
  title: string;
  by: string;
  why: string;
  links: readonly { label: string; url?: string | null }[];
}) {
  const { accent, ink } = useAccentColours();
  const where = async () => {
    const options = links.flatMap(({ label, url }) =>
      url ? [{ label, icon: 'open-outline', value: url }] : [],
    );
    open(await chooseOption({ title, options }));
  };
  return (
    <View style={styles.pick}>
      <Icon name={icon} size={22} color={accent} style={styles.sign} />
      <View style={styles.words}>
        <Words as="h4">{title}</Words>
        <Words as="bodySmall" tone="secondary">
          {by}
        </Words>
        <Words style={styles.why}>{why}</Words>
      </View>
      <ScalePressable
        accessibilityLabel={facts(t('freeDay.media.open'), title)}
        dim={0.6}
        hitSlop={12}
        onPress={() => void where()}
      >
        <Words as="h4" color={ink}>
          {t('freeDay.media.open')}
        </Words>
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md, marginTop: spacing.lg, paddingHorizontal: spacing.screenPad },
  scroll: { flexGrow: 0, marginHorizontal: -spacing.screenPad },
  row: { gap: 14, paddingHorizontal: spacing.xl },
  place: { width: CARD, gap: 3 },
  facts: { flexDirection: 'row', gap: spacing.md },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  links: { flexDirection: 'row' },
  link: { width: 44, height: 44, justifyContent: 'center' },
  pick: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  sign: { width: 24, marginTop: 2 },
  words: { flex: 1 },
  why: { marginTop: 4 },
});
