import { agrupar } from '../../src/runtime/agrupar';
import type { Asignacion, Materia } from '../modelo/horarios';
import type { Clase, DiaSemana, Hora, Profesor } from '../modelo/tipos';
import { diaSemana, horaDe, minutosDe, sumarDias } from '../reloj';
import type { Tienda } from '../tienda/tienda';
import { GRADOS, MATERIAS } from './materias';
import { GRADO_EN_CURSO, type Plan } from './planes';

const LECCIONES = 7;
const MINUTOS = 50;
const DIAS: DiaSemana[] = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado'];
const ENTRADA: Record<string, Hora> = { MAT: '07:00', VES: '13:30' };

interface DiaDeClases {
  /** Minutes into the day at which its first lesson begins. */
  entrada: number;
  /** Place of the lesson that is on when the server starts. */
  enCurso: number;
}

function diaEnCurso(ahora: Date): DiaDeClases {
  const ultimoInicio = 24 * 60 - MINUTOS - 1;
  const minuto = ahora.getHours() * 60 + ahora.getMinutes();
  const inicio = Math.min(minuto - (minuto % 5), ultimoInicio);
  const caben = Math.floor((ultimoInicio - inicio) / MINUTOS);
  const enCurso = Math.min(Math.max(2, LECCIONES - 1 - caben), Math.floor(inicio / MINUTOS));
  return { enCurso, entrada: inicio - enCurso * MINUTOS };
}

/**
 * Gives the week of the classes that are on when the server starts: each day is like that one. Where that one has no
 * lesson left, the next day begins at midnight, for who works on. Sunday is a school day only if it is one of these
 * two.
 */
function semanaEnCurso({ siembra, diaDeSiembra }: Tienda): Map<DiaSemana, DiaDeClases> {
  const comoHoy = diaEnCurso(siembra);
  const semana = new Map(DIAS.map((dia) => [dia, comoHoy]));
  semana.set(diaSemana(diaDeSiembra), comoHoy);
  if (comoHoy.enCurso === LECCIONES - 1) semana.set(diaSemana(sumarDias(diaDeSiembra, 1)), { entrada: 0, enCurso: 1 });
  return semana;
}

export function sembrarHorarios(tienda: Tienda, plan: Plan) {
  GRADOS.forEach((NomGrado, lugar) => {
    const Id_Grado = String(lugar + 1);
    tienda.grados.set(Id_Grado, {
      Id_Grado,
      NomGrado,
      Nivel_Educativo: 'BACHILLERATO',
      Tipo_Periodo: 'SEMESTRE',
      Numero_Orden: lugar + 1,
      Duracion_Meses: 6,
      Es_Ultimo_Nivel: lugar === GRADOS.length - 1,
      Activo: true,
      Permite_Reinscripcion: lugar < GRADOS.length - 1,
    });
  });
  for (const Grupo of new Set(['A', 'B', 'C', ...plan.clases.map(({ Id_Grupo }) => Id_Grupo)]))
    tienda.grupos.set(Grupo, { Id_Grupo: Grupo, Grupo });
  tienda.turnos.set('MAT', { Id_Turno: 'MAT', Turno: 'Matutino' });
  tienda.turnos.set('VES', { Id_Turno: 'VES', Turno: 'Vespertino' });

  const porGrado = agrupar(plan.clases, ({ Id_Grado }) => Id_Grado);
  const profesores = [...tienda.profesores.values()];
  const cuantos = Math.floor(profesores.length / porGrado.length);
  // The teachers of the class going on come first: the account `docente` is the first of all.
  porGrado.sort(([uno], [otro]) => Number(otro === GRADO_EN_CURSO) - Number(uno === GRADO_EN_CURSO));
  porGrado.forEach(([Id_Grado, clases], lugar) => {
    const planta = profesores.slice(lugar * cuantos, (lugar + 1) * cuantos);
    const materias = abrirMaterias(tienda, Id_Grado);
    for (const [grupos, suyos] of repartir(clases, planta))
      new HorarioDeGrupos(tienda, clases, grupos, suyos, materias).sembrar();
  });
}

function abrirMaterias(tienda: Tienda, Id_Grado: string): Materia[] {
  return (MATERIAS[Id_Grado] ?? []).map((Nombre_Materia, lugar) => {
    const materia = {
      Id_Materia: `M${tienda.nuevoId()}`,
      Nombre_Materia,
      Clave_Materia: `${Nombre_Materia.slice(0, 3).toUpperCase()}-${Id_Grado}0${lugar + 1}`,
      Id_Grado,
      Descripcion: `Programa de ${Nombre_Materia}`,
    };
    tienda.materias.set(materia.Id_Materia, materia);
    return materia;
  });
}

/** Parts a grade with many groups: every few of them have teachers of their own. */
function repartir(clases: Clase[], planta: Profesor[]): [Clase[], Profesor[]][] {
  const partes = Math.ceil(clases.length / LECCIONES);
  const cuantos = Math.floor(planta.length / partes);
  return Array.from({ length: partes }, (_, parte) => [
    clases.slice(parte * LECCIONES, (parte + 1) * LECCIONES),
    planta.slice(parte * cuantos, (parte + 1) * cuantos),
  ]);
}

/** The timetable of some groups of a grade, with teachers of their own. No two groups have the same one at a time. */
class HorarioDeGrupos {
  constructor(
    readonly tienda: Tienda,
    readonly delGrado: Clase[],
    readonly grupos: Clase[],
    readonly planta: Profesor[],
    readonly materias: Materia[],
  ) {}

  sembrar() {
    this.grupos.forEach((clase, grupo) => {
      const semana = clase.Id_Grado === GRADO_EN_CURSO ? semanaEnCurso(this.tienda) : null;
      const dias = semana ? [...semana.keys()] : DIAS.slice(0, 5);
      const aula = this.delGrado.indexOf(clase) + 1;
      dias.forEach((Dia_Semana, dia) => {
        const enCurso = semana?.get(Dia_Semana);
        const entrada = enCurso?.entrada ?? minutosDe(ENTRADA[clase.Id_Turno] ?? '07:00');
        const Id_Horario = this.#abrirPlantel(clase, Dia_Semana, entrada);
        for (let leccion = 0; leccion < LECCIONES; leccion++) {
          const inicio = entrada + leccion * MINUTOS;
          const { profesor, materia } = enCurso
            ? this.#delGradoEnCurso(grupo, dia, leccion, enCurso.enCurso)
            : this.#turnado(this.planta, this.materias, grupo, dia, leccion);
          const Id_Horario_Clase = this.tienda.nuevoId();
          this.tienda.horariosClase.set(Id_Horario_Clase, {
            Id_Horario_Clase,
            Id_Asignacion: this.#asignar(clase, profesor, materia).Id_Asignacion,
            Id_Horario,
            Dia_Semana,
            Hora_Inicio: horaDe(inicio),
            Hora_Fin: horaDe(inicio + MINUTOS),
            Aula: `A-${clase.Id_Grado}${String(aula).padStart(2, '0')}`,
          });
        }
      });
    });
  }

  /** Has `docente` give the first class this lesson and the one before, and the next class another one. */
  #delGradoEnCurso(grupo: number, dia: number, leccion: number, enCurso: number) {
    const [docente, ...demas] = this.planta;
    const [materia, ...otras] = this.materias;
    const aparte = [enCurso + 2, enCurso + 1, enCurso - 2].find((una) => una >= 0 && una < LECCIONES);
    const daClase =
      (grupo === 0 && (leccion === enCurso || leccion === enCurso - 1)) ||
      (grupo === Math.min(1, this.grupos.length - 1) && leccion === aparte);
    return daClase && docente && materia
      ? { profesor: docente, materia }
      : this.#turnado(demas, otras, grupo, dia, leccion);
  }

  #turnado(planta: Profesor[], materias: Materia[], grupo: number, dia: number, leccion: number) {
    const turno = (leccion + dia + grupo) % planta.length;
    const suyas = materias.filter((_, lugar) => lugar % planta.length === turno);
    return {
      profesor: planta[turno] as Profesor,
      materia: suyas[(leccion + grupo + Math.floor(dia / 2)) % suyas.length] as Materia,
    };
  }

  #abrirPlantel(clase: Clase, Dia_Semana: DiaSemana, entrada: number) {
    const Id_Horario = this.tienda.nuevoId();
    this.tienda.ponerJornada({
      Id_Horario,
      ...clase,
      Dia_Semana,
      Hra_Entrada: horaDe(entrada),
      Tolerancia: 10,
      Hra_Limite: horaDe(entrada + 20),
      Hra_Salida: horaDe(entrada + LECCIONES * MINUTOS),
    });
    return Id_Horario;
  }

  #asignar(clase: Clase, profesor: Profesor, materia: Materia): Asignacion {
    const clave = [clase.Id_Grupo, clase.Id_Turno, materia.Id_Materia, profesor.Id_Profesor].join('-');
    let asignacion = this.tienda.asignaciones.get(clave);
    if (!asignacion) {
      asignacion = {
        Id_Asignacion: clave,
        Id_Profesor: profesor.Id_Profesor,
        Id_Materia: materia.Id_Materia,
        ...clase,
        Periodo_Escolar: this.tienda.cicloDeSiembra.Id_Ciclo,
        Horas_Semana: 0,
        Activo: true,
      };
      this.tienda.asignaciones.set(clave, asignacion);
    }
    asignacion.Horas_Semana++;
    return asignacion;
  }
}
