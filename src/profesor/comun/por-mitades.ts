/**
 * One student who is refused must not cost the others their marks or grades: a refused batch goes again in ever smaller
 * parts, until who is refused stands alone. `enviar` gives the reason of a refusal, and nothing where there was none.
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
