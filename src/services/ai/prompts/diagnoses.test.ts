/*
 * Runs the diagnosis of a car, the diagnosis of a household problem and the drafting of a message
 * against scripted replies. Each scripted reply serves one call, in order, and the returned list
 * records the requests, so its length shows whether a question was sent at all.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { SERVICE_CATALOG, SERVICE_GROUPS, servicesByGroup } from '#/data/household/services';
import { scriptProxy } from '../proxy.fixture';
import { aiDiagnoseServiceNeed, aiDraftServiceRequest } from './homeServices';
import { aiVehicleDiagnosis } from './vehicles';

test('a symptom of a car becomes causes, a range of costs and what to do', async () => {
  // In turn: an answer to be repaired, one whose only cause has no name, and a server error.
  const sent = scriptProxy(
    {
      causes: [{ name: 'Batería', likelihood: 'high' }, { severity: 'grave' }],
      costRange: { low: 400, high: 99.6 },
      urgency: 'later',
      diy: 'true',
    },
    { causes: [{ severity: 'grave' }], urgency: 'now' },
    { status: 500 },
  );
  // The cast lets a bare odometer value stand in for the full type.
  const car = { vehicle: { odometer: { value: 90000 } as never }, symptom: 'No arranca', region: 'Cádiz' };
  // Each odd value is repaired: the unknown likelihood "high" becomes "media", the nameless cause
  // goes, "later" becomes "soon", the range 400 to 99.6 is rounded and turned round to 100 to 400,
  // and the text "true" doesn't count as true.
  expect(await aiVehicleDiagnosis({ ...car, currency: '€' })).toMatchObject({
    causes: [{ name: 'Batería', likelihood: 'media', severity: 'moderada' }],
    urgency: 'soon',
    costRange: { low: 100, high: 400, currency: '€' },
    diy: false,
    disclaimer: expect.stringContaining('mecánico de confianza'),
  });
  expect(sent[0]?.body.prompt).toMatch(/Vehículo: desconocido\. Odómetro: 90000 km\. .*precios de Cádiz/s);
  expect(await aiVehicleDiagnosis(car)).toBeNull();
  await expect(aiVehicleDiagnosis(car)).rejects.toThrow('500');
  // A blank symptom returns before anything is sent, which is why the count below stays at three.
  expect(await aiVehicleDiagnosis({ ...car, symptom: ' ' })).toBeNull();
  expect(sent).toHaveLength(3);
});

test('only services of the catalogue are named, and an urgent one is never "watch"', async () => {
  const sent = scriptProxy(
    { categoryKey: 'plumber', urgency: 'watch' },
    { categoryKey: 'wizard', summary: 'Algo raro', disclaimer: 'x' },
    { categoryKey: 'wizard' },
  );
  const need = () => aiDiagnoseServiceNeed({ problem: 'Gotea el grifo' });
  expect(await need()).toMatchObject({ categoryLabel: 'Fontanería', urgency: 'soon', summary: '' });
  // An unknown category is cleared, yet the summary alone keeps the answer usable. The next reply
  // has neither, so it gives null.
  expect(await need()).toMatchObject({ categoryKey: null, query: null, summary: 'Algo raro', safety: null });
  expect(await need()).toBeNull();
  expect(sent[0]?.body.prompt).toContain('- plumber: Fontanería (Fugas');
  // Fails when a service belongs to no listed group, since the groups together would then hold
  // fewer services than the catalogue.
  expect(SERVICE_GROUPS.flatMap(({ key }) => servicesByGroup(key))).toHaveLength(SERVICE_CATALOG.length);
});

test('a message to a professional needs a problem or details', async () => {
  const sent = scriptProxy(
    { subject: 'a'.repeat(120), message: 'Hola' },
    { message: 'Hola' },
    { subject: 'Hola' },
  );
  // A category alone says nothing about the job, so no request is made.
  expect(await aiDraftServiceRequest({ categoryLabel: 'Gas' })).toBeNull();
  expect(sent).toHaveLength(0);
  const draft = () => aiDraftServiceRequest({ problem: 'Gotea' });
  // The subject of 120 characters is cut to 80. The next draft shows that a missing subject gets a
  // standard one, but a missing message gives null.
  expect((await draft())?.subject).toHaveLength(80);
  expect(await draft()).toEqual({ subject: 'Solicitud de servicio', message: 'Hola' });
  expect(await draft()).toBeNull();
});
