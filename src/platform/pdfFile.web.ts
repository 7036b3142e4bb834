import type { PickedFile } from './pdfFile';

export type { PickedFile };

const readBase64 = (file: File): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(reader.error);
    reader.onload = () => resolve(String(reader.result).replace(/^data:[^,]*,/, ''));
    reader.readAsDataURL(file);
  });

/** A file that the user picks; of one with more than `most` bytes only the size. Null when they pick none. */
const pickFile = (accept: string, most: number): Promise<PickedFile | null> =>
  new Promise((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    input.oncancel = () => resolve(null);
    input.onchange = () => {
      const file = input.files?.[0];
      if (!file) return resolve(null);
      const { name, size } = file;
      if (size > most) return resolve({ name, size, base64: '' });
      readBase64(file).then((base64) => resolve({ name, size, base64 }), reject);
    };
    input.click();
  });

export const pickPdf = (most: number) => pickFile('application/pdf,.pdf', most);
export const pickTable = (most: number) => pickFile('application/pdf,.pdf,text/*,.csv,.tsv,.txt', most);
