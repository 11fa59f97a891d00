import { idDe } from '../../runtime/registro';
import type { Incidencia } from '../comun/datos/incidencias';
import { firmar } from './firma';

const funcionesDe = (mostradas: () => Incidencia[]) => ({
  firmarEnterado(id: string | number) {
    const una = mostradas().find((otra) => otra.id === idDe(id));
    if (una?.porFirmar) void firmar(una);
  },
});

export type FuncionesDeIncidencias = ReturnType<typeof funcionesDe>;

export const publicarFunciones = (mostradas: () => Incidencia[]): void =>
  void Object.assign(window, funcionesDe(mostradas));
