export const vision = {
  noCamera: 'There is no camera here.',
  denied: 'I can’t take a photo without access to the camera.',
  captureFailed: 'The photo didn’t come out. Try again.',
};
