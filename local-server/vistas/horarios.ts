import type { Clase, DiaSemana, Hora } from '../modelo/tipos';
import { diaSemana, hora, minutosDe } from '../reloj';
import type { Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';

/** Adds the seconds, which databases keep of a time of day. */
export const conSegundos = (hora: Hora) => `${hora}:00`;

interface DeHoy<Uno> {
  uno: Uno;
  /** By the school's clock. */
  estado: 'En Curso' | 'Pendiente' | 'Terminado';
  /** Minutes until its end, less than 0 since then. */
  minutos: number;
}

const ORDEN = ['En Curso', 'Pendiente', 'Terminado'];

/** Lists what the week has today: first what goes on, then what is to come, then what has ended, the latest first. */
export function deHoy<Uno extends { Dia_Semana: DiaSemana }>(
  tienda: Tienda,
  semana: Iterable<Uno>,
  horasDe: (uno: Uno) => readonly [inicio: Hora, fin: Hora],
): DeHoy<Uno>[] {
  const hoy = diaSemana(tienda.reloj.hoy());
  const ahora = minutosDe(hora(tienda.reloj.ahora()));
  return [...semana]
    .filter(({ Dia_Semana }) => Dia_Semana === hoy)
    .map((uno): DeHoy<Uno> => {
      const [inicio, fin] = horasDe(uno).map(minutosDe) as [number, number];
      const estado = ahora >= fin ? 'Terminado' : ahora >= inicio ? 'En Curso' : 'Pendiente';
      return { uno, estado, minutos: fin - ahora };
    })
    .sort(
      (una, otra) =>
        ORDEN.indexOf(una.estado) - ORDEN.indexOf(otra.estado) || Math.abs(una.minutos) - Math.abs(otra.minutos),
    );
}

/** What a file brings for the week of a class, what it replaces there, and what it leaves. */
export interface Reemplazo<Uno> {
  clase: Clase;
  nuevas: number;
  reemplazadas: readonly Uno[];
  restantes: readonly Uno[];
}

export const vistaReemplazo = <Uno>(
  tienda: Tienda,
  { clase, nuevas, reemplazadas, restantes }: Reemplazo<Uno>,
  vista: (uno: Uno) => object,
) => ({
  ...nombresDeClase(tienda, clase),
  Nuevas: nuevas,
  Reemplazadas: reemplazadas.map(vista),
  Restantes: restantes.map(vista),
});
