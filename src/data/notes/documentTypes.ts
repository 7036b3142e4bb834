import { own } from '#/core/read';
import { type Pair, pickText } from '#/i18n/pick';

export type DocumentType = Pair & { en: string; icon: string };

const type = (icon: string, es: string, en: string): DocumentType => ({ icon: `${icon}-outline`, es, en });

/** What a document can be, under the keys by which the AI names it. */
export const DOC_TYPE_META = {
  factura: type('receipt', 'Factura', 'Invoice'),
  recibo: type('reader', 'Recibo', 'Receipt'),
  contrato: type('document-lock', 'Contrato', 'Contract'),
  carta: type('mail', 'Carta', 'Letter'),
  informe: type('bar-chart', 'Informe', 'Report'),
  estado_cuenta: type('card', 'Estado de cuenta', 'Statement'),
  manual: type('book', 'Manual', 'Manual'),
  cv: type('person', 'CV', 'Résumé'),
  nota: type('create', 'Nota', 'Note'),
  otro: type('document-text', 'Documento', 'Document'),
} satisfies Record<string, DocumentType>;

export const docTypeMeta = (key: unknown): DocumentType =>
  own<DocumentType>(DOC_TYPE_META, key) ?? DOC_TYPE_META.otro;

export const docTypeLabel = (key: unknown): string => pickText(docTypeMeta(key));

/** The filled sign of a document; a web page has the sign of a link, whatever it is about. */
export const documentSign = (kind: string, docType: string): string =>
  kind === 'url' ? 'link' : docTypeMeta(docType).icon.replace('-outline', '');
