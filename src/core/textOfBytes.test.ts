import { expect, test } from 'vitest';
import { textOfBytes } from './textOfBytes';

test.each([
  ['UTF-8 with its mark', [0xef, 0xbb, 0xbf, 0x4e, 0xc3, 0xb3, 0x6d, 0x69, 0x6e, 0x61]],
  ['Windows-1252', [0x4e, 0xf3, 0x6d, 0x69, 0x6e, 0x61]],
  ['UTF-16', [0xff, 0xfe, 0x4e, 0, 0xf3, 0, 0x6d, 0, 0x69, 0, 0x6e, 0, 0x61, 0]],
])('accents stay in %s', (_, bytes) => expect(textOfBytes(Uint8Array.from(bytes))).toBe('Nómina'));

test('the euro sign of Windows', () => expect(textOfBytes(Uint8Array.from([0x39, 0x80]))).toBe('9€'));
