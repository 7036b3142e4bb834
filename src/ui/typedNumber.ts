/**
 * What a number field lets stand of what is typed. Spanish keyboards write the decimal mark as a comma: it becomes
 * the point that every reader of the answer understands.
 */
export const typedNumber = (text: string): string => text.replace(/,/g, '.').replace(/[^\d.]/g, '');
