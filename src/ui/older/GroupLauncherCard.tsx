import { useState } from 'react';
import { listOr } from '#/core/read';
import { spacing } from '#/theme/tokens';
import { CollapsibleCard } from '#/ui/surfaces/CollapsibleCard';
import { Thing } from '#/ui/surfaces/Thing';

export type Shortcut = {
  key?: string;
  route?: string;
  label: string;
  sub?: string;
  icon?: string;
  color?: string;
};

/** A group of shortcuts that can be expanded. */
export function GroupLauncherCard({
  icon = 'apps-outline',
  accent,
  title,
  subtitle,
  items,
  onOpen,
}: {
  icon?: string;
  accent?: string;
  title: string;
  subtitle?: string;
  items?: readonly Shortcut[];
  onOpen?: (route: string) => void;
}) {
  const [isOpen, setOpen] = useState(false);
  return (
    <CollapsibleCard
      icon={icon}
      accent={accent}
      title={title}
      subtitle={isOpen ? undefined : subtitle}
      open={isOpen}
      onToggle={setOpen}
      bodyStyle={{ gap: 0, paddingHorizontal: 0, paddingBottom: spacing.sm }}
    >
      {listOr<Shortcut>(items).map(
        ({ key, route, label, sub, icon: sign = 'ellipse-outline', color }, at) => (
          <Thing
            key={key ?? at}
            icon={sign}
            color={color ?? accent}
            title={label}
            note={sub}
            label={label}
            onPress={route && onOpen ? () => onOpen(route) : undefined}
          />
        ),
      )}
    </CollapsibleCard>
  );
}
