import { StyleSheet, View } from 'react-native';
import { REGISTRO_TEMPLATES, type RegistroTemplate } from '#/data/records/templates';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { bookOf, templateOf } from '#/rules/records/books';
import type { RegistroBook } from '#/rules/records/record';
import { addRegistro, updateRegistro } from '#/state/actions/books';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { ChoiceOption } from '#/ui/choices/choices';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Words } from '#/ui/text/Words';
import { currencyField } from '../currencies';

type Draft = {
  name: string;
  template: RegistroTemplate['id'];
  currency: string;
  categories: string;
  checklist: string;
};

const parts = (text: string) => [...new Set(text.split(/[,;\n]/).map((part) => part.trim()))].filter(Boolean);

/** The form of a record book. A new one starts from a template. */
export function BookSheet({
  visible,
  book,
  template = 'pettyCash',
  onClose,
  onStart,
}: {
  visible: boolean;
  book?: RegistroBook;
  template?: RegistroTemplate['id'];
  onClose: () => void;
  /** Called with the id of a new book. */
  onStart?: (id: string) => void;
}) {
  const app = useApp();
  const currency = currencySymbol(book?.currency || app.budget.currency);
  const isLog = book?.type === 'log';
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('registros.form.name'),
      placeholder: t('registros.form.namePlaceholder'),
      missing: t('registros.form.noName'),
    },
  ];
  if (!book) {
    fields.push({
      key: 'template',
      kind: 'own',
      label: t('registros.form.template'),
      render: (value, change) => (
        <View role="radiogroup" aria-label={t('registros.form.template')} style={styles.templates}>
          <Words tone="secondary">{t('registros.form.template')}</Words>
          {REGISTRO_TEMPLATES.map(({ id, icon, color, type }) => (
            <ChoiceOption
              key={id}
              icon={icon}
              accent={color}
              label={t(`registros.tpl.${id}.name`)}
              hint={`${t(`registros.tpl.${id}.desc`)} · ${t(`registros.form.${type}`)}`}
              selected={value === id}
              onPress={() => change(id)}
            />
          ))}
        </View>
      ),
    });
  } else if (isLog) {
    fields.push({
      key: 'checklist',
      kind: 'text',
      multiline: true,
      icon: 'checkbox-outline',
      label: t('registros.form.checklist'),
      placeholder: t('registros.form.checklist'),
    });
  } else {
    fields.push({
      key: 'categories',
      kind: 'text',
      multiline: true,
      icon: 'pricetags-outline',
      label: t('registros.form.categories'),
      placeholder: `${t('registros.form.categories')}: ${t('registros.form.categoriesHint').toLowerCase()}`,
    });
  }
  const hasMoney = ({ template: chosen }: Draft) => (book ? !isLog : templateOf(chosen).type === 'money');
  fields.push({ ...currencyField('currency', t('registros.form.currency')), when: hasMoney });

  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={{
        name: book?.name ?? '',
        template,
        currency,
        categories: book?.categories.join(', ') ?? '',
        checklist: book?.checklistTemplate.join(', ') ?? '',
      }}
      draftName="registro"
      edited={book?.id}
      action={t(book ? 'common.save' : 'registros.form.create')}
      onSave={(draft) => {
        const own = draft.currency === currency ? {} : { currency: draft.currency };
        if (book) {
          updateRegistro(app, book.id, {
            name: draft.name.trim(),
            ...own,
            ...(isLog
              ? { checklistTemplate: parts(draft.checklist) }
              : { categories: parts(draft.categories) }),
          });
          return;
        }
        onStart?.(addRegistro(app, { ...bookOf(templateOf(draft.template), draft.name.trim()), ...own }));
      }}
    />
  );
}

const styles = StyleSheet.create({ templates: { gap: spacing.sm, paddingVertical: spacing.sm } });
