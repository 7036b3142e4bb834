import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  useContext,
  useState,
} from 'react';
import { decimalMark } from '#/i18n/figure';
import { NumberPad } from './NumberPad';

/** The field that the keys change. */
type Written = {
  id: string;
  /** Its label. The row around the field compares it to know whether the field is open. */
  label: string;
  text: string;
  /** Nothing was typed since the field was opened, so the first key replaces its value. */
  isFresh?: boolean;
  write: (text: string) => void;
};

type Keys = { open: Written | null; setOpen: Dispatch<SetStateAction<Written | null>> };

const KeysContext = createContext<Keys | null>(null);

/** The keys that a `FootKeys` around the field provides, or null. */
export const useFootKeys = () => useContext(KeysContext);

/**
 * A number pad for all `AmountField`s of a screen. It replaces the phone's keyboard, which would cover the result. It
 * is visible while one of the fields is open; `children` decides where.
 */
export function FootKeys({ children }: { children: (keys: ReactNode) => ReactNode }) {
  const [open, setOpen] = useState<Written | null>(null);
  const typed = open && !open.isFresh ? open.text.replace(decimalMark(), '.') : '';
  return (
    <KeysContext.Provider value={{ open, setOpen }}>
      {children(
        open ? (
          <NumberPad
            value={typed}
            decimals={4}
            onChange={(next) => open.write(next.replace('.', decimalMark()))}
          />
        ) : null,
      )}
    </KeysContext.Provider>
  );
}
