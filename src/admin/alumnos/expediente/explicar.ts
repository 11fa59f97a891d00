/** Of a part of the record that does not come it is enough to know which. The cause goes to the console. */
export const explicar = (texto: string) => (cause: unknown) => {
  throw new Error(texto, { cause });
};
