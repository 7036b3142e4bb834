import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import { isRecord, readText } from '#/core/read';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { saidHour } from '#/rules/agenda/filed';
import type { AgendaEvent } from '#/rules/agenda/record';
import { aiDayBriefing } from '#/services/ai/prompts/day';
import { createStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useMayAskUnasked } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';

const kept = createStored<{ of: string; text: string } | null>({
  key: '@velmora:agenda_briefing',
  initial: null,
  read: (stored) => {
    const [of, text] = isRecord(stored) ? [readText(stored.of), readText(stored.text)] : [];
    return of && text ? { of, text } : null;
  },
});

const MOST = 12;

/** The AI's summary of today in two sentences. If it doesn't answer, nothing is shown. */
export function Briefing({ day, events }: { day: DayKey; events: readonly AgendaEvent[] }) {
  const { ink } = useAccentColours();
  const mayAsk = useMayAskUnasked();
  const { busy, ask } = useNewest();
  const [text, setText] = useState('');
  const items = events
    .slice(0, MOST)
    .map((event) => ({ title: event.title, time: saidHour(event), category: event.category }));
  const of = `${day}|${getLang()}|${djb2(JSON.stringify(items))}`;
  const isAsked = mayAsk && items.length > 0 && day === dayKey();

  const write = async () => {
    const told = await ask(() => aiDayBriefing(items));
    const said = told?.answer?.trim();
    if (!said) return;
    setText(said);
    await kept.set({ of, text: said });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: `of` contains the day, the language and the events
  useEffect(() => {
    if (!isAsked) return setText('');
    let isHere = true;
    void kept.get().then((known) => {
      if (!isHere) return;
      setText(known?.of === of ? known.text : '');
      if (known?.of !== of) void write();
    });
    return () => {
      isHere = false;
    };
  }, [of, isAsked]);

  if (!isAsked || (!text && !busy)) return null;
  return (
    <View style={styles.briefing} aria-live="polite">
      <Icon name="sparkles" size={22} color={ink} />
      <Words as="bodyLarge" tone={busy ? 'secondary' : undefined} style={styles.words}>
        {busy ? t('agenda.briefing.loading') : text}
      </Words>
      {busy ? null : (
        <ScalePressable
          accessibilityLabel={t('agenda.briefing.regen')}
          haptic={8}
          dim={0.6}
          hitSlop={12}
          onPress={() => void write()}
          style={styles.again}
        >
          <Icon name="refresh" size={18} color={ink} />
        </ScalePressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  briefing: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
  },
  words: { flex: 1 },
  again: { minHeight: 28, justifyContent: 'center' },
});
