import { preguntarCualesValen } from '../../notas/cuales-valen';
import { type Cajon, escribirNotas, ponerFilas } from './abierto';
import { conOtraGuardada } from './notas';

/** Has the teacher choose where others than the marks typed here were saved since. False when he wants to look first. */
export async function eligeEntreLasDos(abierto: Cajon): Promise<boolean> {
  const dobles = conOtraGuardada(abierto.filas);
  if (!dobles.length) return true;
  const elegidas = await preguntarCualesValen(
    dobles.map(({ nombre, guardada, escrita }) => ({ nombre, guardada: guardada.valor, deAqui: escrita.valor })),
    'Guardar las de aquí',
  );
  if (elegidas === 'guardadas')
    escribirNotas(
      dobles.map((fila) => {
        const { valor, entregado } = fila.guardada;
        return [fila, { ...fila.escrita, valor, entregado }];
      }),
    );
  else if (elegidas)
    ponerFilas(
      abierto,
      abierto.filas.map((fila) => ({ ...fila, sobre: undefined })),
    );
  return elegidas !== undefined;
}
