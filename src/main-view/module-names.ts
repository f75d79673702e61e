/** The module objects, in the order in which the scripts used to load. */
export {};
