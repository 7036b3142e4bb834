/*
 * Builds the texts that codes hold for networks and contacts, reads scanned texts back into their
 * kinds, and checks the size of a drawn code.
 */
import { expect, test } from 'vitest';
import { buildContactPayload, buildWifiPayload, parseScanPayload, qrPath } from './qr';

test.each([
  [{ ssid: '  Home ' }, 'WIFI:T:nopass;S:Home;;'],
  [{ ssid: 'Caf;e', password: ' a:b"\\ ' }, 'WIFI:T:WPA;S:Caf\\;e;P: a\\:b\\"\\\\ ;;'],
  [{ ssid: ' ', password: 'x' }, ''],
])('a network %o as a code, and back', (network, payload) => {
  expect(buildWifiPayload(network)).toBe(payload);
  // Without a name there is no payload, so nothing to read back.
  if (payload) {
    const { ssid, password = '' } = network as { ssid: string; password?: string };
    // The name comes back trimmed, but the password keeps its outer spaces, since they may belong
    // to it.
    expect(parseScanPayload(payload)).toEqual({ kind: 'wifi', ssid: ssid.trim(), password });
  }
});

// Only http and https count as links. A field without its closing semicolon reads as empty, as in
// "WIFI:S:Net".
test.each([
  ['HTTPS://a.es/x', { kind: 'url', url: 'HTTPS://a.es/x' }],
  ['javascript:alert(1)', { kind: 'text', text: 'javascript:alert(1)' }],
  ['wifi:s:Net;;', { kind: 'wifi', ssid: 'Net', password: '' }],
  ['WIFI:S:Net', { kind: 'wifi', ssid: '', password: '' }],
  ['mecard:tel:1;n:B;;', { kind: 'contact', name: 'B', phone: '1', email: '' }],
  [
    'BEGIN:VCARD\nVERSION:3.0\nN:López;Ana;;;\nTEL;TYPE=CELL:+34 600\nEND:VCARD',
    { kind: 'contact', name: 'Ana López', phone: '+34 600', email: '' },
  ],
  ['MECARD:N:Sales\\, North;;', { kind: 'contact', name: 'Sales, North', phone: '', email: '' }],
])('%s is read', (text, told) => {
  expect(parseScanPayload(text)).toEqual(told);
});

test('a contact needs one field, and a code has room for so much only', () => {
  expect(buildContactPayload({ name: ' ', phone: '123' })).toBe('MECARD:TEL:123;;');
  expect(buildContactPayload({})).toBe('');
  // 21 squares a side is the smallest QR code, counted without a margin.
  expect(qrPath('hola')?.size).toBe(21);
  expect(qrPath('x'.repeat(5000))).toBeNull();
});
