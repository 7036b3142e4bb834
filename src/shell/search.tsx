import type { ComponentProps } from 'react';
import { noteFailure } from '#/core/failure';
import type { FunctionSearchSheet } from '#/features/home/FunctionSearchSheet';
import { createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';

type Props = Omit<ComponentProps<typeof FunctionSearchSheet>, 'isBuilt'>;

/** Comes once the home stands. The table of screens holds the home itself, so that it can't be asked any earlier. */
const search = createCode(async () => {
  const [{ FunctionSearchSheet: Sheet }, { isBuilt }] = await Promise.all([
    import('#/features/home/FunctionSearchSheet'),
    import('./routes'),
  ]);
  return (props: Props) => <Sheet {...props} isBuilt={isBuilt} />;
});

/** Fetches it before anybody asks, so that a tap finds it there. */
export const preloadSearch = () => void search.load().catch(noteFailure);

function Loaded(props: Props) {
  const Sheet = useCode(search);
  return Sheet ? <Sheet {...props} /> : null;
}

/** A search that fails leaves the home as it is. */
export const FunctionSearch = (props: Props) => (
  <ErrorBoundary context="search" instead={() => null}>
    <Loaded {...props} />
  </ErrorBoundary>
);
