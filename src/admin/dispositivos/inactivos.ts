import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { pluralizar } from '../../runtime/formato/texto';
import { limpiar } from '../comun/datos/dispositivos';
import { DIAS_SIN_USO, sobra } from './actividad';
import { cargarDispositivos, dispositivos } from './lista';

/** Gives how many devices are gone since; nothing where the new list did not come. */
async function contarLosQueSeFueron(): Promise<number | undefined> {
  const antes = dispositivos();
  await cargarDispositivos();
  const quedan = dispositivos();
  if (quedan === antes) return undefined;
  const ids = new Set(quedan.map(({ id }) => id));
  return antes.filter(({ id }) => !ids.has(id)).length;
}

/** Takes away the devices that nobody uses any more, and the blocked ones. */
export async function limpiarInactivos(): Promise<void> {
  const cuantos = dispositivos().filter(sobra).length;
  if (!cuantos) {
    await abrirDialogo({ icono: 'info', titulo: 'Info', texto: 'No hay dispositivos inactivos para limpiar' });
    return;
  }
  const [seEliminaran, llevan, estan] =
    cuantos === 1 ? ['Se eliminará', 'lleva', 'está bloqueado'] : ['Se eliminarán', 'llevan', 'están bloqueados'];
  await preguntarYHacer({
    titulo: '¿Limpiar dispositivos inactivos?',
    contenido: html`${seEliminaran} <strong>${pluralizar(cuantos, 'dispositivo', 'dispositivos')}</strong> que ${llevan} más de ${DIAS_SIN_USO} días sin actividad o ${estan}.`,
    confirmar: 'Sí, limpiar',
    tono: 'peligro',
    async hacer() {
      await limpiar(DIAS_SIN_USO);
      return contarLosQueSeFueron();
    },
    hecho: (idos) => ({
      mensaje:
        idos === undefined
          ? 'Dispositivos inactivos eliminados'
          : pluralizar(idos, 'dispositivo eliminado', 'dispositivos eliminados'),
      dura: 2000,
    }),
  });
}
