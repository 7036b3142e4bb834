import { Fragment, type ReactNode, useMemo, useState } from 'react';
import { alike } from '#/core/lists';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Panel } from '#/ui/surfaces/Panel';
import { Alike } from './Alike';
import { FilterLine } from './FilterLine';

/** After years there are hundreds: at first only the newest are drawn. */
const FIRST = 12;
const SEARCHED_FROM = 20;

/** What is finished, the newest first. What has the same name is one row. */
export function DoneList<T extends { title: string; createdAt?: string | null }>({
  items,
  lookOf,
  row,
}: {
  items: readonly T[];
  lookOf: (item: T) => { icon: string; color?: string };
  row: (item: T) => ReactNode;
}) {
  const [search, setSearch] = useState('');
  const [isWhole, setWhole] = useState(false);
  const groups = useMemo(() => alike(items, ({ title }) => fold(title)), [items]);
  const found = search ? groups.filter(([first]) => fold(first!.title).includes(fold(search))) : groups;
  const shown = isWhole || search ? found : found.slice(0, FIRST);
  if (!items.length) return null;
  return (
    <>
      {groups.length >= SEARCHED_FROM ? (
        <FilterLine search={search} onSearch={setSearch} placeholder={t('plans.search')} />
      ) : null}
      {shown.length > 0 ? (
        <Panel lying>
          {shown.map((group) => {
            const [last] = group;
            const { title, createdAt } = last!;
            if (group.length === 1) return <Fragment key={title}>{row(last!)}</Fragment>;
            return (
              <Alike
                key={title}
                {...lookOf(last!)}
                title={title}
                count={group.length}
                last={formatDate(createdAt)}
                done
              >
                {group.map((item, at) => (
                  <Fragment key={at}>{row(item)}</Fragment>
                ))}
              </Alike>
            );
          })}
        </Panel>
      ) : null}
      {shown.length < found.length ? (
        <PrimaryButton
          variant="ghost"
          title={t('plans.seeAll', { count: found.length })}
          onPress={() => setWhole(true)}
        />
      ) : null}
    </>
  );
}
