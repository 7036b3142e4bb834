/*
 * Turns a raw record of a professional into a ServicePro, or gives null when it has no readable
 * name.
 */
import { recordId } from '#/core/ids';
import { readText, textOr } from '#/core/read';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';
import type { ServicePro } from './record';

export const readServicePro = readOnce((pro): ServicePro | null => {
  const name = readText(pro.name);
  if (!name) return null;
  // The spread comes first so that the checked fields replace the raw ones.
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
