// The students of the class that is being scanned.

import { hoy } from '../../../runtime/formato/fecha';
import { alumnosGuardados } from '../../comun/copias-de-clases';
import { type Alumno, copiarAlumno } from '../../comun/datos/alumnos';
import { pedirAlumnos } from '../../comun/datos/listas';
import { copias, sinConexion } from '../../comun/dispositivo';

let elegida = '';
let alumnos: Alumno[] = [];

export const alumnosDe = (idClase: string): Alumno[] => (idClase === elegida ? alumnos : []);

/** Loads a class's students from the device, then from the server. Never fails. */
export async function precargarAlumnosClase(idClase: string): Promise<void> {
  if (!idClase) return;
  if (idClase !== elegida) alumnos = [];
  elegida = idClase;
  const poner = (lista: Alumno[]) => {
    if (lista.length && idClase === elegida) alumnos = lista;
  };
  const db = copias();
  if (!alumnos.length) poner((await alumnosGuardados({ idClase })) ?? []);
  if (sinConexion()) return;
  try {
    const pedido = await db?.empezarPedido();
    const lista = await pedirAlumnos({ idClase, fecha: hoy() });
    poner(lista);
    if (pedido && lista.length) await db?.archivarLista(idClase, lista.map(copiarAlumno), pedido);
  } catch (error) {
    console.warn('[Centro QR] Alumnos sin respuesta del servidor:', error);
  }
}
