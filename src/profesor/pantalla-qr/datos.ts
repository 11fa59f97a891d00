// What the QR centre asks of the server.

import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { pedir } from '../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, registroDe } from '../../runtime/registro';

const PERIODO_PREDETERMINADO = 15;

/** How many seconds a projected code stays, as the school has it. */
export async function pedirPeriodo(): Promise<number> {
  try {
    const segundos = await pedir('/api/qr/admin/configuracion', {
      leer: ({ configuracion }) => numero(registroDe(configuracion), 'TOKEN_REFRESH_SEGUNDOS') ?? 0,
    });
    return segundos > 0 ? Math.trunc(segundos) : PERIODO_PREDETERMINADO;
  } catch (error) {
    console.warn('[Centro QR] Ajustes sin respuesta:', error);
    return PERIODO_PREDETERMINADO;
  }
}

const comoVienen = (crudo: Registro) => crudo;

export const pedirClasesDelDia = (fecha: string): Promise<Registro[]> =>
  pedir('/api/profesor-asistencia/clases-del-dia', {
    filtros: { fecha },
    leer: ({ data }) => listaDe(data, comoVienen),
  });

/** The classes that are open now. */
export const pedirClasesActivas = (): Promise<Registro[]> =>
  pedir('/api/qr/clases-activas', { leer: ({ clases }) => listaDe(clases, comoVienen) });

/** Opens the class. Gives the reason if the server refuses. */
export async function activarClase(idHorarioClase: string): Promise<string | undefined> {
  try {
    await pedir('/api/profesor-clases/activar', { cuerpo: { idHorarioClase }, aunqueSeCierre: true });
  } catch (error) {
    if (error instanceof PeticionRechazada) return error.message;
    console.warn('[Centro QR] Activación sin respuesta:', error);
  }
  return undefined;
}

export const pedirAlumnos = (idClase: string, fecha: string): Promise<Registro[]> =>
  pedir(`/api/profesor-asistencia/lista/${encodeURIComponent(idClase)}`, {
    filtros: { fecha },
    leer: ({ data }) => listaDe(esLista(data) ? data : registroDe(data).alumnos, comoVienen),
  });
