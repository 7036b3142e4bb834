/*
 * Turns a raw school payment into a complete SchoolPayment, with fallbacks for what cannot be read
 * instead of rejecting the record.
 */
import { uid } from '#/core/ids';
import { oneOf, readNumber, readText, textList, textOr } from '#/core/read';
import { momentText } from '#/rules/moment';
import { readPositive } from '#/rules/money/amount';
import { readOnce } from '#/rules/readOnce';
import { dueDay } from './payments';
import { SCHOOL_CATEGORIES, type SchoolPayment } from './record';

/**
 * These three are taken out of the spread so that their raw values can't slip through; dueISO only
 * serves as a second source for the due date.
 */
export const readSchoolPayment = readOnce(
  ({ dueISO, currency, remindDaysBefore, ...payment }): SchoolPayment => {
    // Zero is kept; a negative or unreadable number leaves the field out.
    const remind = readNumber(remindDaysBefore);
    return {
      ...payment,
      id: readText(payment.id) ?? uid(),
      title: textOr(payment.title),
      amount: readPositive(payment.amount),
      category: oneOf(payment.category, SCHOOL_CATEGORIES, 'other'),
      dueDate: dueDay(textOr(payment.dueDate)) ?? dueDay(textOr(dueISO)) ?? '',
      paid: payment.paid === true,
      paidDate: momentText(payment.paidDate),
      notificationIds: textList(payment.notificationIds),
      childId: readText(payment.childId),
      ...(readText(currency) && { currency: readText(currency)! }),
      ...(remind !== null && remind >= 0 && { remindDaysBefore: remind }),
    };
  },
);
