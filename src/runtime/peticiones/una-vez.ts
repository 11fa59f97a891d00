/**
 * Has something booked, once. The answer may get lost, and browsers then send such a request a second time, which is refused:
 * `buscar` looks whether it was booked all the same, and gives what is said then.
 */
export async function unaVez<Dato>(pedido: Promise<Dato>, buscar: () => Promise<Dato | undefined>): Promise<Dato> {
  try {
    return await pedido;
  } catch (error) {
    const hecho = await buscar().catch(() => undefined);
    if (hecho === undefined) throw error;
    return hecho;
  }
}
