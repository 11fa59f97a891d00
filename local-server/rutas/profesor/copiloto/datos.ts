import type { Encargo } from '../../../area';
import type { vistaClaseDelDia } from '../../../vistas/lecciones';
import type { vistaGrupos } from '../../../vistas/profesor/alumnos';
import type { vistaExpediente } from '../../../vistas/profesor/expediente';
import type { vistaGrupo } from '../../../vistas/profesor/jornada';
import type { vistaLista } from '../../../vistas/profesor/lista';

/** Gives another address's answer to the teacher. */
export type Pedir = (camino: string, encargo?: Encargo) => Promise<{ data: unknown }>;

export type Clase = ReturnType<typeof vistaClaseDelDia>;
export type Alumno = ReturnType<typeof vistaGrupo>[number];
type Grupo = ReturnType<typeof vistaGrupos>[number];

const API = '/api/profesor-asistencia';

/** Gives what the teacher's own screens show, asked as they ask it. */
export function datosDelDocente(pedir: Pedir) {
  const leer = async <Dato>(camino: string, encargo?: Encargo) =>
    (await pedir(`${API}/${camino}`, encargo)).data as Dato;
  return {
    clases: () => leer<Clase[]>('clases-del-dia'),
    lista: async ({ Id_Horario_Clase, fecha }: Clase) =>
      (
        await leer<{ alumnos: ReturnType<typeof vistaLista> }>('lista/:id', {
          params: { id: String(Id_Horario_Clase) },
          consulta: { fecha },
        })
      ).alumnos,
    async alumnos(): Promise<Alumno[]> {
      const grupos = await leer<Grupo[]>('grupos');
      const distintos = new Map(grupos.map((grupo) => [`${grupo.Id_Grado}/${grupo.Id_Grupo}`, grupo]));
      const listas = [...distintos.values()].map(({ Id_Grado, Id_Grupo }) =>
        leer<Alumno[]>('alumnos-grupo/:id', { params: { id: Id_Grupo }, consulta: { idGrado: Id_Grado } }),
      );
      return (await Promise.all(listas)).flat();
    },
    expediente: ({ Id_Alumnado }: Alumno) =>
      leer<ReturnType<typeof vistaExpediente>>('expediente-360/:idAlumnado', {
        params: { idAlumnado: String(Id_Alumnado) },
      }),
  };
}

export type Datos = ReturnType<typeof datosDelDocente>;
