import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { expenseReportDoc, letterDoc, type PrintableDoc, simpleReceiptDoc } from '#/rules/records/printed';
import { printDocument } from '#/services/print';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';

/** Prints a template or the user's own text. The text is kept, whether it was printed or not. */
export function DocComposer({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('tools.doc.title')}>
      {visible ? <Page /> : null}
    </PageSheet>
  );
}

function Page() {
  const app = useApp();
  const { draft, change, clear, isTouched } = useDraft({ title: '', body: '', signature: '' }, 'document');
  const { once, busy } = useOnce();
  const print = (doc: PrintableDoc) =>
    once(async () => {
      if (!(await printDocument(doc))) showToast({ message: t('tools.doc.failed'), tone: 'error' });
    });
  const own = (): PrintableDoc => ({
    title: draft.title,
    sections: draft.body.trim() ? [{ body: draft.body }] : [],
    signature: draft.signature,
  });
  const ready = [
    ['stats-chart-outline', t('tools.doc.expense'), () => expenseReportDoc(app)],
    ['receipt-outline', t('tools.doc.receipt'), simpleReceiptDoc],
    ['mail-outline', t('tools.doc.letter'), letterDoc],
  ] as const;
  return (
    <>
      <Heading>{t('tools.doc.ready')}</Heading>
      <Panel plain>
        {ready.map(([icon, title, build]) => (
          <Thing key={icon} icon={icon} title={title} onPress={() => print(build())} />
        ))}
      </Panel>
      <Heading>{t('tools.doc.own')}</Heading>
      <View style={styles.form}>
        <TextField
          label={t('tools.doc.name')}
          value={draft.title}
          onChangeText={(title) => change({ title })}
        />
        <TextField
          multiline
          label={t('tools.doc.body')}
          value={draft.body}
          onChangeText={(body) => change({ body })}
        />
        <TextField
          label={t('tools.doc.signature')}
          value={draft.signature}
          onChangeText={(signature) => change({ signature })}
        />
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="print"
          title={t('tools.doc.print')}
          loading={busy}
          onPress={() => print(own())}
        />
        {isTouched ? (
          <PrimaryButton variant="ghost" fullWidth title={t('tools.doc.empty')} onPress={clear} />
        ) : null}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.md } });
