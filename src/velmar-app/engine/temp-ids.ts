/** Makes an id for a record of this device until the server gives it one. `taken`: the ids of its kind already here. */
export function newTempId(taken: Iterable<number>): number {
  const used = new Set(taken);
  let id: number;
  do id = -Math.floor(Date.now() + Math.random() * 1000);
  while (used.has(id));
  return id;
}
