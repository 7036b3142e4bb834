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

/** The field that the keys write into. */
type Written = {
  id: string;
  /** Its name, by which the row around it can tell that it is open. */
  label: string;
  text: string;
  /** Nothing was typed yet since it was opened: the first key replaces what is there. */
  isFresh?: boolean;
  write: (text: string) => void;
};

type Keys = { open: Written | null; setOpen: Dispatch<SetStateAction<Written | null>> };

const KeysContext = createContext<Keys | null>(null);

/** The keys of the screen around a field, if it has any. */
export const useFootKeys = () => useContext(KeysContext);

/**
 * Keys for all `AmountField`s of a screen, in place of the phone's keyboard, which would cover the result. They show
 * while one of the fields is open; `children` says where.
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
