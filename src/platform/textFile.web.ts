import type { FileKind } from './textFile';

export type { FileKind };

/** A browser has no documents folder: the file stays in memory, and this remembers its name. */
const names = new Map<string, string>();

export async function writeTextFile(name: string, text: string, _: object = {}): Promise<string> {
  for (const [uri, known] of names) {
    if (known !== name) continue;
    URL.revokeObjectURL(uri);
    names.delete(uri);
  }
  const uri = URL.createObjectURL(new Blob([text]));
  names.set(uri, name);
  return uri;
}

/** Saves the file where the browser puts its downloads. */
export async function shareFile(uri: string, _: FileKind): Promise<boolean> {
  const link = document.createElement('a');
  link.href = uri;
  link.download = names.get(uri) ?? '';
  link.click();
  return true;
}

/** The text of a file that the user picks; null when they pick none. */
export const pickTextFile = (): Promise<string | null> =>
  new Promise((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'application/json,.json';
    input.oncancel = () => resolve(null);
    input.onchange = () => void (input.files?.[0]?.text() ?? Promise.resolve(null)).then(resolve, reject);
    input.click();
  });
