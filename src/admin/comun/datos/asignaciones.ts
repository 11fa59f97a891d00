import type { Opcion } from '../../../runtime/formulario/opciones';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto, unoDe } from '../../../runtime/registro';
import { leerClase } from './clase';
import { alCargar } from './leer';

const RAIZ = '/api/asignaciones';

/** Tells whether an assignment is active. Servers say so in one of two ways. */
export const esAsignacionActiva = (crudo: Registro | null | undefined): boolean =>
  siNo(crudo ?? {}, 'Activo') || /^activ[ao]$/i.test(texto(crudo ?? {}, 'Estado_Asignacion'));

const leerAsignacion = (crudo: Registro) => {
  const talCual = (campo: string) => String(crudo[campo] ?? '');
  return {
    ...leerClase(crudo),
    id: idDe(crudo.Id_Asignacion),
    idProfesor: idDe(crudo.Id_Profesor),
    profesor: texto(crudo, 'Profesor_Nombre', 'Nombre_Docente', 'Profesor'),
    idMateria: idDe(crudo.Id_Materia),
    materia: texto(crudo, 'Materia_Nombre', 'Nombre_Materia', 'Materia'),
    clave: texto(crudo, 'Materia_Clave'),
    /** School cycle; older records hold free text. */
    ciclo: texto(crudo, 'Periodo_Escolar'),
    horas: numero(crudo, 'Horas_Semana') ?? 0,
    activa: esAsignacionActiva(crudo),
    observaciones: texto(crudo, 'Observaciones'),
    /** The ids as the server writes them, blanks and all: the timetable is handed these. */
    ids: {
      asignacion: talCual('Id_Asignacion'),
      materia: talCual('Id_Materia'),
      grupo: talCual('Id_Grupo'),
      profesor: talCual('Id_Profesor'),
    },
  };
};

/** One subject that one teacher gives to one group. What the server leaves out is empty. */
export type Asignacion = ReturnType<typeof leerAsignacion>;

export const pedirAsignaciones = () => alCargar(pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerAsignacion) }));

/** An assignment as those who plan the week know it: its name begins with the teacher's, and " - ". */
export type AsignacionDelHorario = Opcion & Pick<Asignacion, 'idMateria' | 'idGrado' | 'idGrupo' | 'idTurno'>;

export const pedirAsignacionesDelHorario = (): Promise<AsignacionDelHorario[]> =>
  pedir('/api/horarios-clases/asignaciones', {
    leer: ({ data }) =>
      listaDe(data, (crudo) => {
        const una = leerAsignacion(crudo);
        const distintivo = texto(crudo, 'Nombre_Ciclo') || una.idProfesor;
        return { ...una, nombre: texto(crudo, 'Descripcion_Completa'), distintivo };
      }),
  });

const direccionDe = (id: string) => `${RAIZ}/${encodeURIComponent(id)}`;

export const pedirAsignacion = (id: string, siNoEsta: string): Promise<Asignacion> =>
  pedir(direccionDe(id), { leer: ({ data }) => unoDe(data, leerAsignacion), siSeNiega: siNoEsta });

/** Subject that a teacher gives to several groups at once. */
export type Carga = Pick<
  Asignacion,
  'idProfesor' | 'idMateria' | 'idTurno' | 'ciclo' | 'horas' | 'activa' | 'observaciones'
> & { grupos: string[] };

/**
 * Saves what a teacher gives to these groups, and gives the server's message. With the id of a record that one is
 * changed, and with it what its teacher gives to the other groups named.
 */
export const guardarCarga = ({ grupos, ...carga }: Carga, id?: string): Promise<string> =>
  pedir(id ? direccionDe(id) : RAIZ, {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: {
      id_profesor: carga.idProfesor,
      id_materia: carga.idMateria,
      id_grupos: grupos,
      id_grupo: grupos[0],
      id_turno: carga.idTurno,
      periodo_escolar: carga.ciclo,
      horas_semana: carga.horas,
      activo: carga.activa,
      observaciones: carga.observaciones,
    },
    siSeNiega: 'No se pudo guardar la asignación',
  });

/** Ends an assignment. The record stays, inactive. */
export const desactivarAsignacion = (id: string) =>
  pedir(direccionDe(id), { metodo: 'DELETE', siSeNiega: 'No se pudo desactivar' });
