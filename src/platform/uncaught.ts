type Handler = (error: unknown, isFatal: boolean) => void;
type ErrorUtils = {
  getGlobalHandler?: () => Handler | undefined;
  setGlobalHandler?: (handler: Handler) => void;
};

/** Hears of every error that no code catches, before whoever heard of it until now. */
export function handleUncaught(handler: Handler): void {
  const { ErrorUtils: hook } = globalThis as { ErrorUtils?: ErrorUtils };
  const earlier = hook?.getGlobalHandler?.();
  hook?.setGlobalHandler?.((error, isFatal) => {
    handler(error, Boolean(isFatal));
    earlier?.(error, isFatal);
  });
}
