import { recordId } from '#/core/ids';
import { isRecord, readText, textOr } from '#/core/read';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';
import type { ServicePro } from './record';

const readOne = readOnce((pro): ServicePro | null => {
  const name = readText(pro.name);
  if (!name) return null;
  return {
    ...pro,
    id: readText(pro.id) ?? recordId('pro'),
    name,
    phone: textOr(pro.phone),
    serviceKey: textOr(pro.serviceKey),
    lastUsedISO: momentText(pro.lastUsedISO),
    createdAt: momentText(pro.createdAt) ?? '',
  };
});

export const readServicePro = (value: unknown): ServicePro | null =>
  isRecord(value) ? readOne(value) : null;
