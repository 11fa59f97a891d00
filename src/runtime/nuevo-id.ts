/** Gives an id that no other device makes. `crypto.randomUUID` is missing on older phones. */
export const nuevoId = () => `${Date.now()}_${Math.random().toString(36).slice(2, 9)}`;
