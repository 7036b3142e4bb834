import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { watchSight } from '#/platform/inSight';
import { ensurePlacePicture, type NamedPlace, usePlacePicture } from '#/services/travel/pictures';
import { Photo } from '#/ui/people/Photo';

const NOWHERE: NamedPlace = { name: '' };

/** The photo of a place, looked for as soon as it is in sight. */
export function useSeenPicture(place: NamedPlace | null) {
  const ref = useRef<View>(null);
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    const stop = watchSight(ref.current, (isInSight) => isInSight && setSeen(true));
    // A phone draws only what is unfolded, so that counts as seen.
    if (!stop) setSeen(true);
    return stop ?? undefined;
  }, []);
  const { name, city } = place ?? NOWHERE;
  useEffect(() => {
    if (isSeen && name) void ensurePlacePicture({ name, city });
  }, [isSeen, name, city]);
  return { ref, uri: usePlacePicture(place ?? NOWHERE) };
}

/** A place as a picture: its photo, and until there is one the sky of the hour one will be there. */
export function PlacePhoto({
  place,
  ...look
}: {
  /** Null for what the user has named: nobody else is asked about that. */
  place: NamedPlace | null;
  hour: number;
  width: number;
  height: number;
  round?: number;
}) {
  const { ref, uri } = useSeenPicture(place);
  return (
    <View ref={ref}>
      <Photo uri={uri} {...look} />
    </View>
  );
}
