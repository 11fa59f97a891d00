/** Wires criteria and activity types. */
export function prepararCriterios(): void {}
