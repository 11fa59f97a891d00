import type { DispositivoPush } from '../comun/datos/dispositivos';
import { verDetalle } from './detalle';
import { cambiarPagina, dispositivos, preguntarPorBaja, preguntarPorBloqueo, quitarBloqueo } from './lista';

/** Lets callers name a device by its id. One that the list lacks is left alone. */
const conId =
  (hacer: (dispositivo: DispositivoPush) => unknown) =>
  (id: string | number): void => {
    const dispositivo = dispositivos().find((uno) => uno.id === String(id));
    if (dispositivo) void hacer(dispositivo);
  };

const FUNCIONES = {
  cambiarPagina,
  verDetalle: conId(verDetalle),
  bloquearDispositivo: conId(preguntarPorBloqueo),
  desbloquearDispositivo: conId(quitarBloqueo),
  eliminarDispositivo: conId(preguntarPorBaja),
};

export type FuncionesDeDispositivos = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
