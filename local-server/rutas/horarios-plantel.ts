/*
 * Manages the hours at which classes enter and leave: listing, creating, changing, deleting,
 * adjusting and restoring them. Requests are first read into checked values by the leer functions,
 * which throw before the store is touched; the functions of tienda/horarios-plantel then make the
 * change. Answers go the other way through the view functions, which add names and seconds. An
 * entry with an `original` counts as adjusted, and the views derive their flags from that.
 */
import type { HorarioPlantel } from '../modelo/horarios';
import type { Clase, DiaSemana, Hora } from '../modelo/tipos';
import { horaDe, minutosDe } from '../reloj';
import { datos, exito, Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { sinAjuste } from '../tienda/ajustes';
import {
  abrirJornadas,
  ajustarJornada,
  cambiarJornada,
  cerrarJornada,
  type Jornada,
  restaurarJornada,
} from '../tienda/horarios-plantel';
import type { Tienda } from '../tienda/tienda';
import { deHoy } from '../vistas/horarios-de-hoy';
import { bajo } from '../vistas/nombres';
import { exigir, idDe, textoDe } from './leer';

type Cuerpo = Record<string, unknown>;

/**
 * Sunday is left out, so leerDias refuses it. The order here is also the order of the days it
 * returns.
 */
const DIAS: DiaSemana[] = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado'];

/** Databases keep the seconds of a time of day. */
const conSegundos = (hora: Hora) => `${hora}:00`;

/**
 * A code that its table lacks gives an undefined name instead of an error, so one odd entry can't
 * break a whole list.
 */
const nombresDeClase = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Clase) => ({
  NomGrado: tienda.grados.get(Id_Grado)?.NomGrado,
  Grupo: tienda.grupos.get(Id_Grupo)?.Grupo,
  Turno: tienda.turnos.get(Id_Turno)?.Turno,
});

/**
 * Tolerancia is held as minutes after entry but shown as a time of day: entry 07:00 with 15 gives
 * 07:15:00. The formatted times must follow the spread, or the plain ones would overwrite them.
 */
const vistaHorario = (tienda: Tienda, { original, Tolerancia, ...horario }: HorarioPlantel) => ({
  ...horario,
  ...nombresDeClase(tienda, horario),
  Hra_Entrada: conSegundos(horario.Hra_Entrada),
  ...bajo(conSegundos(horaDe(minutosDe(horario.Hra_Entrada) + Tolerancia)), 'Hra_Tolerancia', 'Tolerancia'),
  Hra_Limite: conSegundos(horario.Hra_Limite),
  Hra_Salida: conSegundos(horario.Hra_Salida),
  Tiene_Adelantos: Number(original !== undefined),
});

function vistaEstado(horario: HorarioPlantel) {
  // These are the hours without the adjustment. They are sent only where `original` exists, next
  // to the current ones.
  const { Hra_Entrada, Hra_Salida } = sinAjuste(horario);
  return {
    Id_Horario: horario.Id_Horario,
    Hora_Entrada_Actual: conSegundos(horario.Hra_Entrada),
    Hora_Salida_Actual: conSegundos(horario.Hra_Salida),
    ...(horario.original && {
      Hora_Entrada_Original: conSegundos(Hra_Entrada),
      Hora_Salida_Original: conSegundos(Hra_Salida),
    }),
    Tiene_Cambios_Aplicados: Number(horario.original !== undefined),
  };
}

const proximasSalidas = (tienda: Tienda) =>
  deHoy(tienda, tienda.horariosPlantel.values(), ({ Hra_Entrada, Hra_Salida }) => [Hra_Entrada, Hra_Salida]).map(
    ({ uno, estado, minutos }) => ({
      ...nombresDeClase(tienda, uno),
      Estado_Horario: estado === 'Terminado' ? 'Finalizado' : estado,
      Minutos_Para_Salir: minutos,
      Tiempo_Restante: null,
      Hora_Entrada: conSegundos(uno.Hra_Entrada),
      Hora_Salida: conSegundos(uno.Hra_Salida),
    }),
  );

/** A time of day, whatever date stands before it. */
function leerHora(valor: unknown, nombre: string): Hora {
  // Takes a bare time or one after a T, and drops the seconds: 'T07:05:30' gives 07:05. Neither
  // '7:05' nor '24:00' matches, which leaves hora undefined for the check below.
  const [, hora] = /(?:^|T)(([01]\d|2[0-3]):[0-5]\d)(:\d{2})?$/.exec(textoDe(valor)) ?? [];
  exigir(hora, `Escribe la hora de ${nombre}.`);
  return hora;
}

function leerJornada(tienda: Tienda, cuerpo: Cuerpo): Jornada {
  const [Id_Grado, Id_Grupo, Id_Turno] = ['Id_Grado', 'Id_Grupo', 'Id_Turno'].map((campo) =>
    textoDe(cuerpo[campo]),
  ) as [string, string, string];
  exigir(
    tienda.grados.has(Id_Grado) && tienda.grupos.has(Id_Grupo) && tienda.turnos.has(Id_Turno),
    'Elige el grado, el grupo y el turno.',
  );
  const Hra_Entrada = leerHora(cuerpo.Hra_Entrada, 'entrada');
  const Hra_Salida = leerHora(cuerpo.Hra_Salida, 'salida');
  // Comparing text is enough because leerHora gives two-digit hours. Equal times are refused, and
  // so is a day that runs past midnight.
  exigir(Hra_Entrada < Hra_Salida, 'La hora de entrada debe ser menor que la de salida.');
  const entrada = minutosDe(Hra_Entrada);
  // The tolerance arrives as a time of day and becomes minutes: entry 07:00 and tolerance 07:10
  // give 10. Left out, it is 15, and a limit left out falls 30 minutes after entry, here 07:30.
  return {
    Id_Grado,
    Id_Grupo,
    Id_Turno,
    Hra_Entrada,
    Tolerancia: cuerpo.Tolerancia ? minutosDe(leerHora(cuerpo.Tolerancia, 'tolerancia')) - entrada : 15,
    Hra_Limite: cuerpo.Hra_Limite ? leerHora(cuerpo.Hra_Limite, 'límite') : horaDe(entrada + 30),
    Hra_Salida,
  };
}

function leerDias(...nombres: unknown[]): DiaSemana[] {
  const dias = DIAS.filter((dia) => nombres.some((nombre) => textoDe(nombre) === dia));
  // Comparing the counts catches unknown and repeated days: Lunes with Domingo, or Lunes twice,
  // finds one day for two names and is refused.
  exigir(dias.length > 0 && dias.length === nombres.length, 'Elige días de lunes a sábado.');
  return dias;
}

/** When each class enters and leaves the school. */
export const horariosPlantel: Area = ({ ruta, tienda }) => {
  const horarioDe = ({ id }: { id: string }) => {
    // A blank or non-numeric id becomes NaN, finds no entry and ends in the same refusal as a
    // deleted one.
    const horario = tienda.horariosPlantel.get(idDe(id));
    if (!horario) throw new Rechazo('NO_ENCONTRADO', 'Este horario ya no existe.');
    return horario;
  };

  ruta('GET', '/api/horarios', 'personal:horarios_plantel', () =>
    datos([...tienda.horariosPlantel.values()].map((horario) => vistaHorario(tienda, horario))),
  );

  ruta('GET', '/api/horarios/proximos-salir', 'personal:horarios_plantel', () => datos(proximasSalidas(tienda)));

  ruta('POST', '/api/horarios', 'personal:horarios_plantel', ({ cuerpo }) => {
    // Anything but a list counts as no days, which leerDias refuses.
    const dias = leerDias(...(Array.isArray(cuerpo.Dias) ? cuerpo.Dias : []));
    const nuevos = abrirJornadas(tienda, leerJornada(tienda, cuerpo), dias);
    return datos({ message: `Horarios creados: ${nuevos.length}` });
  });

  ruta('PUT', '/api/horarios/:id', 'personal:horarios_plantel', ({ params, cuerpo }) => {
    // One name goes in, so leerDias either returns exactly one day or throws; the cast rests on
    // that.
    const [dia] = leerDias(cuerpo.DiaSem) as [DiaSemana];
    // The arguments are worked out first, so a missing entry or a bad field throws before anything
    // changes.
    cambiarJornada(tienda, horarioDe(params), leerJornada(tienda, cuerpo), dia);
    return exito();
  });

  ruta('DELETE', '/api/horarios/:id', 'personal:horarios_plantel', ({ params }) => {
    cerrarJornada(tienda, horarioDe(params));
    return exito();
  });

  ruta('GET', '/api/horarios/estado/:id', 'personal:horarios_plantel', ({ params }) =>
    datos(vistaEstado(horarioDe(params))),
  );

  ruta('POST', '/api/horarios/ajustar/:id', 'personal:horarios_plantel', ({ params, cuerpo }) => {
    const entrada = leerHora(cuerpo.nuevaEntrada, 'entrada');
    const salida = leerHora(cuerpo.nuevaSalida, 'salida');
    // The same rule as in leerJornada, repeated because an adjustment brings only the two times.
    exigir(entrada < salida, 'La hora de entrada debe ser menor que la de salida.');
    ajustarJornada(tienda, horarioDe(params), entrada, salida);
    return exito();
  });

  ruta('POST', '/api/horarios/restaurar/:id', 'personal:horarios_plantel', ({ params }) => {
    restaurarJornada(tienda, horarioDe(params));
    return exito();
  });
};
