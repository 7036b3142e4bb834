/** How the app names itself to a public service that asks for it. */
export const userAgent = (name: string): Record<string, string> => ({ 'User-Agent': name });
