/**
 * Sets the opening stock, from which the resource types are derived, so a new resource starts
 * here.
 */
export const START_RESOURCES = {
  gold: 500,
  food: 20,
  knowledge: 0,
  wood: 30,
  stone: 10,
  tools: 5,
  happiness: 80,
};

export type Resources = typeof START_RESOURCES;
export type Resource = keyof Resources;
export type Amounts = Partial<Resources>;

/**
 * Object.entries types its keys as plain strings, hence the cast.
 */
export const amountsIn = (amounts: Amounts) => Object.entries(amounts) as [Resource, number][];

export const toTenths = (value: number) => Math.round(value * 10) / 10;
export const toHundredths = (value: number) => Math.round(value * 100) / 100;
