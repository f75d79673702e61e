/** The subjects of the arcade. Each has a cabinet in the room and its own best scores. */
export type Category = 'add' | 'subtract' | 'multiply' | 'divide' | 'fraction';

export const ACCENT = {
  add: '#F0C050',
  subtract: '#F59E0B',
  multiply: '#3BC9C7',
  divide: '#32D74B',
  fraction: '#F472B6',
} as const satisfies Record<Category, string>;

export interface Cabinet {
  key: Category;
  file: string;
  label: string;
}

/** From left to right in the room. */
export const CABS: readonly Cabinet[] = [
  { key: 'add', file: 'models/arcade_cabinet.glb', label: 'ADDITION' },
  { key: 'subtract', file: 'models/arcade_cabinet_subtract.glb', label: 'SUBTRACTION' },
  { key: 'multiply', file: 'models/arcade_cabinet_multiply.glb', label: 'MULTIPLICATION' },
  { key: 'divide', file: 'models/arcade_cabinet_divide.glb', label: 'DIVISION' },
  { key: 'fraction', file: 'models/arcade_cabinet_fraction.glb', label: 'FRACTIONS' },
];
