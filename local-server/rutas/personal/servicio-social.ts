/*
 * Keeps the roll of social service: staff enrol a student, credit hours to him and release him
 * once he has enough. The routes work on the list that serviciosDe gives for the store, so a
 * change shows in the next reading. A service moves one way, from enrolled to LIBERADO, and after
 * that neither hours nor a second release are accepted. Students are named by control number or
 * full name when enrolling and by id afterwards.
 */
import { sumar } from '../../agrupar';
import type { Area } from '../../area';
import type { Servicio } from '../../modelo/servicio-social';
import type { Alumno } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import {
  acreditarHoras,
  HORAS_OBLIGATORIAS,
  inscribirServicio,
  serviciosDe,
} from '../../tienda/personas/servicio-social';
import { exigir, idDe, leerAlumnos, textoDe } from '../leer';

const PERMISO = 'personal:servicio_social';
/**
 * The fewest and the most hours that one report may credit, both allowed.
 */
const [MINIMO, MAXIMO] = [1, 240];

/**
 * Leaves out those already released, who have the hours too, so nobody is counted both as ready
 * and as released.
 */
const estaListo = ({ Horas, Estatus }: Servicio) => Horas >= HORAS_OBLIGATORIAS && Estatus !== 'LIBERADO';

/** Social services: who serves where, and how far towards the hours that the school asks for. */
export const servicioSocial: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/servicio-social/resumen', PERMISO, () => {
    const servicios = serviciosDe(tienda);
    return datos({
      Total_Alumnos: servicios.length,
      Total_Horas: sumar(servicios, ({ Horas }) => Horas),
      Listos_Para_Liberar: servicios.filter(estaListo).length,
      Alumnos_Liberados: servicios.filter(({ Estatus }) => Estatus === 'LIBERADO').length,
    });
  });

  ruta('GET', '/api/servicio-social/alumnos', PERMISO, () =>
    datos(
      serviciosDe(tienda).map(({ Id_Servicio, Id_Alumnado, Dependencia, Programa, Horas, Estatus }) => {
        // The student may no longer be in the store. Name and control number are then undefined
        // and drop out of the JSON, but the row stays.
        const alumno = tienda.alumnos.get(Id_Alumnado);
        return {
          id: Id_Servicio,
          alumno: alumno?.Nombre_Completo,
          matricula: alumno?.Nro_de_Control,
          carrera: 'Técnico especializado',
          dependencia: Dependencia,
          programa: Programa,
          horas: Horas,
          estatus: Estatus,
        };
      }),
    ),
  );

  function buscar(esEse: (servicio: Servicio) => boolean): Servicio {
    const servicio = serviciosDe(tienda).find(esEse);
    if (!servicio) throw new Rechazo('NO_ENCONTRADO', 'El alumno no está en el padrón de servicio social.');
    return servicio;
  }

  /** Finds a student by control number, or by a name that nobody else has. */
  function leerPrestador(escrito: unknown): Alumno {
    // Both sides are put in capitals, so case does not matter, but the whole number or name has to
    // match: a first name alone finds nobody.
    const buscado = textoDe(escrito).toUpperCase();
    const hallados = leerAlumnos(tienda).filter(({ Nro_de_Control, Nombre_Completo }) =>
      [Nro_de_Control, Nombre_Completo].some((suyo) => suyo.toUpperCase() === buscado),
    );
    // A second hit is enough to know that the name is not unique. Guessing between two could enrol
    // the wrong student, so the control number is asked for.
    const [alumno, otro] = hallados;
    exigir(alumno, `Ningún alumno activo se llama "${textoDe(escrito)}" ni tiene esa matrícula.`);
    exigir(!otro, `Hay ${hallados.length} alumnos con ese nombre. Escribe la matrícula.`);
    return alumno;
  }

  ruta('POST', '/api/servicio-social/alumnos', PERMISO, ({ cuerpo }) => {
    const { Id_Alumnado } = leerPrestador(cuerpo.alumno);
    const Dependencia = textoDe(cuerpo.dependencia);
    exigir(Dependencia, 'Falta la dependencia receptora.');
    // One service per student, whatever its state: someone already released cannot be enrolled
    // again.
    if (serviciosDe(tienda).some((servicio) => servicio.Id_Alumnado === Id_Alumnado))
      throw new Rechazo('CONFLICTO', 'El alumno ya está en el padrón de servicio social.');
    inscribirServicio(tienda, {
      Id_Alumnado,
      Dependencia,
      Programa: textoDe(cuerpo.programa, 'Servicio comunitario'),
    });
    return exito();
  });

  ruta('POST', '/api/servicio-social/alumnos/:id/horas', PERMISO, ({ params, cuerpo }) => {
    const servicio = buscar(({ Id_Servicio }) => Id_Servicio === idDe(params.id));
    // 1 and 240 pass; 0, 241 and 12.5 do not. A missing value becomes NaN and fails as well.
    const horas = Number(cuerpo.horas);
    exigir(
      Number.isInteger(horas) && horas >= MINIMO && horas <= MAXIMO,
      `Se acreditan de ${MINIMO} a ${MAXIMO} horas por reporte.`,
    );
    // Has to come before the hours are credited, or a finished service would go on growing.
    if (servicio.Estatus === 'LIBERADO') throw new Rechazo('CONFLICTO', 'Este servicio ya está liberado.');
    acreditarHoras(tienda, servicio, horas);
    return exito();
  });

  ruta('POST', '/api/servicio-social/liberaciones', PERMISO, ({ cuerpo }) => {
    // The service's own id wins when it is given; otherwise the student's id finds it, which is
    // clear because he has one service at most.
    const servicio = buscar(({ Id_Servicio, Id_Alumnado }) =>
      cuerpo.id ? Id_Servicio === idDe(cuerpo.id) : Id_Alumnado === idDe(cuerpo.idAlumnado),
    );
    if (servicio.Estatus === 'LIBERADO') throw new Rechazo('CONFLICTO', 'Este servicio ya está liberado.');
    // Names what is still missing: with 20 hours to go the message says 20.
    exigir(servicio.Horas >= HORAS_OBLIGATORIAS, `Le faltan ${HORAS_OBLIGATORIAS - servicio.Horas} horas.`);
    servicio.Estatus = 'LIBERADO';
    return exito();
  });

  // Needs just a student who can be found. It does not ask whether he is on the roll.
  ruta('POST', '/api/servicio-social/cartas', PERMISO, ({ cuerpo }) => {
    const { Nombre_Completo } = leerPrestador(cuerpo.alumno);
    return exito(`La carta de ${Nombre_Completo} está en trámite.`);
  });
};
