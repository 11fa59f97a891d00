import { colaDeFoto } from '../comun/datos/foto';
import { datosGuardados, pedirDatos } from './datos';
import { mostrarCodigo } from './dibujo';
import { emitirPorContacto } from './emision';
import { credencial } from './estado';
import { dibujarTarjeta } from './tarjeta';

function mostrarDatos() {
  if (!credencial.datos) return;
  dibujarTarjeta(credencial.datos);
  if (!credencial.abierta) return;
  mostrarCodigo();
  emitirPorContacto(credencial.datos);
}

/**
 * Brings the card up to date. The student's own new photo goes out first, or the school's former one would replace it.
 */
export async function refrescarDatos(): Promise<void> {
  await colaDeFoto.enviar();
  await colaDeFoto.alTerminar();
  const datos = await pedirDatos();
  if (datos) credencial.datos = datos;
  mostrarDatos();
}

/** Shows the device's copy at once, and the school's data as soon as they are here. */
export async function cargarDatos(): Promise<void> {
  credencial.datos = datosGuardados();
  mostrarDatos();
  const alDia = refrescarDatos();
  if (!credencial.datos) await alDia;
  if (!credencial.datos) location.replace('/alumnos/login.html');
}
