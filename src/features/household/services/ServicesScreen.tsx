import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import type { HomeService } from '#/data/household/services';
import { serviceByKey } from '#/data/household/services';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { findServices } from '#/rules/household/findService';
import type { ServicePro } from '#/rules/household/record';
import { choiceOf, type ServiceAnswer, shareTextOf } from '#/rules/household/serviceWords';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiDiagnoseServiceNeed } from '#/services/ai/prompts/homeServices';
import { callNumber, openOnMap } from '#/services/open';
import { showToast } from '#/services/toast';
import { noteCall, noteDiagnosis, removePro } from '#/state/actions/household';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { dropDraft } from '#/ui/forms/useDraft';
import { useLine } from '#/ui/forms/useLine';
import { useBackHandler } from '#/ui/screen/backHandler';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Composer } from '#/ui/talk/Composer';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';
import { Catalogue, ServiceRow } from './Catalogue';
import { Fridge, ON_DOOR, PAPER, Paper } from './Fridge';
import { ProSheet } from './ProSheet';
import { RequestSheet, useOwnRequest } from './RequestSheet';

/** The professionals in the order of their last call, the latest first. */
const lastUsed = (pros: readonly ServicePro[]): ServicePro[] =>
  [...pros].sort((a, b) => (b.lastUsedISO ?? b.createdAt).localeCompare(a.lastUsedISO ?? a.createdAt));

function call(app: AppState, pro: ServicePro): void {
  void callNumber(pro.phone).then((isOpened) => isOpened && noteCall(app, pro.id));
}

const remove = (app: AppState, id: string) => withUndo(app, t('services.removed'), () => removePro(app, id));

/** The large note: the professional for the selected trade, or how to find one. */
function FrontNote({
  answer: { service, problem },
  pro,
  onWrite,
  onSave,
}: {
  answer: ServiceAnswer;
  pro?: ServicePro;
  onWrite: () => void;
  onSave: () => void;
}) {
  const app = useAppNow();
  const job = service ? pickText(service.label) : t('services.pro');
  return (
    <>
      <View style={styles.who}>
        <View style={styles.grow}>
          <Words as="h1" lines={2} color={PAPER.ink}>
            {pro?.name ?? job}
          </Words>
          {pro && <Words color={PAPER.quiet}>{`${t('services.pro')}, ${job}`}</Words>}
        </View>
        {pro && (
          <ScalePressable
            accessibilityLabel={`${t('common.edit')}: ${pro.name}`}
            hitSlop={12}
            dim={0.6}
            onPress={onSave}
          >
            <Icon name="create-outline" size={20} color={PAPER.red} />
          </ScalePressable>
        )}
      </View>
      <View style={styles.buttons}>
        {pro?.phone ? (
          <PrimaryButton
            size="sm"
            leadingIcon="call"
            title={t('services.call')}
            onPress={() => call(app, pro)}
          />
        ) : (
          <PrimaryButton
            size="sm"
            leadingIcon="map-outline"
            title={t('services.map')}
            onPress={() => openOnMap({ name: service ? pickText(service.query) : problem })}
          />
        )}
        <PrimaryButton
          size="sm"
          variant="secondary"
          tint={PAPER.red}
          leadingIcon="chatbubble-outline"
          title={t(pro ? 'services.write' : 'services.writeAny')}
          onPress={onWrite}
        />
      </View>
      {!pro && service && (
        <ScalePressable hitSlop={8} dim={0.6} onPress={onSave}>
          <Words as="bodySmall" color={PAPER.red} style={styles.have}>
            {t('services.have')}
          </Words>
        </ScalePressable>
      )}
    </>
  );
}

function Line({ icon, warns, children }: { icon?: string; warns?: boolean; children: string }) {
  const { warningInk } = useColors();
  const { ink, accent } = useAccentColours();
  return (
    <View style={styles.line}>
      <View style={styles.sign}>
        {icon ? (
          <Icon name={icon} size={20} color={warns ? warningInk : ink} />
        ) : (
          <View style={[styles.dot, { backgroundColor: accent }]} />
        )}
      </View>
      <Words tone={warns ? 'warning' : undefined} style={styles.grow}>
        {children}
      </Words>
    </View>
  );
}

/** What to do until help arrives, and what to ask the professional. */
function Advice({ answer }: { answer: ServiceAnswer }) {
  const { service, whatToCheck, whatToAsk, diy, disclaimer } = answer;
  return (
    <>
      {(service?.safety || whatToCheck.length > 0 || diy) && (
        <>
          <Heading>{t('services.result.whatToCheck')}</Heading>
          {service?.safety && (
            <Line icon="warning" warns>
              {pickText(service.safety)}
            </Line>
          )}
          {whatToCheck.map((step) => (
            <Line key={step}>{step}</Line>
          ))}
          {diy && <Line icon="build-outline">{t('services.result.diy')}</Line>}
        </>
      )}
      {whatToAsk.length > 0 && (
        <>
          <Heading>{t('services.result.whatToAsk')}</Heading>
          {whatToAsk.map((question) => (
            <Line key={question}>{question}</Line>
          ))}
        </>
      )}
      {disclaimer !== '' && (
        <InColumn>
          <Words as="caption" tone="secondary">
            {disclaimer}
          </Words>
        </InColumn>
      )}
    </>
  );
}

/**
 * Entries of the built-in catalogue that match the text. They work without a connection. Dangerous problems come first.
 */
function Matches({ text, onChoose }: { text: string; onChoose: (service: HomeService) => void }) {
  const found = findServices(text);
  if (!found.length) {
    return text.trim().length > 3 ? (
      <InColumn>
        <Words tone="secondary">{t('services.noMatch')}</Words>
      </InColumn>
    ) : null;
  }
  return (
    <>
      {found[0]?.safety && (
        <Line icon="warning" warns>
          {pickText(found[0].safety)}
        </Line>
      )}
      <Heading>{t('services.matches')}</Heading>
      <Panel>
        {found.map((service) => (
          <ServiceRow key={service.key} service={service} onPress={() => onChoose(service)} />
        ))}
      </Panel>
    </>
  );
}

/** The draft of the question. Once it is answered, nobody wants to read it again next time. */
const LINE = 'services';

/** Finds the right person when something at home is broken. */
export function ServicesScreen({ embedded = false }: { embedded?: boolean }) {
  const app = useAppNow();
  const { pros } = useApp();
  const { danger } = useColors();
  const { ask, busy, stop } = useNewest();
  const [text, setText] = useLine(LINE);
  const [answer, setAnswer] = useState<ServiceAnswer | null>(null);
  const [saving, setSaving] = useState<Partial<ServicePro> | null>(null);
  const [writing, setWriting] = useState<ServiceAnswer | null>(null);
  const own = useOwnRequest();
  const left = own.isRestored ? own.draft.of : null;
  // Whoever was interrupted while writing to somebody finds the page from which they did.
  useEffect(() => setAnswer((shown) => shown ?? left), [left]);
  const again = () => setAnswer(null);
  useBackHandler(answer ? again : undefined);

  async function diagnose() {
    const problem = text.trim();
    if (!problem) {
      showToast({ tone: 'error', title: t('services.errors.emptyT'), message: t('services.errors.emptyB') });
      return;
    }
    const [known] = findServices(problem);
    if (known && !hasAI()) return choose(known);
    const told = await ask(() => aiDiagnoseServiceNeed({ problem }));
    if (!told) return;
    if (!told.answer) {
      showToast({
        tone: 'error',
        title: t('services.errors.failT'),
        message: failureText(told.problem, t('services.errors.failB')),
      });
      return;
    }
    const { categoryKey, ...need } = told.answer;
    dropDraft(LINE);
    const found: ServiceAnswer = { ...need, problem, service: serviceByKey(categoryKey) };
    setAnswer(found);
    noteDiagnosis(app, found);
  }
  const choose = (service: HomeService) => {
    stop();
    dropDraft(LINE);
    setAnswer(choiceOf(service, text.trim()));
  };

  const inOrder = lastUsed(pros);
  /** Professionals for whom there is no space on the fridge. */
  const others = embedded ? inOrder : inOrder.slice(ON_DOOR);
  const fitting = answer?.service && pros.find(({ serviceKey }) => serviceKey === answer.service!.key);
  const isUrgent = answer?.urgency === 'now';
  const subtitle = pros.length ? t('services.saved', { count: pros.length }) : t('services.subtitle');
  const callOrEdit = (pro: ServicePro) => (pro.phone ? call(app, pro) : setSaving(pro));
  const icon = answer?.service?.icon ?? 'construct';
  const front = answer && (
    <FrontNote
      answer={answer}
      pro={fitting || undefined}
      onWrite={() => setWriting(answer)}
      onSave={() => setSaving(fitting || { serviceKey: answer.service?.key })}
    />
  );
  return (
    <Screen
      embedded={embedded}
      title={t('services.title')}
      subtitle={answer?.problem || subtitle}
      accent={isUrgent ? danger : undefined}
      onBack={answer ? again : undefined}
    >
      {embedded ? (
        front && (
          <View style={styles.paper}>
            <Paper icon={icon}>{front}</Paper>
          </View>
        )
      ) : (
        <Fridge
          pros={inOrder}
          onCall={callOrEdit}
          onEdit={setSaving}
          onAdd={() => setSaving({})}
          front={front && { icon, isTall: !fitting, content: front }}
        />
      )}
      <Hill embedded={embedded}>
        {answer ? (
          <>
            <Words as="displayMedium" role="heading" aria-level={2}>
              {answer.urgency
                ? t(`services.result.urgency.${answer.urgency}`)
                : pickText(answer.service?.label ?? {})}
            </Words>
            <Words>{[answer.summary, answer.costNote].filter(Boolean).join(' ')}</Words>
          </>
        ) : (
          <>
            <Words as="h2" role="heading" aria-level={2}>
              {t('services.ask')}
            </Words>
            <Composer
              text={text}
              onText={setText}
              onSend={diagnose}
              placeholder={t('services.placeholder')}
              busy={busy}
              sendLater={!hasAI()}
            />
            {busy && <Words aria-live="polite">{t('services.thinking')}</Words>}
          </>
        )}
      </Hill>
      {answer ? (
        <>
          <Advice answer={answer} />
          <Remark
            icon="share-outline"
            onPress={() => void shareText(shareTextOf(answer)).catch(instead(null))}
          >
            {t('services.result.share')}
          </Remark>
          <Remark icon="arrow-undo-outline" onPress={again}>
            {t('services.again')}
          </Remark>
        </>
      ) : (
        <>
          <Matches text={text} onChoose={choose} />
          {others.length > 0 && (
            <Panel>
              {others.map((pro) => {
                const service = serviceByKey(pro.serviceKey);
                const job = service ? pickText(service.label) : t('services.pro');
                return (
                  <Thing
                    key={pro.id}
                    icon={service?.icon ?? 'person'}
                    title={pro.name}
                    note={job}
                    label={t('services.callWho', { name: pro.name, job })}
                    trailing={pro.phone ? <Icon name="call" size={18} /> : undefined}
                    onPress={() => callOrEdit(pro)}
                    onLongPress={() => setSaving(pro)}
                  />
                );
              })}
            </Panel>
          )}
          <Catalogue onChoose={choose} />
        </>
      )}
      <ProSheet of={saving} onClose={() => setSaving(null)} onRemove={(id) => remove(app, id)} />
      <RequestSheet of={writing} own={own} onClose={() => setWriting(null)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  paper: { marginTop: spacing.lg },
  who: { flexDirection: 'row', gap: spacing.sm },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  have: { textDecorationLine: 'underline', paddingVertical: 4 },
  line: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  sign: { width: 24, height: 22, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4 },
  grow: { flex: 1 },
});
