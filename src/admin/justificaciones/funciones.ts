import type { Justificacion } from '../comun/datos/justificaciones';
import { verDetalle } from './detalle';
import { aprobar, eliminar } from './dictamen';
import { conId } from './lista';

const conLaDe = (hacer: (una: Justificacion) => unknown) => (id: string | number) => {
  const una = conId(id);
  if (una) void hacer(una);
};

const FUNCIONES = {
  verDetalle: conLaDe(verDetalle),
  aprobarRapido: conLaDe(aprobar),
  eliminarJustificacion: conLaDe(eliminar),
};

export type FuncionesDeJustificaciones = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
