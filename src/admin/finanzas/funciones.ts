import { enviarAvisoCobranza } from './deudores';
import { descargarReciboOficial } from './pagos';

type Id = string | number;

const funciones = (marcar: (id: string) => Promise<void>) => ({
  imprimirRecibo: descargarReciboOficial,
  enviarAvisoCobranza,
  marcarAlertaFinanzasLeida: (id: Id) => marcar(String(id)),
});

export type FuncionesDeFinanzas = ReturnType<typeof funciones>;

export const publicarFunciones = (marcar: (id: string) => Promise<void>): void =>
  void Object.assign(window, funciones(marcar));
