import type { Area } from '../../area';
import type { Asignacion } from '../../modelo/horarios';
import type { Cuenta } from '../../modelo/tipos';
import { horaDe, minutosDe } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import type { Lugar } from '../../tienda/horarios/choques';
import { agregarClase, horaLibre, moverClase } from '../../tienda/horarios/horario';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../../vistas/clase';
import { exigir, filasDe, leerHorario, textoDe } from '../leer';
import { leerLugar } from '../leer-horario';

type Docente = Extract<Cuenta, { portal: 'profesor' }>;
type Cuerpo = Record<string, unknown>;

/** Lists what a teacher may plan: a lesson of another year's, last or next, would not be on his timetable. */
const asignacionesDe = (tienda: Tienda, { persona }: Docente): Asignacion[] =>
  tienda.asignacionesDeAhora(persona.Id_Profesor);

function leerAsignacion(tienda: Tienda, quien: Docente, valor: unknown): Asignacion {
  const asignacion = asignacionesDe(tienda, quien).find((una) => una.Id_Asignacion === textoDe(valor));
  exigir(asignacion, 'Esa asignación no es tuya o ya no está activa.');
  return asignacion;
}

const agregar = (tienda: Tienda, quien: Docente, { idAsignacion, dia, horaInicio, horaFin, aula }: Cuerpo) =>
  agregarClase(tienda, leerAsignacion(tienda, quien, idAsignacion), leerLugar(dia, horaInicio, horaFin, aula));

/** Gives an assignment, its text id filled up with blanks as in old databases. */
function vistaAsignacion(tienda: Tienda, asignacion: Asignacion) {
  const { Grupo, Turno } = nombresDeClase(tienda, asignacion);
  return {
    Id_Asignacion: asignacion.Id_Asignacion.padEnd(30),
    Id_Materia: asignacion.Id_Materia,
    Nombre_Materia: tienda.materiaDe(asignacion.Id_Materia),
    Grado: asignacion.Id_Grado,
    Grupo,
    Turno,
  };
}

/** Stands for any picture: a day without its accent, a class of nobody, and one that clashes with another. */
function clasesLeidas(tienda: Tienda, quien: Docente) {
  const [primera, segunda = primera] = asignacionesDe(tienda, quien);
  const [suya] = tienda.horariosDe(quien.persona.Id_Profesor);
  if (!primera || !segunda || !suya) return [];
  const leida = (asignacion: Asignacion, { Hora_Inicio, Hora_Fin, Aula }: Lugar) => ({
    horaInicio: Hora_Inicio,
    horaFin: Hora_Fin,
    aula: Aula,
    idAsignacion: asignacion.Id_Asignacion,
    materiaSugerida: tienda.materiaDe(asignacion.Id_Materia),
    grupoSugerido: `${asignacion.Id_Grado} ${asignacion.Id_Grupo}`,
  });
  const tarde = horaDe(minutosDe(suya.Hora_Inicio) + 10);
  return [
    { ...leida(primera, horaLibre(tienda, primera, 'Miércoles')), dia: 'MIERCOLES' },
    {
      ...leida(segunda, horaLibre(tienda, segunda, 'Jueves')),
      dia: 'Jueves',
      idAsignacion: null,
      materiaSugerida: 'Taller de lectura',
      grupoSugerido: null,
    },
    { ...leida(primera, { ...suya, Hora_Inicio: tarde }), dia: suya.Dia_Semana },
  ];
}

/** The teacher's own changes to the official timetable. */
export const horario: Area = ({ ruta, tienda }) => {
  /** The picture in which each teacher's classes were read. In another one there are none. */
  const fotos = new Map<string, unknown>();

  ruta('GET', '/api/profesor-asistencia/mis-asignaciones', 'profesor', ({ quien }) =>
    datos(asignacionesDe(tienda, quien).map((una) => vistaAsignacion(tienda, una))),
  );

  ruta('PUT', '/api/profesor-asistencia/mover-horario-clase', 'profesor', ({ quien, cuerpo }) => {
    const { Id_Horario_Clase } = leerHorario(tienda, quien, cuerpo.idHorarioClase);
    const suyas = tienda.horariosDe(quien.persona.Id_Profesor);
    const clase = suyas.find((una) => una.Id_Horario_Clase === Id_Horario_Clase);
    exigir(clase, 'Esta clase ya no está en tu horario.');
    const lugar = leerLugar(cuerpo.nuevoDia, cuerpo.nuevaHoraInicio, cuerpo.nuevaHoraFin, cuerpo.aula);
    moverClase(tienda, clase, lugar, textoDe(cuerpo.motivo));
    return exito('Clase reubicada.');
  });

  ruta('POST', '/api/profesor-asistencia/agregar-horario-clase', 'profesor', ({ quien, cuerpo }) => {
    agregar(tienda, quien, cuerpo);
    return exito('Clase agregada.');
  });

  ruta('POST', '/api/profesor-asistencia/agregar-horarios-lote', 'profesor', ({ quien, cuerpo }) => {
    const clases = filasDe(cuerpo.clases);
    exigir(clases.length, 'No hay clases que crear.');
    const rechazos = clases.flatMap((clase) => {
      try {
        agregar(tienda, quien, clase);
        return [];
      } catch (error) {
        if (error instanceof Rechazo) return [`${textoDe(clase.dia)} ${textoDe(clase.horaInicio)}: ${error.message}`];
        throw error;
      }
    });
    const totalCreadas = clases.length - rechazos.length;
    const creadas = `Se crearon ${totalCreadas} de ${clases.length} clases.`;
    return { success: !rechazos.length, message: [creadas, ...rechazos].join(' '), totalCreadas };
  });

  ruta('POST', '/api/profesor-asistencia/escanear-horario-ia', 'profesor', ({ quien, cuerpo }) => {
    const foto = textoDe(cuerpo.imagenBase64);
    exigir(/^data:image\/[\w.+-]+;base64,./.test(foto), 'La imagen no se pudo leer.');
    const { Id_Profesor } = quien.persona;
    if (!fotos.has(Id_Profesor)) fotos.set(Id_Profesor, foto);
    return {
      success: true,
      clases: fotos.get(Id_Profesor) === foto ? clasesLeidas(tienda, quien) : [],
      observaciones: 'Una materia no coincide con tus asignaciones: elige la que corresponde.',
      asignacionesDisponibles: asignacionesDe(tienda, quien).map((una) => vistaAsignacion(tienda, una)),
    };
  });
};
