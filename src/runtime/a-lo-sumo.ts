/** Waits for the work at most this long. Gives what comes of it, or nothing; the work itself goes on. */
export const aLoSumo = <Dato>(ms: number, trabajo?: Promise<Dato>): Promise<Dato | undefined> =>
  Promise.race([trabajo, new Promise<undefined>((rendirse) => setTimeout(rendirse, ms))]);
