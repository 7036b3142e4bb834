/** What a pocket calculator understands: "2π", "√9", "5!", "100+10%". Brackets may still be open at the end. */

export type AngleMode = 'deg' | 'rad';
/** `trouble` names what is wrong with a whole expression; one that isn't finished has neither. */
export type Calculated = { result: number | null; trouble?: 'zero' | 'domain' | 'size' };

class Trouble extends Error {
  constructor(readonly kind: NonNullable<Calculated['trouble']>) {
    super(kind);
  }
}
class Unfinished extends Error {}

type Value = { value: number; isPercent?: boolean };

const TOKEN = /\s*(\d+(?:\.\d*)?|\.\d+|sin|cos|tan|ln|log|[√π()+\-*/^!%e])/y;

function split(text: string): string[] {
  const tokens: string[] = [];
  TOKEN.lastIndex = 0;
  while (TOKEN.lastIndex < text.trimEnd().length) {
    const found = TOKEN.exec(text);
    if (!found) throw new Unfinished();
    tokens.push(found[1]!);
  }
  return tokens;
}

const MOST_FACTORIAL = 170;

function factorial(value: number): number {
  if (value < 0 || !Number.isInteger(value)) throw new Trouble('domain');
  if (value > MOST_FACTORIAL) throw new Trouble('size');
  let product = 1;
  for (let factor = 2; factor <= value; factor++) product *= factor;
  return product;
}

function apply(name: string, value: number, mode: AngleMode): number {
  const angle = mode === 'deg' ? (value * Math.PI) / 180 : value;
  switch (name) {
    case 'sin':
      return Math.sin(angle);
    case 'cos':
      return Math.cos(angle);
    case 'tan':
      // A right angle has no tangent. Because of rounding, the computer would give a very large number.
      if (Math.abs(Math.cos(angle)) < 1e-12) throw new Trouble('domain');
      return Math.tan(angle);
    case '√':
      if (value < 0) throw new Trouble('domain');
      return Math.sqrt(value);
    default:
      if (value <= 0) throw new Trouble('domain');
      return name === 'ln' ? Math.log(value) : Math.log10(value);
  }
}

/** Reads the tokens from left to right; each function takes what binds more tightly than it does. */
function read(tokens: readonly string[], mode: AngleMode): number {
  let at = 0;
  const next = () => tokens[at];
  const take = (...wanted: string[]) => (wanted.includes(next() ?? '') ? tokens[at++] : undefined);

  function sum(): number {
    let { value } = product();
    for (let sign = take('+', '-'); sign; sign = take('+', '-')) {
      const right = product();
      // "100 + 10 %" adds ten per cent of what stands before it.
      const change = right.isPercent ? value * right.value : right.value;
      value += sign === '+' ? change : -change;
    }
    return value;
  }

  function product(): Value {
    let left = signed();
    for (;;) {
      const sign = take('*', '/');
      // "2π" and "3(4)" multiply without a sign; two numbers in a row are a slip.
      const isNear = /^(?:[\d.√π(e]|sin|cos|tan|ln|log)/.test(next() ?? '');
      if (!sign && (!isNear || /^[\d.]/.test(next()!) > /^[^\d.]/.test(tokens[at - 1]!))) return left;
      const right = signed().value;
      if (sign === '/' && right === 0) throw new Trouble('zero');
      left = { value: sign === '/' ? left.value / right : left.value * right };
    }
  }

  function signed(): Value {
    if (take('+')) return signed();
    if (!take('-')) return power();
    const { value, isPercent } = signed();
    return { value: -value, isPercent };
  }

  function power(): Value {
    const base = withSigns(atom());
    return take('^') ? { value: base.value ** signed().value } : base;
  }

  function withSigns(start: number): Value {
    let [value, isPercent] = [start, false];
    for (let sign = take('!', '%'); sign; sign = take('!', '%')) {
      value = sign === '!' ? factorial(value) : value / 100;
      isPercent = sign === '%';
    }
    return { value, isPercent };
  }

  function atom(): number {
    const token = tokens[at++];
    if (token === undefined) throw new Unfinished();
    if (token === 'π') return Math.PI;
    if (token === 'e') return Math.E;
    if (/^[\d.]/.test(token)) return Number(token);
    if (token !== '(' && !/^(?:sin|cos|tan|ln|log|√)$/.test(token)) throw new Unfinished();
    if (token !== '(' && next() !== '(') return apply(token, atom(), mode);
    if (token !== '(') at++;
    const inside = sum();
    if (!take(')') && next() !== undefined) throw new Unfinished();
    return token === '(' ? inside : apply(token, inside, mode);
  }

  const value = sum();
  if (at < tokens.length) throw new Unfinished();
  return value;
}

export function calculate(text: string, mode: AngleMode): Calculated {
  try {
    const value = read(split(text), mode);
    if (Number.isNaN(value)) return { result: null, trouble: 'domain' };
    if (!Number.isFinite(value)) return { result: null, trouble: 'size' };
    // sin(180°) is 0, not 0.0000000000000001.
    const exact = Number(value.toPrecision(12));
    return { result: Math.abs(exact) < 1e-13 ? 0 : exact };
  } catch (error) {
    if (error instanceof Trouble) return { result: null, trouble: error.kind };
    if (error instanceof Unfinished) return { result: null };
    throw error;
  }
}

/** The text of a result, which the next sum can begin with. */
export function formatCalculated(result: number): string {
  const [digits = '0', power] = String(result).split('e');
  return power ? `${digits}*10^${power.startsWith('-') ? `(${power})` : power.replace('+', '')}` : digits;
}
