/** Says which part of the record did not come, in place of the cause, which goes to the console. */
export const explicar = (texto: string) => (cause: unknown) => {
  throw new Error(texto, { cause });
};
