/** A timeout: gives what comes of the work within this time, or else nothing. The work itself goes on. */
export const aLoSumo = <Dato>(ms: number, trabajo?: Promise<Dato>): Promise<Dato | undefined> =>
  Promise.race([trabajo, new Promise<undefined>((rendirse) => setTimeout(rendirse, ms))]);
