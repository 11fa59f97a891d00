import { coincide } from '../../runtime/formato/busqueda';
import type { Expediente } from './expedientes';
import type { Semaforo } from './puntaje';

export interface Filtros {
  semaforo: Semaforo | 'TODOS';
  patron: 'TODOS' | 'STEM' | 'RACHA' | 'MULTIDIMENSIONAL';
  busqueda: string;
}

export const SIN_FILTROS: Filtros = { semaforo: 'TODOS', patron: 'TODOS', busqueda: '' };

const DIAS_DE_RACHA = 4;

const tienePatron = ({ patronRiesgo, diasSinAsistir }: Expediente, patron: Filtros['patron']): boolean => {
  if (patron === 'STEM') return patronRiesgo.includes('STEM');
  if (patron === 'RACHA') return patronRiesgo.includes('racha') || diasSinAsistir >= DIAS_DE_RACHA;
  return patron !== 'MULTIDIMENSIONAL' || patronRiesgo.includes('multidimensional');
};

const nombra = ({ nombre, matricula, carrera, materiaCritica }: Expediente, busqueda: string): boolean =>
  coincide(busqueda, nombre, matricula, carrera, materiaCritica);

export const filtrar = (expedientes: readonly Expediente[], { semaforo, patron, busqueda }: Filtros): Expediente[] =>
  expedientes.filter(
    (expediente) =>
      (semaforo === 'TODOS' || expediente.semaforo === semaforo) &&
      tienePatron(expediente, patron) &&
      nombra(expediente, busqueda),
  );
