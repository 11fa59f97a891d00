/**
 * Sends marks or grades of several students so that one who is refused costs nobody else theirs: a refused batch goes again in
 * halves, until who is refused stands alone. `enviar` gives the reason of a refusal, else undefined.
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
