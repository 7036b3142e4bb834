import { useState } from 'react';
import { t } from '#/i18n/t';
import { PillButton } from '#/ui/buttons/PillButton';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import type { Suggested } from './suggestions';

/** A suggested habit with the reason for it. A tap shows the whole reason. */
export function SuggestionRow({
  suggested: { habit, why },
  isAdded,
  onAdd,
}: {
  suggested: Suggested;
  isAdded: boolean;
  onAdd: () => void;
}) {
  const [isOpen, setOpen] = useState(false);
  const { successInk } = useColors();
  const { name } = habit;
  return (
    <Thing
      icon={`${habit.icon}-outline`}
      title={name}
      done={isAdded}
      label={[name, why].filter(Boolean).join('. ')}
      expanded={why ? isOpen : undefined}
      onPress={why ? () => setOpen(!isOpen) : undefined}
      note={
        why ? (
          <Words as="bodySmall" tone="secondary" lines={isOpen ? undefined : 2}>
            {why}
          </Words>
        ) : null
      }
      trailing={
        isAdded ? (
          <Icon name="checkmark" size={22} color={successInk} />
        ) : (
          <PillButton
            icon="add"
            title={t('common.add')}
            label={t('habits.discover.add', { name })}
            onPress={onAdd}
          />
        )
      }
    />
  );
}
