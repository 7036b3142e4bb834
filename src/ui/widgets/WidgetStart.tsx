import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';

/** What a widget says while there is nothing to show. A tap opens the place to begin. */
export const WidgetStart = ({ children, onPress }: { children: string; onPress: () => void }) => (
  <ScalePressable onPress={onPress} accessibilityLabel={children}>
    <Words as="bodySmall" tone="secondary" lines={2}>
      {children}
    </Words>
  </ScalePressable>
);
