import { normalizarTextoBusqueda } from '../../src/runtime/formato/busqueda';
import { leerHoraDeHorario } from '../../src/runtime/formato/hora-escolar';
import { horaDe, minutosDe } from '../reloj';
import { Rechazo } from '../respuestas';
import { exigir, textoDe } from '../rutas/leer';
import { leerLugar } from '../rutas/leer-horario';
import { type Carga, leccionesDe } from '../tienda/horarios/choques';
import type { LeccionNueva } from '../tienda/horarios/horario';
import { esParteDeSuNombre } from '../tienda/personas/nombre-de-lista';
import { mismaClase, type Tienda } from '../tienda/tienda';
import { filasDelArchivo, type GrupoEscolar, gruposEscolares } from './horario-del-plantel';

type Cuerpo = Record<string, unknown>;

const letrasDe = (texto: unknown) => normalizarTextoBusqueda(texto).replace(/[^a-z\d]/g, '');

/** Tells what a row lacks that was read, and how grave that is. */
function juzgar({ idMateria, idProfesor, profesorTexto }: Cuerpo) {
  if (!idMateria)
    return { estadoValidacion: 'conflicto', advertencias: ['La materia no está en el plan de estudios.'] };
  if (!idProfesor) {
    const motivo = profesorTexto ? `Elige quién es «${profesorTexto}».` : 'Nadie da esta materia a este grupo.';
    return { estadoValidacion: 'advertencia', advertencias: [motivo] };
  }
  return { estadoValidacion: 'valido', advertencias: [] };
}

const TITULO = /^(prof|profr|profa|profra|mtr[oa]|maestr[oa]|lic|ing|arq|psic|dra?|c)(\.\s*|\s+)/i;

/**
 * Finds the teacher whom a file names, with or without title and all surnames, in any order. Where it names none, or
 * several are called so, it is who teaches the subject already; somebody else is left to choose.
 */
function reconocerDocente(tienda: Tienda, escrito: string, actual = ''): string {
  const nombre = normalizarTextoBusqueda(escrito).replace(TITULO, '');
  if (!nombre) return actual;
  const posibles = [...tienda.profesores.values()].filter(
    (uno) => uno.Estado_Prof === 'Activo' && esParteDeSuNombre(nombre, uno.Nombre_Completo),
  );
  const iguales = posibles.filter((uno) => letrasDe(uno.Nombre_Completo) === letrasDe(nombre));
  const llamados = iguales.length ? iguales : posibles;
  const elegido = llamados.find(({ Id_Profesor }) => Id_Profesor === actual) ?? (llamados[1] ? undefined : llamados[0]);
  return elegido?.Id_Profesor ?? '';
}

/** Finds the subject of that name, and its teacher. */
function reconocer(tienda: Tienda, materiaTexto: string, profesorTexto: string, grupo?: GrupoEscolar) {
  const buscada = letrasDe(materiaTexto);
  const materia = [...tienda.materias.values()].find(
    ({ Nombre_Materia, Id_Grado }) =>
      buscada && letrasDe(Nombre_Materia).startsWith(buscada) && (!grupo || Id_Grado === grupo.clase.Id_Grado),
  );
  const asignada =
    grupo && tienda.asignacionesDelGrupo(grupo.clase).find((una) => una.Id_Materia === materia?.Id_Materia);
  const leido = {
    idMateria: materia?.Id_Materia ?? '',
    idProfesor: reconocerDocente(tienda, profesorTexto, asignada?.Id_Profesor),
    materiaTexto,
    profesorTexto,
    idGrupo: grupo?.id ?? '',
  };
  return { ...leido, ...juzgar(leido) };
}

/**
 * Reads hours one after another. Schools write 1:40 after 12:50, and 6:30 after 5:40: no class is given before six.
 */
function lectorDeHoras() {
  let ultima = Number.POSITIVE_INFINITY;
  return (escrita: string): string => {
    const leida = leerHoraDeHorario(escrita);
    if (!leida) return escrita;
    const [minuto, enLaTarde] = [minutosDe(leida), minutosDe(leida) + 12 * 60];
    const esDeTarde = minuto < 6 * 60 || (ultima <= enLaTarde && enLaTarde <= ultima + 60);
    ultima = esDeTarde ? enLaTarde : minuto;
    return horaDe(ultima);
  };
}

const AULA = /\d|^(aula|salon|sala|lab|laboratorio|taller|cancha|patio|biblioteca|auditorio)\b/;

/** Reads a cell's lines: the subject, the teacher and the room. Many schools name only the room, or nobody. */
function leerCelda(celda: string) {
  const [materia = '', ...demas] = celda.split('\n').map((linea) => linea.trim());
  const [profesor = '', aula = ''] = AULA.test(normalizarTextoBusqueda(demas[0])) ? ['', ...demas] : demas;
  return { materia, profesor, aula };
}

/** Parts what stands above a week, as the school's name and the class, from the row with its days and all below. */
function partirSemana(filas: string[][]): [arriba: string[], semana: string[][]] {
  const dias = Math.max(
    filas.findIndex((fila) => fila.some((celda) => /^\s*lunes\s*$/i.test(celda))),
    0,
  );
  return [filas.slice(0, dias).map((fila) => fila.join(' ')), filas.slice(dias)];
}

/**
 * Finds the class that a text names: `Grado 3° Grupo "A" Turno matutino` is "3° A Matutino". The school's key, as in
 * "15DST0003A, turno matutino", names none.
 */
function grupoEn(grupos: GrupoEscolar[], texto: string): GrupoEscolar | undefined {
  const dicho = normalizarTextoBusqueda(texto.replace(/\b(grado|grupo|turno)\b/gi, ''));
  return grupos.find(({ nombre }) => {
    const partes = normalizarTextoBusqueda(nombre).match(/[a-z]+|\d+/g) ?? [];
    return new RegExp(`(?<!\\d)${partes.join('[^a-z\\d]*')}`).test(dicho);
  });
}

/** Reads the template's week, a row for each hour. */
function enLaPlantilla(tienda: Tienda, [titulos = [], ...horas]: string[][], grupo?: GrupoEscolar) {
  const leer = lectorDeHoras();
  return horas.flatMap(([hora = '', ...celdas]) => {
    const [horaInicio, horaFin] = hora
      .trim()
      .split(/\s*[-–]\s*|\s+a\s+/)
      .map(leer);
    return celdas.flatMap((celda, lugar) => {
      const { materia, profesor, aula } = leerCelda(celda);
      if (!materia || /^receso$/i.test(materia)) return [];
      return { dia: titulos[lugar + 1], horaInicio, horaFin, aula, ...reconocer(tienda, materia, profesor, grupo) };
    });
  });
}

/** Stands for any picture: a row of each kind, a day without its accent, an unknown group, a class without an end. */
function enCualquierFoto(tienda: Tienda, [grupo]: GrupoEscolar[]) {
  const suya = leccionesDe(tienda).find(({ carga }) => grupo && mismaClase(carga, grupo.clase));
  const materia = tienda.materias.get(suya?.carga.Id_Materia ?? '')?.Nombre_Materia ?? '';
  const leida = reconocer(tienda, materia, '', grupo);
  const deNadie = { ...leida, idGrupo: '9-Z-MAT', idProfesor: '' };
  return [
    { dia: 'MIERCOLES', horaInicio: '16:00', horaFin: '16:50', aula: '', ...leida },
    { dia: 'Jueves', horaInicio: '16:00', horaFin: '16:50', aula: '', ...deNadie, ...juzgar(deNadie) },
    { dia: 'Viernes', horaInicio: '16:00', aula: '', ...reconocer(tienda, 'Taller de lectura', '', grupo) },
  ];
}

/** Names the subjects to choose from. Schools have a "Matemáticas" in each grade: those are told apart by it. */
function materiasPorNombre({ materias, grados }: Tienda) {
  const todas = [...materias.values()];
  return todas.map(({ Id_Materia: id, Nombre_Materia: nombre, Id_Grado }) => {
    const esUnica = todas.filter((una) => una.Nombre_Materia === nombre).length === 1;
    return { id, nombre: esUnica ? nombre : `${nombre}, ${grados.get(Id_Grado)?.NomGrado ?? Id_Grado}` };
  });
}

/** Reads a week of classes. Its class stands in the file's name, "Horario 3A matutino.xlsx", or above the week. */
export function leerHorarioEnArchivo(tienda: Tienda, cuerpo: Cuerpo) {
  const filas = filasDelArchivo(cuerpo);
  const [arriba, semana] = partirSemana(filas ?? []);
  const grupos = gruposEscolares(tienda);
  const [suyo] = [textoDe(cuerpo.nombreArchivo), ...arriba].flatMap((texto) => grupoEn(grupos, texto) ?? []);
  return {
    catalogos: {
      materias: materiasPorNombre(tienda),
      profesores: [...tienda.profesores.values()].map(({ Id_Profesor: id, Nombre_Completo: nombre }) => ({
        id,
        nombre,
      })),
      grupos: grupos.map(({ id, nombre }) => ({ id, nombre })),
    },
    horarios: filas ? enLaPlantilla(tienda, semana, suyo) : enCualquierFoto(tienda, grupos),
  };
}

/** Reads the draft as staff authorised it. Whatever is wrong is told with the number of its row. */
export function leerBorrador(
  tienda: Tienda,
  filas: Cuerpo[],
  leerCarga: (tienda: Tienda, cuerpo: Cuerpo) => Carga,
): LeccionNueva[] {
  const grupos = gruposEscolares(tienda);
  return filas.map((fila, lugar) => {
    const nombre = `Fila ${lugar + 1}`;
    try {
      const grupo = grupos.find(({ id }) => id === textoDe(fila.idGrupo));
      exigir(grupo, 'Elige el grupo.');
      const carga = leerCarga(tienda, { ...fila, ...grupo.clase });
      return { nombre, carga, lugar: leerLugar(fila.dia, fila.horaInicio, fila.horaFin, fila.aula) };
    } catch (error) {
      if (error instanceof Rechazo) throw new Rechazo(error.codigo, `${nombre}: ${error.message}`);
      throw error;
    }
  });
}
