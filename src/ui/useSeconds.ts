import { useEffect, useState } from 'react';

/** The current time, updated every second while `runs` is true. */
export function useSeconds(runs: boolean): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    if (!runs) return;
    setNow(new Date());
    const timer = setInterval(() => setNow(new Date()), 500);
    return () => clearInterval(timer);
  }, [runs]);
  return now;
}
