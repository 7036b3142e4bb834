import { recordId } from '#/core/ids';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import type { RegistroBook } from '#/rules/records/record';
import { addEntry, addRegistro } from '../actions/books';
import { done, meant, type WriteTool } from './tool';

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
      count: 'number',
      note: 'string',
    },
    plan(asked, app) {
      const book = meant(
        app.registros,
        { id: asked.text('registroId') },
        (known: RegistroBook) => known.name,
        { why: 'registroId required', unknown: 'record not found' },
      );
      const amount = asked.money('amount');
      const note = asked.text('note');
      return {
        say: [
          book.name,
          amount === null ? asked.text('kind') : fmtMoney(amount, book.currency || app.budget.currency),
          note,
        ]
          .filter(Boolean)
          .join(' · '),
        run() {
          const id = recordId('ent');
          const shared = { id, date: asked.day(), note };
          addEntry(
            app,
            book.id,
            amount === null
              ? { ...shared, kind: asked.text('kind'), count: asked.number('count'), checklist: [] }
              : { ...shared, amount, category: asked.text('category', '—') },
          );
          return done('Entrada añadida', 'Entry added', id);
        },
      };
    },
  },
};
