import { leerClaseSemanal } from '../comun/datos/horario';
import { abrirModalAgregar, cerrarModalAgregar } from './agregar';
import { abrirModalEscanearIA, cerrarModalEscanearIA } from './escaneo/escaneo';
import { cargarHorario, renderizarHorarioEstructura } from './horario';
import { abrirModalMover, cerrarModalMover } from './mover';

const FUNCIONES = {
  abrirModalAgregar,
  abrirModalEscanearIA,
  /** Expects a class as the server writes it. */
  abrirModalMover: (fila: Parameters<typeof leerClaseSemanal>[0]) => abrirModalMover(leerClaseSemanal(fila)),
  cargarHorario,
  cerrarModalAgregar,
  cerrarModalEscanearIA,
  cerrarModalMover,
  renderizarHorarioEstructura,
};

export type FuncionesDelHorario = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
