/**
 * Finds by bisection whose marks or grades the server refuses, so that the others' arrive: a refused batch is sent
 * again in halves. `enviar` gives the reason of a refusal, else undefined.
 */
export async function enviarPorMitades<Fila>(
  filas: Fila[],
  enviar: (filas: Fila[]) => Promise<string | undefined>,
  apartar: (fila: Fila, motivo: string) => void,
): Promise<void> {
  const motivo = await enviar(filas);
  if (!motivo) return;
  if (filas.length < 2) {
    for (const fila of filas) apartar(fila, motivo);
    return;
  }
  const mitad = Math.ceil(filas.length / 2);
  await enviarPorMitades(filas.slice(0, mitad), enviar, apartar);
  await enviarPorMitades(filas.slice(mitad), enviar, apartar);
}
