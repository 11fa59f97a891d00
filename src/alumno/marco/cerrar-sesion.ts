import { cerrarEnServidor } from '../../runtime/sesion/cierre';
import { CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO } from '../../runtime/sesion/claves';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { dejaPendientes, salirUnaVez } from '../../shell/familia/salida';
import { olvidarIdentidad } from '../comun/datos-propios';
import { cuantosEsperan } from './pendientes';

const FORMULARIO_DE_ENTRADA = '/index.html?mode=alumno&logout=true';

async function salir(): Promise<void> {
  anunciarSalida();
  await cerrarEnServidor();
  olvidarIdentidad();
  await quitarSesion(CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO);
  location.replace(FORMULARIO_DE_ENTRADA);
}

export async function cerrarSesion(): Promise<void> {
  if (await dejaPendientes(cuantosEsperan(), 'registro', 'registros')) await salirUnaVez(salir);
}
