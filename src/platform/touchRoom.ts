/** The phone itself takes the touches that fall just beside a control (`hitSlop`). */
export const touchRoom = (_slop: unknown): object | undefined => undefined;
