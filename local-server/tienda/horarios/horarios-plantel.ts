import type { HorarioPlantel } from '../../modelo/horarios';
import { type Clase, claveDeClase, type Dia, type Hora } from '../../modelo/tipos';
import { diaSemana, hora, horaDe, masTarde, minutosDe, momento, sumarDias } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { anunciarHorario } from '../asistencia/anuncios';
import { mismaClase, type Tienda } from '../tienda';
import { ajustar, restaurar, sinAjuste } from './ajustes';

/** A class's hours on one day of the week, as the school decides on them. */
export type HorasDelDia = Omit<HorarioPlantel, 'Id_Horario' | 'original' | 'Desde' | 'Hasta'>;

type DiaDeClase = Clase & Pick<HorasDelDia, 'Dia_Semana'>;

export const mismoDia = (una: DiaDeClase, otra: DiaDeClase) =>
  una.Dia_Semana === otra.Dia_Semana && mismaClase(una, otra);

/** Refuses second hours for a class on the same day. */
function exigirLibre(jornada: HorasDelDia, otras: Iterable<HorasDelDia>) {
  const { Id_Grado, Id_Grupo, Dia_Semana } = jornada;
  for (const otra of otras)
    if (otra !== jornada && mismoDia(otra, jornada))
      throw new Rechazo(
        'CONFLICTO',
        `El grupo ${Id_Grado} ${Id_Grupo} ya tiene horario el ${Dia_Semana.toLowerCase()}.`,
      );
}

function abrirJornada(tienda: Tienda, jornada: HorasDelDia): HorarioPlantel {
  const nuevo = { ...jornada, Id_Horario: tienda.nuevoId(), Desde: momento(tienda.reloj.ahora()) };
  tienda.ponerJornada(nuevo);
  anunciarHorario(tienda, nuevo);
  return nuevo;
}

/** Opens all these days or none, in the place of hours that go. */
export function abrirJornadas(
  tienda: Tienda,
  jornadas: HorasDelDia[],
  ceden: readonly HorarioPlantel[] = [],
): HorarioPlantel[] {
  const quedan = [...tienda.horariosPlantel.values()].filter((una) => !ceden.includes(una));
  for (const jornada of jornadas) exigirLibre(jornada, [...quedan, ...jornadas]);
  for (const una of ceden) if (!jornadas.some((jornada) => mismoDia(una, jornada))) cerrarJornada(tienda, una);
  return jornadas.map((jornada) => {
    const anterior = ceden.find((una) => mismoDia(una, jornada));
    return anterior ? cambiarJornada(tienda, anterior, jornada) : abrirJornada(tienda, jornada);
  });
}

/** Tells class by class which hours a week from a file replaces, and which are of days that it doesn't name. */
export function jornadasQueReemplaza(tienda: Tienda, semana: readonly HorasDelDia[]) {
  const clases = new Map(semana.map((una) => [claveDeClase(una), una]));
  return [...clases.values()].map((clase) => {
    const suyas = [...tienda.horariosPlantel.values()].filter((una) => mismaClase(una, clase));
    const seReemplaza = (una: HorarioPlantel) => semana.some((nueva) => mismoDia(nueva, una));
    return {
      clase,
      nuevas: semana.filter((una) => mismaClase(una, clase)).length,
      reemplazadas: suyas.filter(seReemplaza),
      restantes: suyas.filter((una) => !seReemplaza(una)),
    };
  });
}

/** Keeps the hours that held up to a day: the past goes by them. */
function guardarPasado(tienda: Tienda, horario: HorarioPlantel, Hasta: Dia) {
  const pasado = { ...horario, Hasta };
  restaurar(pasado);
  tienda.ponerJornada(pasado);
}

/** Moves a day's hours for a while. The limit keeps its distance from the entry. */
function moverHoras(horario: HorarioPlantel, Hra_Entrada: Hora, Hra_Salida: Hora) {
  const { Hra_Entrada: entrada, Hra_Limite: limite, Hra_Salida: salida } = sinAjuste(horario);
  const Hra_Limite = horaDe(minutosDe(Hra_Entrada) + minutosDe(limite) - minutosDe(entrada));
  ajustar(
    horario,
    { Hra_Entrada: entrada, Hra_Limite: limite, Hra_Salida: salida },
    { Hra_Entrada, Hra_Limite, Hra_Salida },
  );
}

/** Changes a day's own hours. One that is moved for a while stays so, unless it is another day from now on. */
export function cambiarJornada(tienda: Tienda, anterior: HorarioPlantel, jornada: HorasDelDia): HorarioPlantel {
  const otras = [...tienda.horariosPlantel.values()].filter((otra) => otra !== anterior);
  exigirLibre(jornada, otras);
  const hoy = tienda.reloj.hoy();
  guardarPasado(tienda, anterior, hoy);
  const Desde = mismoDia(anterior, jornada) ? masTarde(hoy, anterior.Desde) : momento(tienda.reloj.ahora());
  const horario: HorarioPlantel = { ...jornada, Id_Horario: anterior.Id_Horario, Desde };
  const propio = sinAjuste(anterior);
  const [entrada, salida] = (['Hra_Entrada', 'Hra_Salida'] as const).map((hora) =>
    propio[hora] === jornada[hora] ? anterior[hora] : jornada[hora],
  ) as [Hora, Hora];
  const sigueMovida = entrada !== jornada.Hra_Entrada || salida !== jornada.Hra_Salida;
  if (sigueMovida && mismoDia(anterior, jornada) && entrada < salida) moverHoras(horario, entrada, salida);
  tienda.ponerJornada(horario);
  for (const clase of [anterior, horario]) anunciarHorario(tienda, clase);
  return horario;
}

export function cerrarJornada(tienda: Tienda, horario: HorarioPlantel) {
  const hoy = tienda.reloj.hoy();
  const haEmpezado = horario.Dia_Semana === diaSemana(hoy) && horario.Hra_Entrada <= hora(tienda.reloj.ahora());
  guardarPasado(tienda, horario, haEmpezado ? sumarDias(hoy, 1) : hoy);
  tienda.quitarJornada(horario);
  anunciarHorario(tienda, horario);
}

export function ajustarJornada(tienda: Tienda, horario: HorarioPlantel, entrada: Hora, salida: Hora) {
  moverHoras(horario, entrada, salida);
  anunciarHorario(tienda, horario);
}

export function restaurarJornada(tienda: Tienda, horario: HorarioPlantel) {
  restaurar(horario);
  anunciarHorario(tienda, horario);
}
