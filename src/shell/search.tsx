import type { ComponentProps } from 'react';
import { noteFailure } from '#/core/failure';
import { FunctionSearchSheet } from '#/features/home/FunctionSearchSheet';
import { createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';

type Props = ComponentProps<typeof FunctionSearchSheet>;

/** Loaded after the home is shown. */
const search = createCode(async () => FunctionSearchSheet);

/** Loads the search in advance, so that it opens at once. */
export const preloadSearch = () => void search.load().catch(noteFailure);

function Loaded(props: Props) {
  const Sheet = useCode(search);
  return Sheet ? <Sheet {...props} /> : null;
}

/** If the search fails, the home still works. */
export const FunctionSearch = (props: Props) => (
  <ErrorBoundary context="search" instead={() => null}>
    <Loaded {...props} />
  </ErrorBoundary>
);
