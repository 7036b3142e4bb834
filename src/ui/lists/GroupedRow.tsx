import { type ReactNode, useState } from 'react';
import { t } from '#/i18n/t';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';

/**
 * Shows several entries with the same text as one row, with their number and the last time. A tap shows all of them.
 */
export function GroupedRow({
  icon,
  color,
  title,
  count,
  last,
  done,
  children,
}: {
  icon?: string;
  color?: string;
  title: string;
  count: number;
  last: string;
  done?: boolean;
  children: ReactNode;
}) {
  const [isOpen, setOpen] = useState(false);
  const times = t('moduleHistory.times', { count });
  return (
    <>
      <Thing
        icon={icon}
        color={color}
        title={title}
        note={times}
        done={done}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        trailing={
          <Words as="caption" tone="secondary">
            {last}
          </Words>
        }
      />
      {isOpen ? children : null}
    </>
  );
}
