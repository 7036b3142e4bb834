import { type ReactNode, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { dayKey, dayOf } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { onDay } from '#/i18n/dayName';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { readMoney } from '#/rules/money/amount';
import {
  catDisplayLabel,
  categoriesToChoose,
  findCategory,
  resolveBudgetCategory,
} from '#/rules/money/category';
import {
  beginOf,
  type CaptureDomain,
  type CaptureFields,
  DOMAIN_META,
  FIELD_SPECS,
  type FieldSpec,
  hourIn,
} from '#/rules/notes/capture';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { ChoicePill, PillChoice } from '#/ui/choices/PillChoice';
import { Tick } from '#/ui/choices/Tick';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { FadeInUp } from '#/ui/motion';
import { Foot, Screen } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { PhotoHill } from './PhotoHill';
import type { Capture, Finding } from './useCapture';

const MODULE_OF = {
  shopping: 'shopping',
  pantry: 'meals',
  events: 'agenda',
  expenses: 'economy',
  tasks: 'school',
  assignments: 'school',
  meds: 'sleep',
  goals: 'wellness',
  notes: 'selfCare',
} as const satisfies Record<CaptureDomain, string>;

const useModule = (domain: CaptureDomain) => useColors().modules[MODULE_OF[domain]];

const iconOf = (domain: CaptureDomain) => DOMAIN_META.find(({ key }) => key === domain)!.icon;

const TICK = 30;
const SIGN = 36;

function Sign({ domain }: { domain: CaptureDomain }) {
  return (
    <View style={[styles.sign, { backgroundColor: useModule(domain).fill }]}>
      <Icon name={iconOf(domain)} size={17} color="#FFFFFF" />
    </View>
  );
}

/** How many findings are added to an area. A tap scrolls to them. */
function Goal({ domain, count, onPress }: { domain: CaptureDomain; count: number; onPress: () => void }) {
  return (
    <ScalePressable
      accessibilityLabel={`${t(`smartCapture.domain.${domain}`)}, ${count}`}
      onPress={onPress}
      style={[styles.goal, { backgroundColor: useModule(domain).fill }]}
    >
      <Icon name={iconOf(domain)} size={18} color="#FFFFFF" />
      <Words as="numeric" color="#FFFFFF" maxFontSizeMultiplier={1.1}>
        {count}
      </Words>
    </ScalePressable>
  );
}

/** A choice of the budget's categories, because the finding only contains the key of one. */
function CategoryChoice({ value, onChange }: { value: string; onChange: (key: string) => void }) {
  const categories = categoriesToChoose(useApp().budget);
  return (
    <View>
      <Words as="caption" tone="secondary" style={styles.label}>
        {t('smartCapture.field.category')}
      </Words>
      <PillChoice
        label={t('smartCapture.field.category')}
        options={categories.map((category) => ({ key: category.key, label: catDisplayLabel(category) }))}
        value={resolveBudgetCategory(categories, value)}
        onChange={onChange}
      />
    </View>
  );
}

function Field({
  spec: { key, kind },
  fields,
  onChange,
}: {
  spec: FieldSpec;
  fields: CaptureFields;
  onChange: (fields: CaptureFields) => void;
}) {
  const label = t(`smartCapture.field.${key}`);
  const value = fields[key] ?? '';
  if (key === 'category')
    return <CategoryChoice value={value} onChange={(category) => onChange({ category })} />;
  if (kind === 'date') {
    return (
      <View>
        <Words as="caption" tone="secondary" style={styles.label}>
          {label}
        </Words>
        <DateTimeField
          mode="date"
          label={label}
          value={value || null}
          onChange={(date) => onChange({ [key]: dayKey(date) })}
        />
      </View>
    );
  }
  if (kind === 'number') {
    return (
      <DecimalField
        label={label}
        value={value ? readMoney(value) : null}
        onChange={(number) => onChange({ [key]: number === null ? '' : String(number) })}
      />
    );
  }
  return (
    <TextField
      label={label}
      value={value}
      multiline={kind === 'textarea'}
      onChangeText={(text) => onChange({ [key]: text })}
    />
  );
}

function Fields({ finding, capture }: { finding: Finding; capture: Capture }) {
  return (
    <FadeInUp distance={6} style={styles.fields}>
      {FIELD_SPECS[finding.domain].map((spec) => (
        <Field
          key={spec.key}
          spec={spec}
          fields={finding.fields}
          onChange={(fields) => capture.edit(finding.id, fields)}
        />
      ))}
      <View style={styles.discard}>
        <PillButton
          icon="trash-outline"
          title={t('smartCapture.review.discard')}
          onPress={() => capture.discard(finding.id)}
        />
      </View>
    </FadeInUp>
  );
}

/** The title and the details of a finding. */
function useWords({ domain, fields, offer }: Finding): { title: string; note: string } {
  const { budget } = useApp();
  const { name, title, note, amount, category, qty, unit, dose, deadline, dueDate } = fields;
  if (domain === 'events') {
    const day = dayOf(beginOf(fields)) ?? null;
    return {
      title: title ?? '',
      note: facts(
        day ? onDay(day) : t('smartCapture.noDay'),
        day && hourIn(note) && formatTime(beginOf(fields)),
      ),
    };
  }
  if (domain === 'expenses') {
    const known = findCategory(categoriesToChoose(budget), category);
    const spentOn = dayOf(fields.date);
    return {
      title: fmtMoney(readMoney(amount), budget.currency),
      note: facts(
        note || (known && catDisplayLabel(known)),
        spentOn && spentOn !== dayKey() && onDay(spentOn),
      ),
    };
  }
  if (offer) {
    // How often and when; the name stands above.
    const [, ...details] = offer.title.split(' · ');
    return { title: name ?? '', note: details.join(' · ') };
  }
  const day = dayOf(deadline || dueDate);
  return {
    title: name || title || note || '',
    note: [qty, unit].filter(Boolean).join(' ') || dose || (day ? onDay(day) : ''),
  };
}

function Row({ finding, capture }: { finding: Finding; capture: Capture }) {
  const [isOpen, setOpen] = useState(finding.hasFailed === true);
  const { ink } = useModule(finding.domain);
  const { dangerInk } = useColors();
  const { title, note } = useWords(finding);
  const { id, isIncluded, hasFailed, offer, caution, asked, answer } = finding;
  return (
    <View>
      <View style={styles.row}>
        <ScalePressable
          accessibilityLabel={t('smartCapture.review.edit', { name: title })}
          aria-expanded={isOpen}
          scaleTo={0.98}
          onPress={() => setOpen(!isOpen)}
          style={styles.open}
        >
          <Sign domain={finding.domain} />
          <View style={styles.words}>
            <Words as="h4" lines={2} tone={isIncluded ? undefined : 'secondary'}>
              {title}
            </Words>
            <Words as="bodySmall" tone="secondary" lines={2}>
              <Words as="bodySmall" color={hasFailed ? dangerInk : ink}>
                {t(`smartCapture.domain.${finding.domain}`)}
              </Words>
              {note ? ` · ${note}` : ''}
            </Words>
            {caution ? <Words as="bodySmall">{caution}</Words> : null}
          </View>
        </ScalePressable>
        {asked && !offer ? null : (
          <Tick
            done={isIncluded}
            size={TICK}
            label={`${title}, ${t(isIncluded ? 'smartCapture.review.included' : 'smartCapture.review.excluded')}`}
            onPress={() => capture.toggle(finding)}
          />
        )}
      </View>
      {asked ? (
        <View style={styles.answers}>
          <PillChoice
            label={asked.question}
            options={asked.answers.map((name, at) => ({ key: at, label: capitalise(name) }))}
            value={answer}
            onChange={(key) => capture.answer(id, key)}
          />
        </View>
      ) : null}
      {isOpen ? <Fields finding={finding} capture={capture} /> : null}
    </View>
  );
}

/** All products in one row with small checkboxes. A tap on the icon expands them for corrections. */
function ShoppingRow({ findings, capture }: { findings: readonly Finding[]; capture: Capture }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <View>
      <View style={styles.shopping}>
        <ScalePressable
          accessibilityLabel={t('smartCapture.review.edit', { name: t('smartCapture.domain.shopping') })}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
          style={styles.shoppingSign}
        >
          <Sign domain="shopping" />
        </ScalePressable>
        <View style={styles.items}>
          {findings.map((finding) => (
            <ChoicePill
              key={finding.id}
              label={finding.fields.name ?? ''}
              icon={finding.isIncluded ? 'checkmark' : undefined}
              chosen={finding.isIncluded}
              onPress={() => capture.toggle(finding)}
            />
          ))}
        </View>
      </View>
      {isOpen
        ? findings.map((finding) => <Fields key={finding.id} finding={finding} capture={capture} />)
        : null}
    </View>
  );
}

/** Everything found in the photo, where it will be added, and the button that adds it. */
export function Findings({ capture, embedded }: { capture: Capture; embedded: boolean }) {
  const { findings, summary, photo, phase, applied } = capture;
  const scroller = useRef<ScrollView>(null);
  const places = useRef<Partial<Record<CaptureDomain, number>>>({});
  const panel = useRef(0);
  const included = findings.filter(({ isIncluded }) => isIncluded);
  const failed = findings.filter(({ hasFailed }) => hasFailed).length;
  const domains = DOMAIN_META.map(({ key }) => key).filter((key) =>
    findings.some(({ domain }) => domain === key),
  );
  const goTo = (domain: CaptureDomain) =>
    scroller.current?.scrollTo({ y: panel.current + (places.current[domain] ?? 0) - 120, animated: true });
  const rows: ReactNode[] = domains.map((domain) => {
    const own = findings.filter((finding) => finding.domain === domain);
    return (
      <View
        key={domain}
        onLayout={({ nativeEvent }) => {
          places.current[domain] = nativeEvent.layout.y;
        }}
      >
        {domain === 'shopping' ? (
          <ShoppingRow findings={own} capture={capture} />
        ) : (
          own.map((finding) => <Row key={finding.id} finding={finding} capture={capture} />)
        )}
      </View>
    );
  });
  const buttons = (
    <>
      <PrimaryButton
        size="lg"
        title={t(phase === 'applying' ? 'smartCapture.applying' : 'smartCapture.review.apply', {
          count: included.length,
        })}
        loading={phase === 'applying'}
        disabled={!included.length}
        onPress={capture.apply}
      />
      <PrimaryButton variant="ghost" title={t('smartCapture.other')} onPress={capture.toCamera} />
    </>
  );
  return (
    <Screen
      ref={scroller}
      embedded={embedded}
      section="herramientas"
      title={t('smartCapture.title')}
      footer={<Foot>{buttons}</Foot>}
    >
      {photo && !embedded ? (
        <PhotoHill base64={photo.base64}>
          {domains.map((domain) => (
            <Goal
              key={domain}
              domain={domain}
              count={included.filter((finding) => finding.domain === domain).length}
              onPress={() => goTo(domain)}
            />
          ))}
        </PhotoHill>
      ) : null}
      {failed ? (
        <Remark icon="alert-circle-outline">
          {[
            applied && t('smartCapture.done.body', { count: applied }),
            t('smartCapture.done.failed', { count: failed }),
          ]
            .filter(Boolean)
            .join(' ')}
        </Remark>
      ) : (
        <Remark name={t('smartCapture.solvedAlone')}>{summary}</Remark>
      )}
      <View
        onLayout={({ nativeEvent }) => {
          panel.current = nativeEvent.layout.y;
        }}
      >
        <Panel>{rows}</Panel>
      </View>
      {embedded ? <Inset style={styles.buttons}>{buttons}</Inset> : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  sign: { width: SIGN, height: SIGN, borderRadius: SIGN / 2, alignItems: 'center', justifyContent: 'center' },
  goal: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 15,
    borderRadius: radius.pill,
    borderWidth: 2.5,
    borderColor: '#FFFFFF',
  },
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.cardPad, gap: spacing.md },
  open: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 58,
    paddingLeft: spacing.cardPad,
    paddingVertical: 9,
  },
  words: { flex: 1 },
  answers: { paddingLeft: spacing.cardPad + SIGN + spacing.md, paddingBottom: spacing.md },
  shopping: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingVertical: 7 },
  shoppingSign: { height: 44, justifyContent: 'center' },
  items: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  fields: { gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.md },
  label: { marginBottom: 6, marginLeft: spacing.cardPad },
  discard: { alignItems: 'flex-start' },
  buttons: { gap: spacing.sm, paddingHorizontal: 0 },
});
