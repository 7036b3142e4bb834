/** The phone has a back button of its own. */
export const onBrowserBack = (_back: () => void, _isShown: () => boolean) => (): void => {};
export const onSheetBack = (_back: () => void) => (): void => {};
export const stayInApp = (_canGoBack: boolean): void => {};
