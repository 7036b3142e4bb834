import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import * as files from '../backendFiles';
import { deleteLeftUploads, withTemporaryUpload } from './temporaryUpload';

vi.mock('../backendFiles');

const large = {
  base64: 'AAAA',
  inlineLimit: 0,
  upload: async () => ({ path: 'me/1.pdf', signedUrl: 'https://files.test/1' }),
};

test('an upload that could not be deleted is deleted when the app opens again', async () => {
  const remove = vi.mocked(files.deleteDocUpload).mockResolvedValue(false);
  expect(await withTemporaryUpload(large, async (material) => material)).toEqual({
    fileUrl: 'https://files.test/1',
  });
  await vi.waitFor(() => expect(remove).toHaveBeenCalledTimes(1));
  remove.mockResolvedValue(true);
  await deleteLeftUploads();
  await deleteLeftUploads();
  expect(remove.mock.calls).toEqual([['me/1.pdf'], ['me/1.pdf']]);
});

test('an upload that is given up is deleted when it arrives', async () => {
  const remove = vi.mocked(files.deleteDocUpload).mockResolvedValue(true);
  remove.mockClear();
  let arrive = () => {};
  const upload = () =>
    new Promise<files.PrivateUpload>((resolve) => {
      arrive = () => resolve({ path: 'me/2.pdf', signedUrl: '' });
    });
  const signal = AbortSignal.abort();
  expect(await withTemporaryUpload({ ...large, upload, signal }, async (material) => material)).toBeNull();
  arrive();
  await vi.waitFor(() => expect(remove).toHaveBeenCalledWith('me/2.pdf'));
});
