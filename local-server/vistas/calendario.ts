import { calcularDiasHabiles } from '../../src/runtime/formato/dias-habiles';
import { type Ciclo, type Evento, TIPOS_DE_EVENTO } from '../modelo/horarios';
import { type Alumno, type Dia, dejoLaEscuela } from '../modelo/tipos';
import { fechaDe, sumarDias } from '../reloj';
import type { Tienda } from '../tienda/tienda';

const POR_VENIR = 5;
const DIA_MS = 86_400_000;

export const vistaTipos = () =>
  Object.entries(TIPOS_DE_EVENTO).map(([Clave, [Nombre, Color_Default, Afecta_Asistencia_Default]]) => ({
    Clave,
    Nombre,
    Color_Default,
    Afecta_Asistencia_Default,
  }));

export const vistaEvento = (evento: Evento) => ({
  ...evento,
  Fecha_Fin: evento.Fecha_Fin === evento.Fecha_Inicio ? null : evento.Fecha_Fin,
  Nombre_Tipo: TIPOS_DE_EVENTO[evento.Tipo_Evento][0],
});

/** Gives an entry as calendars on pages take it: they end an event on the day after its last one. */
export const vistaEnCuadricula = (evento: Evento) => ({
  id: evento.Id_Evento,
  title: evento.Titulo,
  start: evento.Fecha_Inicio,
  end: sumarDias(evento.Fecha_Fin, 1),
  color: evento.Color,
  descripcion: evento.Descripcion,
});

/** Tells students and families why there are no classes today, or nothing on a school day. */
export function sinClasesHoy(tienda: Tienda, alumno: Alumno): string | null {
  if (dejoLaEscuela(alumno)) return 'ya no está inscrito';
  const hoy = tienda.reloj.hoy();
  const suspension = tienda.suspension(hoy, alumno);
  if (suspension) return suspension.Titulo;
  if (tienda.sonVacaciones(hoy)) return 'vacaciones';
  return tienda.descansa(alumno, hoy) ? 'fin de semana' : null;
}

const diasHasta = (fecha: Dia, hoy: Dia) => Math.round((fechaDe(fecha).getTime() - fechaDe(hoy).getTime()) / DIA_MS);

function vistaAvance(tienda: Tienda, { Id_Ciclo, Nombre_Ciclo, Fecha_Inicio, Fecha_Fin }: Ciclo) {
  const { totales, transcurridos, porcentaje } = calcularDiasHabiles(Fecha_Inicio, Fecha_Fin, tienda.reloj.hoy());
  return {
    id: Id_Ciclo,
    nombre: Nombre_Ciclo,
    fechaInicio: Fecha_Inicio,
    fechaFin: Fecha_Fin,
    diasHabilesTranscurridos: transcurridos,
    diasHabilesRestantes: totales - transcurridos,
    totalEventos: tienda.eventosCalendario.filter((evento) => evento.Id_Ciclo === Id_Ciclo).length,
    porcentajeAvance: porcentaje,
  };
}

/** The days from Monday to Friday that the calendar takes out of the school year. */
function diasSinAsistencia({ eventosCalendario }: Tienda): Set<Dia> {
  const dias = new Set<Dia>();
  for (const { Afecta_Asistencia, Fecha_Inicio, Fecha_Fin } of eventosCalendario)
    for (let dia = Fecha_Inicio; Afecta_Asistencia && dia <= Fecha_Fin; dia = sumarDias(dia, 1))
      if (calcularDiasHabiles(dia, dia).totales) dias.add(dia);
  return dias;
}

/** Tells how far the active cycles have got, and what the calendar has ahead. */
export function vistaResumen(tienda: Tienda) {
  const hoy = tienda.reloj.hoy();
  const ciclosActivos = tienda.ciclos.filter(({ Es_Activo }) => Es_Activo).map((uno) => vistaAvance(tienda, uno));
  const [principal] = ciclosActivos;
  return {
    ciclosActivos,
    diasHabilesTranscurridos: principal?.diasHabilesTranscurridos ?? 0,
    diasHabilesRestantes: principal?.diasHabilesRestantes ?? 0,
    // Pages show it as a number of days.
    eventosNoLaborables: diasSinAsistencia(tienda).size,
    proximosEventos: tienda.eventosCalendario
      .filter(({ Fecha_Inicio }) => Fecha_Inicio >= hoy)
      .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio))
      .slice(0, POR_VENIR)
      .map((evento) => ({ ...vistaEvento(evento), DiasRestantes: diasHasta(evento.Fecha_Inicio, hoy) })),
  };
}
