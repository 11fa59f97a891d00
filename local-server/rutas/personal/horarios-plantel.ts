/*
 * Answers the staff's requests about the hours at the gate, which a class has once for each
 * weekday. Requests from the form and rows of a file both end up as HorasDelDia, and abrirJornadas
 * opens a whole batch of them at once. The tolerance is stored in minutes after the entry but
 * comes in and goes out as a time of day, so leerHoras and vistaHorario convert it. A file goes
 * through three steps: its rows are read, then reviewed against the present hours, then put in
 * force with the ids of those that give way.
 */
import { mismoTexto } from '../../../src/runtime/formato/busqueda';
import { filasDelArchivo, type GrupoEscolar, gruposEscolares } from '../../archivos-recibidos/horario-del-plantel';
import type { Area } from '../../area';
import type { HorarioPlantel } from '../../modelo/horarios';
import { horaDe, minutosDe } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { sinAjuste } from '../../tienda/horarios/ajustes';
import {
  abrirJornadas,
  ajustarJornada,
  cambiarJornada,
  cerrarJornada,
  type HorasDelDia,
  jornadasQueReemplaza,
  mismoDia,
  restaurarJornada,
} from '../../tienda/horarios/horarios-plantel';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../../vistas/clase';
import { conSegundos, deHoy, vistaReemplazo } from '../../vistas/horarios';
import { bajo } from '../../vistas/nombres';
import { exigir, filasDe, idDe, textoDe } from '../leer';
import { leerCeden, leerClase, leerDia, leerHora } from '../leer-horario';

type Cuerpo = Record<string, unknown>;

/**
 * Takes original, Tolerancia and Desde out of the record, so they don't leave as they are stored.
 * An entry at 07:00 with a tolerance of 10 goes out as 07:10:00, under two names. Tiene_Adelantos
 * is 1 while an adjustment is in force.
 */
const vistaHorario = (tienda: Tienda, { original, Tolerancia, Desde: _, ...horario }: HorarioPlantel) => ({
  ...horario,
  ...nombresDeClase(tienda, horario),
  Hra_Entrada: conSegundos(horario.Hra_Entrada),
  ...bajo(conSegundos(horaDe(minutosDe(horario.Hra_Entrada) + Tolerancia)), 'Hra_Tolerancia', 'Tolerancia'),
  Hra_Limite: conSegundos(horario.Hra_Limite),
  Hra_Salida: conSegundos(horario.Hra_Salida),
  Tiene_Adelantos: Number(original !== undefined),
});

/**
 * The original hours are added only while there is an adjustment; spreading undefined adds
 * nothing. sinAjuste supplies the regular hours.
 */
function vistaEstado(horario: HorarioPlantel) {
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

/**
 * deHoy is told which two fields open and close the day, and its 'Terminado' is renamed
 * 'Finalizado' for this list. Tiempo_Restante is always null; the time left is in
 * Minutos_Para_Salir.
 */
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

/** Reads a day's hours. Without a tolerance or a limit they have the former ones', or else 15 minutes and half an hour. */
function leerHoras({ Hra_Entrada, Tolerancia, Hra_Limite, Hra_Salida }: Cuerpo, anterior?: HorasDelDia) {
  const deTolerancia = anterior?.Tolerancia ?? 15;
  // The limit is carried over as a distance and not as an hour: former hours of 07:00 with a limit
  // of 07:20 give 20 minutes, so a new entry at 08:00 gets 08:20.
  const deLimite = anterior ? minutosDe(anterior.Hra_Limite) - minutosDe(anterior.Hra_Entrada) : 30;
  const entrada = leerHora(Hra_Entrada, 'entrada');
  const salida = leerHora(Hra_Salida, 'salida');
  exigir(entrada < salida, 'La hora de entrada debe ser menor que la de salida.');
  // The request gives a time of day and the record needs minutes: 07:10 with an entry at 07:00
  // becomes 10. A tolerance equal to the entry gives 0 and is refused.
  const tolerancia = Tolerancia ? minutosDe(leerHora(Tolerancia, 'tolerancia')) - minutosDe(entrada) : deTolerancia;
  exigir(tolerancia > 0, 'La tolerancia debe ser posterior a la hora de entrada.');
  return {
    Hra_Entrada: entrada,
    Tolerancia: tolerancia,
    Hra_Limite: Hra_Limite ? leerHora(Hra_Limite, 'límite') : horaDe(minutosDe(entrada) + deLimite),
    Hra_Salida: salida,
  };
}

/**
 * No former hours are passed to leerHoras, so a blank tolerance or limit becomes 15 or 30 minutes
 * here, for a change as well as for new hours.
 */
const leerJornada = (tienda: Tienda, cuerpo: Cuerpo, dia: unknown): HorasDelDia => ({
  ...leerClase(tienda, cuerpo),
  ...leerHoras(cuerpo),
  Dia_Semana: leerDia(dia),
});

/** Stands for any picture: a day without its accent, a group that nobody knows, and a day without an end. */
const enCualquierFoto = (grupo = '') => [
  {
    dia: 'MIERCOLES',
    idGrupo: grupo,
    horaEntrada: '07:00',
    tolerancia: '07:10',
    horaLimite: '07:30',
    horaSalida: '14:00',
  },
  { dia: 'Jueves', idGrupo: '9-Z-MAT', horaEntrada: '07:00', horaSalida: '14:00' },
  { dia: 'Viernes', idGrupo: grupo, horaEntrada: '07:00' },
];

/** Reads the rows below the template's titles. */
const enLaPlantilla = (grupos: GrupoEscolar[], [, ...filas]: string[][]) =>
  filas
    .filter((fila) => fila.some(Boolean))
    .map(([grupo, turno, dia, horaEntrada, tolerancia, horaLimite, horaSalida]) => ({
      dia,
      idGrupo: grupos.find(({ nombre }) => mismoTexto(nombre, `${grupo} ${turno}`))?.id,
      horaEntrada,
      tolerancia,
      horaLimite,
      horaSalida,
    }));

/**
 * Turns the rows of a file into hours, and stops at the first row that can't be read. Since
 * nothing is written here, a bad row leaves the timetable as it was.
 */
function leerBorrador(tienda: Tienda, filas: Cuerpo[]): HorasDelDia[] {
  const grupos = gruposEscolares(tienda);
  return filas.map(({ dia, idGrupo, horaEntrada, tolerancia, horaLimite, horaSalida }, lugar) => {
    try {
      const grupo = grupos.find(({ id }) => id === textoDe(idGrupo));
      exigir(grupo, 'Elige el grupo.');
      const horas = {
        Hra_Entrada: horaEntrada,
        Tolerancia: tolerancia,
        Hra_Limite: horaLimite,
        Hra_Salida: horaSalida,
      };
      const cual = { ...grupo.clase, Dia_Semana: leerDia(dia) };
      // The hours that the class has on that day now, if any; a row without tolerance or limit
      // takes over theirs.
      const anterior = [...tienda.horariosPlantel.values()].find((una) => mismoDia(una, cual));
      return { ...cual, ...leerHoras(horas, anterior) };
    } catch (error) {
      // Puts the row's number before the message and keeps the code, so the answer's status stays
      // the same. Rows count from 1 for people: index 1 becomes "Fila 2". Any other error passes
      // through unchanged.
      if (error instanceof Rechazo) throw new Rechazo(error.codigo, `Fila ${lugar + 1}: ${error.message}`);
      throw error;
    }
  });
}

export const horariosPlantel: Area = ({ ruta, tienda }) => {
  const horarioDe = ({ id }: { id: string }) => {
    const horario = tienda.horariosPlantel.get(idDe(id));
    if (!horario) throw new Rechazo('NO_ENCONTRADO', 'Este horario ya no existe.');
    return horario;
  };

  ruta('GET', '/api/horarios', 'personal:horarios_plantel', () =>
    datos([...tienda.horariosPlantel.values()].map((horario) => vistaHorario(tienda, horario))),
  );

  ruta('GET', '/api/horarios/proximos-salir', 'personal:horarios_plantel', () => datos(proximasSalidas(tienda)));

  ruta('POST', '/api/horarios', 'personal:horarios_plantel', ({ cuerpo }) => {
    const dias: unknown[] = Array.isArray(cuerpo.Dias) ? cuerpo.Dias : [];
    exigir(dias.length, 'Elige al menos un día.');
    // Every day is read before the first is opened, and no hours are named to give way, so one
    // occupied day refuses them all.
    const nuevos = abrirJornadas(
      tienda,
      dias.map((dia) => leerJornada(tienda, cuerpo, dia)),
    );
    return datos({ message: `Horarios creados: ${nuevos.length}` });
  });

  // A change names its single day in DiaSem, where new hours list theirs in Dias.
  ruta('PUT', '/api/horarios/:id', 'personal:horarios_plantel', ({ params, cuerpo }) => {
    cambiarJornada(tienda, horarioDe(params), leerJornada(tienda, cuerpo, cuerpo.DiaSem));
    return exito();
  });

  ruta('DELETE', '/api/horarios/:id', 'personal:horarios_plantel', ({ params }) => {
    cerrarJornada(tienda, horarioDe(params));
    return exito();
  });

  ruta('GET', '/api/horarios/estado/:id', 'personal:horarios_plantel', ({ params }) =>
    datos(vistaEstado(horarioDe(params))),
  );

  // Takes only entry and exit; tolerance and limit move along with the entry. The regular hours
  // are kept for the restore.
  ruta('POST', '/api/horarios/ajustar/:id', 'personal:horarios_plantel', ({ params, cuerpo }) => {
    const entrada = leerHora(cuerpo.nuevaEntrada, 'entrada');
    const salida = leerHora(cuerpo.nuevaSalida, 'salida');
    exigir(entrada < salida, 'La hora de entrada debe ser menor que la de salida.');
    ajustarJornada(tienda, horarioDe(params), entrada, salida);
    return exito();
  });

  ruta('POST', '/api/horarios/restaurar/:id', 'personal:horarios_plantel', ({ params }) => {
    restaurarJornada(tienda, horarioDe(params));
    return exito();
  });

  ruta('POST', '/api/horarios/ia-analizar', 'personal:horarios_plantel', ({ cuerpo }) => {
    const filas = filasDelArchivo(cuerpo);
    const grupos = gruposEscolares(tienda);
    // When the file yields no rows, as with a picture, fixed sample rows are answered with the
    // school's first group in them. In a school without groups the parameter's default applies.
    return {
      success: true,
      catalogos: { grupos: grupos.map(({ id, nombre }) => ({ id, nombre })) },
      horarios: filas ? enLaPlantilla(grupos, filas) : enCualquierFoto(grupos[0]?.id),
    };
  });

  // Review and final step share this reading, so both see the same hours and give the same
  // refusals.
  const leerFilas = (horarios: unknown) => {
    const filas = filasDe(horarios);
    exigir(filas.length, 'No hay jornadas para implementar.');
    return leerBorrador(tienda, filas);
  };
  ruta('POST', '/api/horarios/ia-revisar', 'personal:horarios_plantel', ({ cuerpo }) => {
    const grupos = jornadasQueReemplaza(tienda, leerFilas(cuerpo.horarios));
    // The groups come in a list of one, where the review of class timetables has an entry for each
    // cycle.
    return datos([
      { Grupos: grupos.map((grupo) => vistaReemplazo(tienda, grupo, (una) => vistaHorario(tienda, una))) },
    ]);
  });
  ruta('POST', '/api/horarios/ia-implementar', 'personal:horarios_plantel', ({ cuerpo }) => {
    const semana = leerFilas(cuerpo.horarios);
    // The ids in the request say which present hours give way. These may include days that the
    // file leaves out, which are then closed without a successor.
    const creados = abrirJornadas(tienda, semana, leerCeden(tienda.horariosPlantel, cuerpo));
    return { success: true, creados: creados.map((horario) => vistaHorario(tienda, horario)) };
  });
};
