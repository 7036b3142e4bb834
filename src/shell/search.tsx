import type { ComponentProps } from 'react';
import { noteFailure } from '#/core/failure';
import type { FunctionSearchSheet } from '#/features/home/FunctionSearchSheet';
import { createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';

type Props = Omit<ComponentProps<typeof FunctionSearchSheet>, 'isBuilt'>;

/** Loaded after the home is shown. `routes` imports the home, so this file can only import it later. */
const search = createCode(async () => {
  const [{ FunctionSearchSheet: Sheet }, { isBuilt }] = await Promise.all([
    import('#/features/home/FunctionSearchSheet'),
    import('./routes'),
  ]);
  return (props: Props) => <Sheet {...props} isBuilt={isBuilt} />;
});

/** Loads it ahead, so that a tap opens it at once. */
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
