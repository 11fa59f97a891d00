// What the QR centre asks of the server.

import { esLista, esRegistro, primero, type Registro } from '../../runtime/registro';
import { consultar, enviar } from '../comun/pedir';

const PERIODO_PREDETERMINADO = 15;

/** How many seconds a projected code stays, as the school has it. */
export async function pedirPeriodo(): Promise<number> {
  try {
    const { configuracion } = await consultar<never, { configuracion: Registro }>('/api/qr/admin/configuracion');
    const segundos = Number.parseInt(String(configuracion?.TOKEN_REFRESH_SEGUNDOS), 10);
    return segundos > 0 ? segundos : PERIODO_PREDETERMINADO;
  } catch (error) {
    console.warn('[Centro QR] Ajustes sin respuesta:', error);
    return PERIODO_PREDETERMINADO;
  }
}

export async function pedirClasesDelDia(fecha: string): Promise<Registro[]> {
  const { success, data } = await consultar<Registro[]>(`/api/profesor-asistencia/clases-del-dia?fecha=${fecha}`);
  return success && esLista(data) ? data : [];
}

/** The classes that are open now. */
export async function pedirClasesActivas(): Promise<Registro[]> {
  const { clases } = await consultar<never, { clases: Registro[] }>('/api/qr/clases-activas');
  return esLista(clases) ? clases : [];
}

/** Opens the class. Gives the reason if the server refuses. */
export async function activarClase(idHorarioClase: string): Promise<string | undefined> {
  try {
    const { success, message } = await enviar('/api/profesor-clases/activar', { idHorarioClase });
    return success ? undefined : message;
  } catch (error) {
    console.warn('[Centro QR] Activación sin respuesta:', error);
    return undefined;
  }
}

export async function pedirAlumnos(idClase: string, fecha: string): Promise<Registro[]> {
  const { data } = await consultar<Registro>(
    `/api/profesor-asistencia/lista/${encodeURIComponent(idClase)}?fecha=${fecha}`,
  );
  const alumnos = esRegistro(data) && !esLista(data) ? primero(data, 'alumnos') : data;
  return esLista(alumnos) ? alumnos : [];
}
