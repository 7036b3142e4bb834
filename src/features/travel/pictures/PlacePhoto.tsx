import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { watchSight } from '#/platform/inSight';
import { ensurePlacePicture, type NamedPlace, usePlacePicture } from '#/services/travel/pictures';
import { Photo } from '#/ui/people/Photo';

const NOWHERE: NamedPlace = { name: '' };

/** The photo of a place. It is only loaded when the component is visible. */
export function useSeenPicture(place: NamedPlace | null) {
  const ref = useRef<View>(null);
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    const stop = watchSight(ref.current, (isInSight) => isInSight && setSeen(true));
    // On a phone, visibility can't be observed, but only expanded parts are drawn. So it counts as visible.
    if (!stop) setSeen(true);
    return stop ?? undefined;
  }, []);
  const { name, city } = place ?? NOWHERE;
  useEffect(() => {
    if (isSeen && name) void ensurePlacePicture({ name, city });
  }, [isSeen, name, city]);
  return { ref, uri: usePlacePicture(place ?? NOWHERE) };
}

/** The photo of a place. Until it is loaded, and if there is none, the sky at the planned hour. */
export function PlacePhoto({
  place,
  ...look
}: {
  /** Null for places that the user has named themselves, because these names aren't sent to any service. */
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
