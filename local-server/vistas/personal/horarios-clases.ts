import type { Ciclo, HorarioClase } from '../../modelo/horarios';
import { sinAjuste } from '../../tienda/horarios/ajustes';
import { loQueReemplaza } from '../../tienda/horarios/archivo';
import { type Causa, causasDe, esAula, type Leccion, leccionesDe, seCruzan } from '../../tienda/horarios/choques';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { conSegundos, deHoy, vistaReemplazo } from '../horarios';

type Clase = ReturnType<typeof leccionesDe>[number];

const nombresDe = (tienda: Tienda, { carga, lugar }: Leccion) => ({
  Nombre_Materia: tienda.materiaDe(carga.Id_Materia),
  Nombre_Profesor: tienda.profesores.get(carga.Id_Profesor)?.Nombre_Completo,
  ...nombresDeClase(tienda, carga),
  Aula: esAula(lugar.Aula) ? lugar.Aula : null,
  Hora_Inicio: conSegundos(lugar.Hora_Inicio),
  Hora_Fin: conSegundos(lugar.Hora_Fin),
});

const enOrden = (una: Clase, otra: Clase) => una.lugar.Hora_Inicio.localeCompare(otra.lugar.Hora_Inicio);

/**
 * Gives a lesson of the week. One of another school year than the current names it: last year's, or planned for the
 * next.
 */
export const vistaClase = (tienda: Tienda, clase: Clase) => {
  const { carga, lugar } = clase;
  const ciclo = tienda.cicloDe(carga);
  return {
    ...(ciclo !== tienda.cicloActivo() && { Nombre_Ciclo: ciclo?.Nombre_Ciclo }),
    Id_Horario_Clase: lugar.Id_Horario_Clase,
    Id_Asignacion: lugar.Id_Asignacion,
    Id_Horario: lugar.Id_Horario || null,
    Id_Materia: carga.Id_Materia,
    Clave_Materia: tienda.materias.get(carga.Id_Materia)?.Clave_Materia,
    Id_Profesor: carga.Id_Profesor,
    Id_Grado: carga.Id_Grado,
    Id_Grupo: carga.Id_Grupo,
    Id_Turno: carga.Id_Turno,
    Dia_Semana: lugar.Dia_Semana,
    ...nombresDe(tienda, clase),
    Tiene_Adelantos: Number(lugar.original !== undefined),
  };
};

/** Tells what a timetable that comes as a file replaces in a school year. */
export const vistaRelevo = (tienda: Tienda, semana: readonly Leccion[], ciclo: Ciclo) => ({
  Id_Ciclo: ciclo.Id_Ciclo,
  Nombre_Ciclo: ciclo.Nombre_Ciclo,
  Fecha_Inicio: ciclo.Fecha_Inicio,
  Fecha_Fin: ciclo.Fecha_Fin,
  Grupos: loQueReemplaza(tienda, semana, ciclo.Id_Ciclo).map((grupo) =>
    vistaReemplazo(tienda, grupo, (una) => vistaClase(tienda, una)),
  ),
});

export const vistaSemana = (tienda: Tienda, clases: Clase[], dias: readonly string[]) =>
  dias
    .flatMap((dia) => clases.filter(({ lugar }) => lugar.Dia_Semana === dia).sort(enOrden))
    .map((clase) => vistaClase(tienda, clase));

/** Lists today's lessons, unless there is no school. */
export function vistaProximas(tienda: Tienda) {
  const hoy = tienda.reloj.hoy();
  const suyas = [...tienda.horariosClase.values()].filter((lugar) => tienda.esLectivo(lugar, hoy));
  return deHoy(tienda, suyas, ({ Hora_Inicio, Hora_Fin }) => [Hora_Inicio, Hora_Fin]).map(
    ({ uno, estado, minutos }) => ({
      ...nombresDe(tienda, { carga: tienda.asignacionDe(uno), lugar: uno }),
      Estado_Clase: estado === 'Terminado' ? 'Finalizada' : estado,
      Minutos_Para_Terminar: minutos,
      Tiempo_Restante: null,
    }),
  );
}

export function vistaEstado(horario: HorarioClase) {
  const { Hora_Inicio, Hora_Fin } = sinAjuste(horario);
  return {
    Id_Horario_Clase: horario.Id_Horario_Clase,
    Hora_Inicio_Actual: conSegundos(horario.Hora_Inicio),
    Hora_Fin_Actual: conSegundos(horario.Hora_Fin),
    ...(horario.original && {
      Hora_Inicio_Original: conSegundos(Hora_Inicio),
      Hora_Fin_Original: conSegundos(Hora_Fin),
    }),
    Tiene_Cambios_Aplicados: Number(horario.original !== undefined),
  };
}

function vistaChoque(tienda: Tienda, una: Clase, otra: Clase) {
  const lado = (clase: Clase, cual: 1 | 2) => {
    const { Nombre_Materia, Nombre_Profesor, NomGrado, Grupo, Aula } = nombresDe(tienda, clase);
    return {
      [`Materia_${cual}`]: Nombre_Materia,
      [`Profesor_${cual}`]: Nombre_Profesor,
      [`Grupo_${cual}`]: `${NomGrado} ${Grupo}`,
      [`Aula_${cual}`]: Aula ?? 'Sin aula',
      [`Horario_${cual}`]: `${clase.lugar.Hora_Inicio} - ${clase.lugar.Hora_Fin}`,
    };
  };
  const { Nombre_Profesor, NomGrado, Grupo, Aula } = nombresDe(tienda, una);
  return {
    Dia_Semana: una.lugar.Dia_Semana,
    Nombre_Profesor,
    Grupo: `${NomGrado} ${Grupo}`,
    Aula,
    ...lado(una, 1),
    ...lado(otra, 2),
  };
}

/** Lists every two lessons that are in each other's way, by the times in force. */
export function vistaColisiones(tienda: Tienda) {
  const clases = leccionesDe(tienda).sort(enOrden);
  const choques: { causa: Causa; una: Clase; otra: Clase }[] = [];
  for (const [lugar, una] of clases.entries())
    for (let siguiente = lugar + 1; siguiente < clases.length; siguiente++) {
      const otra = clases[siguiente] as Clase;
      if (otra.lugar.Hora_Inicio >= una.lugar.Hora_Fin) break;
      const causas = causasDe(una, otra).filter(() => seCruzan(tienda, una.carga, otra.carga));
      for (const causa of causas) choques.push({ causa, una, otra });
    }
  const por = (buscada: Causa) =>
    choques.filter(({ causa }) => causa === buscada).map(({ una, otra }) => vistaChoque(tienda, una, otra));
  return {
    totalColisiones: choques.length,
    colisionesDocentes: por('docente'),
    colisionesAulas: por('aula'),
    colisionesGrupos: por('grupo'),
  };
}
