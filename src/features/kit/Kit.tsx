import type { ComponentType } from 'react';
import { HabitsDay } from './examples/HabitsDay';
import { Morning } from './examples/Morning';

export const EXAMPLES: Record<string, ComponentType> = { morning: Morning, habits: HabitsDay };
