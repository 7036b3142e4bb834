import { useRef, useState } from 'react';
import { View } from 'react-native';
import { recordId } from '#/core/ids';
import { createQueue } from '#/core/queue';
import { recordsOf } from '#/core/read';
import { cut } from '#/core/text';
import { t } from '#/i18n/t';
import { planMerge } from '#/rules/community/together';
import { Bar } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { useDraft } from '#/ui/forms/useDraft';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Composer } from '#/ui/talk/Composer';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useTicks } from '../useTicks';
import type { ItemLook } from './useItem';

const MOST = 80;

const eachShort = (text: string): string =>
  text
    .split('\n')
    .map((line) => cut(line, MOST))
    .join('\n');

type Step = { id: string; label: string };

/** A list that all members can tick. */
export function Plan({ look }: { look: ItemLook }) {
  const { item, entries, nameOf } = look;
  const { sections, total, done, pct } = planMerge(item, entries);
  const { isDone, tick } = useTicks();
  const { draft, change, clear } = useDraft({ text: '' }, `steps:${item.id}`);
  const typed = useRef('');
  typed.current = draft.text;
  /** How many lines of the field are steps that couldn't be sent. They come first, in their order. */
  const returned = useRef(0);
  const inTurn = useRef(createQueue()).current;
  const latest = useRef(look);
  latest.current = look;
  /** Steps that the server doesn't have yet. */
  const [waiting, setWaiting] = useState<readonly Step[]>([]);
  /** Adds a step to the first section, which is created if there is none. */
  const send = (step: Step): Promise<boolean> => {
    const { payload, title } = latest.current.item;
    const [first = { id: 's1', heading: title, items: [] }, ...others] = recordsOf(payload.sections);
    const items = [...recordsOf(first.items), step];
    return latest.current.change({ payload: { ...payload, sections: [{ ...first, items }, ...others] } });
  };
  const putBack = ({ label }: Step) => {
    const lines = typed.current ? typed.current.split('\n') : [];
    const at = returned.current++;
    typed.current = [...lines.slice(0, at), label, ...lines.slice(at)].join('\n');
    change({ text: typed.current });
  };
  /** Each line is a step. The field is free for the next one at once; one that couldn't be sent comes back into it. */
  const add = () => {
    const labels = draft.text.split('\n').map((line) => line.trim());
    const steps = labels.filter(Boolean).map((label): Step => ({ id: recordId('ci'), label }));
    clear();
    returned.current = 0;
    setWaiting((now) => [...now, ...steps]);
    for (const step of steps)
      void inTurn(async () => {
        if (!(await send(step))) putBack(step);
        setWaiting((now) => now.filter((one) => one !== step));
      });
  };
  const known = new Set(sections.flatMap(({ items }) => items.map(({ id }) => id)));
  const unsent = waiting.filter(({ id }) => !known.has(id));
  return (
    <>
      <Hill>
        {total ? (
          <>
            <BigNumber unit={t('community.plan.of', { total })}>{done}</BigNumber>
            <Bar share={pct / 100} height={10} label={t('community.percent', { pct })} />
          </>
        ) : (
          <Words as="displayMedium">{t('community.plan.empty')}</Words>
        )}
      </Hill>
      {sections.map(({ heading, items }, index) => (
        <View key={`${heading}${index}`} style={{ gap: 12 }}>
          {heading && heading !== item.title ? <Heading>{heading}</Heading> : null}
          {items.length > 0 && (
            <Panel>
              {items.map((line) => {
                const isTicked = isDone(line.id, line.done);
                const toggle = () =>
                  void tick(line.id, !isTicked, () =>
                    look.send('check', { itemId: line.id, done: !isTicked }),
                  );
                return (
                  <Thing
                    key={line.id}
                    leading={<Tick square done={isTicked} label={line.label} onPress={toggle} />}
                    title={line.label}
                    done={isTicked}
                    trailing={
                      isTicked && line.done ? (
                        <Words as="bodySmall" tone="secondary">
                          {nameOf(line.by)}
                        </Words>
                      ) : null
                    }
                    onPress={toggle}
                  />
                );
              })}
            </Panel>
          )}
        </View>
      ))}
      {unsent.length > 0 && (
        <Panel plain>
          {unsent.map(({ id, label }) => (
            <Thing key={id} icon="time-outline" title={label} />
          ))}
        </Panel>
      )}
      <Composer
        text={draft.text}
        onText={(next) => change({ text: eachShort(next) })}
        onSend={add}
        placeholder={t('community.plan.addItemPh')}
      />
    </>
  );
}
