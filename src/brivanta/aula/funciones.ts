import type { Progreso } from '../comun/datos/progreso';
import type { Participante } from '../comun/datos/sesion';
import { cargarProgresoAula, cerrarSesion, mostrarAlertaAula } from './carga';
import { reenviar } from './reenvio';
import { actualizarUIConProgreso, configurarModuloCard, formatearEstadoCertificado } from './vista';

const FUNCIONES = {
  cargarProgresoAula,
  cerrarSesion,
  mostrarAlertaAula,
  async sincronizarIntentosPendientesAula(user: Participante, progreso: Progreso, token: string): Promise<Progreso> {
    await reenviar(user, progreso, token);
    return progreso;
  },
  actualizarUIConProgreso,
  configurarModuloCard,
  formatearEstadoCertificado,
};

/** Functions that callers outside of this repository find in the classroom. */
export type FuncionesDelAula = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
