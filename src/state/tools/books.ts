/*
 * Defines two write tools for record books, one that creates a book and one that adds an entry to
 * it. Each plan reads and checks the asked values without changing the app, then returns the
 * sentence to show and a run function that does the storing. Because run closes over what plan
 * read, the sentence and the stored record come from the same values.
 */
import { recordId } from '#/core/ids';
import { facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { addEntry, addRegistro } from '../actions/books';
import { done, otherDay, refuse, type WriteTool } from './tool';
import { toldApart } from './which';

export const books: Record<string, WriteTool> = {
  'registros.create': {
    module: 'registros',
    name: { es: 'Crear un registro', en: 'Create a record book' },
    params: {
      name: 'string',
      type: 'enum:money|log',
      icon: 'string',
      color: 'string',
      currency: 'string',
    },
    plan(asked, app) {
      const name = asked.need('name', 'record name required');
      // Whatever is not exactly "log", a missing type included, becomes a money book, and the
      // default icon below follows from that choice.
      const type = asked.text('type') === 'log' ? 'log' : 'money';
      return {
        say: pick(`Crear el registro “${name}”`, `Create the record book “${name}”`),
        run() {
          const id = recordId('reg');
          addRegistro(app, {
            id,
            name,
            type,
            icon: asked.text('icon', type === 'log' ? 'people' : 'cash'),
            color: asked.text('color', '#0F766E'),
            currency: asked.text('currency'),
            source: 'process',
          });
          return done(`Registro "${name}" creado`, `Record book "${name}" created`, id);
        },
      };
    },
  },
  'registros.addEntry': {
    module: 'registros',
    name: { es: 'Añadir a un registro', en: 'Add to a record book' },
    params: {
      registroId: 'string',
      date: 'date',
      amount: 'money',
      category: 'string',
      kind: 'string',
      count: 'number of people who came',
      note: 'string',
    },
    plan(asked, app) {
      const nameOf = toldApart(
        app.registros,
        ({ name }) => name,
        ({ entries }) => t('registros.entries', { count: entries.length }),
      );
      // The shown name goes in as fullName beside the plain one, so books that share a name can
      // still be told apart by how many entries they hold.
      const book = asked.which(app.registros, ({ name }) => name, {
        fullName: nameOf,
        id: 'registroId',
        why: 'registroId required',
        unknown: 'record not found',
      });
      // A book with no currency of its own, or an empty one, takes the budget's at the moment of
      // adding. It must be settled before the amount, which is read in that currency.
      const currency = book.currency || app.budget.currency;
      const amount = asked.money('amount', currency);
      const isMoney = book.type === 'money';
      if (isMoney && amount === null)
        refuse('amount required', pick('Falta el importe.', 'The amount is missing.'));
      // Tests for a truthy amount, not for null, so a 0 sent along with a visit is let through and
      // then dropped. The money check above refuses only null, so 0 passes there too.
      if (!isMoney && amount)
        refuse(
          'a log has no amounts',
          pick('Este registro no guarda importes.', 'This record keeps no amounts.'),
        );
      const [kind, category, note] = [asked.text('kind'), asked.text('category'), asked.text('note')];
      const count = asked.number('count');
      const day = asked.lastDay('date');
      return {
        say:
          facts(
            nameOf(book),
            ...(isMoney
              ? [fmtMoney(amount, currency), category]
              : [kind, count !== null && t('registros.report.came', { count })]),
            note,
          ) + otherDay(day),
        run() {
          const id = recordId('ent');
          const shared = { id, date: day, note };
          // The two kinds of book store different fields. The "!" on the amount relies on the
          // refusal in plan having already stopped a money entry without one.
          addEntry(
            app,
            book.id,
            isMoney
              ? { ...shared, amount: amount!, category: category || '—' }
              : { ...shared, kind, count, checklist: [] },
          );
          return done('Entrada añadida', 'Entry added', id);
        },
      };
    },
  },
};
