/** What comes of the work, or nothing when it takes longer than this. The work itself goes on. */
export const aLoSumo = <Dato>(ms: number, trabajo?: Promise<Dato>): Promise<Dato | undefined> =>
  Promise.race([trabajo, new Promise<undefined>((rendirse) => setTimeout(rendirse, ms))]);
