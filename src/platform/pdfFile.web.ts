import type { PickedPdf } from './pdfFile';

export type { PickedPdf };

const readBase64 = (file: File): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(reader.error);
    reader.onload = () => resolve(String(reader.result).replace(/^data:[^,]*,/, ''));
    reader.readAsDataURL(file);
  });

/** A PDF that the user picks; of one with more than `most` bytes only the size. Null when they pick none. */
export const pickPdf = (most: number): Promise<PickedPdf | null> =>
  new Promise((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'application/pdf,.pdf';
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
