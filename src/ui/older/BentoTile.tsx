import type { ViewStyle } from 'react-native';
import { Card, type CardProps } from '#/ui/surfaces/Card';

export type Footprint = '1x1' | '2x1' | '1x2' | '2x2';
export type BentoTone = 'default' | 'elevated' | 'glass' | 'outlined' | 'vivid' | 'gradient';

/** The size of a tile in a grid of two columns. */
export function sizeFor(width: string, height?: number): ViewStyle {
  const isWide = width === '2x1' || width === '2x2';
  const place: ViewStyle = { flexBasis: isWide ? '100%' : '48%', flexGrow: 0, flexShrink: 0 };
  if (width === '2x1') return { ...place, minHeight: height ?? 140 };
  if (width === '1x2' || width === '2x2') return { ...place, minHeight: height ?? 280 };
  return height === undefined ? { ...place, aspectRatio: 1 } : { ...place, height };
}

/** A `Card` that is one or two columns wide. */
export function BentoTile({
  width = '1x1',
  height,
  tone = 'default',
  accent,
  style,
  ...card
}: Omit<CardProps, 'tone' | 'tint'> & {
  width?: Footprint;
  height?: number;
  tone?: BentoTone;
  accent?: string;
}) {
  const isFull = tone === 'vivid' || tone === 'gradient';
  return (
    <Card
      {...card}
      tone={isFull ? 'hero' : tone}
      gradient={card.gradient ?? (accent ? [accent] : undefined)}
      style={[sizeFor(width, height), style]}
    />
  );
}
