export async function shareText(text: string): Promise<'shared' | 'copied' | 'dismissed'> {
  if (navigator.share) {
    return navigator.share({ text }).then(
      () => 'shared',
      () => 'dismissed',
    );
  }
  await navigator.clipboard.writeText(text);
  return 'copied';
}
