import type { Evento } from '../../../runtime/datos/calendario';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { idDe } from '../../../runtime/registro';

const DIAS = 7;
const [DOMINGO, SABADO] = [0, 6];

export interface DiaDelMes {
  numero: number;
  esHoy: boolean;
  esFinDeSemana: boolean;
  /** Events that suspend attendance; where there are none, the others. */
  eventos: Evento[];
  esInhabil: boolean;
}

/** Tells whether an event leaves the whole school at home, and not one shift or grade. */
export const suspende = ({ Afecta_Asistencia, Id_Grado, Id_Turno }: Evento): boolean =>
  Boolean(Afecta_Asistencia) && !idDe(Id_Grado) && !idDe(Id_Turno);

function cubre(dia: Date, { Fecha_Inicio, Fecha_Fin }: Evento): boolean {
  const inicio = parseFechaSegura(Fecha_Inicio);
  const fin = parseFechaSegura(Fecha_Fin) ?? inicio;
  return inicio !== null && fin !== null && inicio <= dia && dia <= fin;
}

function leerDia(dia: Date, hoy: Date, eventos: Evento[]): DiaDelMes {
  const suyos = eventos.filter((evento) => cubre(dia, evento));
  const inhabiles = suyos.filter(suspende);
  return {
    numero: dia.getDate(),
    esHoy: dia.getDate() === hoy.getDate(),
    esFinDeSemana: [DOMINGO, SABADO].includes(dia.getDay()),
    eventos: inhabiles.length ? inhabiles : suyos,
    esInhabil: inhabiles.length > 0,
  };
}

/** Gives the weeks of today's month, from Sunday to Saturday. Days of the month before are missing in the first. */
export function semanasDelMes(hoy: Date, eventos: Evento[]): (DiaDelMes | undefined)[][] {
  const [ano, mes] = [hoy.getFullYear(), hoy.getMonth()];
  const antes = new Date(ano, mes, 1).getDay();
  const cuantos = new Date(ano, mes + 1, 0).getDate();
  const casillas = [
    ...Array.from({ length: antes }, () => undefined),
    ...Array.from({ length: cuantos }, (_, lugar) => leerDia(new Date(ano, mes, lugar + 1), hoy, eventos)),
  ];
  return Array.from({ length: Math.ceil(casillas.length / DIAS) }, (_, semana) =>
    casillas.slice(semana * DIAS, (semana + 1) * DIAS),
  );
}

const PROXIMOS = 3;

/** Gives the next events that are still to begin. */
export const proximosEventos = (ahora: Date, eventos: Evento[]): Evento[] =>
  eventos.filter(({ Fecha_Inicio }) => (parseFechaSegura(Fecha_Inicio) ?? 0) >= ahora).slice(0, PROXIMOS);
