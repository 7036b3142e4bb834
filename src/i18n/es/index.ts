// One file a group of texts. A new group is one import and one line, both in alphabetical order.
import { brand } from './brand';
import { common } from './common';
import { date } from './date';
import { greeting } from './greeting';
import { profile } from './profile';
import { request } from './request';

export const es = {
  brand,
  common,
  date,
  greeting,
  profile,
  request,
};
