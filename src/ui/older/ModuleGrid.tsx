import { t } from '#/i18n/t';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';

export type ModuleItem = {
  key?: string;
  route?: string;
  title: string;
  desc?: string;
  icon: string;
  from: string;
  to: string;
};

/** The areas of a section in one panel, each with its icon in its own colour. */
export function ModuleGrid({
  items = [],
  onPressItem,
}: {
  items?: readonly ModuleItem[];
  onPressItem?: (item: ModuleItem) => void;
}) {
  return (
    <Panel plain>
      {items.map((item) => (
        <Thing
          key={item.key ?? item.route}
          icon={item.icon}
          color={item.from}
          title={item.title}
          note={item.desc}
          label={t('lists.opens', { title: item.title })}
          onPress={() => onPressItem?.(item)}
        />
      ))}
    </Panel>
  );
}
