import { pedir } from '../../../../runtime/peticiones/pedir';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { CALIFICACIONES, eliminarDe, guardarEn, lista } from './raiz';

export const leerCriterio = (crudo: Registro) => ({
  id: numero(crudo, 'Id_Criterio') ?? 0,
  nombre: texto(crudo, 'Nombre'),
  /** Its weight, in per cent. */
  porcentaje: numero(crudo, 'Porcentaje') ?? 0,
  descripcion: texto(crudo, 'Descripcion'),
  /** The server works this part out from the roll calls. */
  esAsistencia: siNo(crudo, 'Es_Asistencia'),
});

/** A part of the subject's final grade. */
export type Criterio = ReturnType<typeof leerCriterio>;

const conId = ({ id }: Criterio) => ({ id: String(id) });

export const guardarCriterio = (
  criterio: Criterio | undefined,
  { nombre, porcentaje, descripcion, esAsistencia }: Omit<Criterio, 'id'>,
  { idMateria, criterios }: { idMateria: string; criterios: Criterio[] },
) =>
  guardarEn(
    'criterios',
    criterio && conId(criterio).id,
    {
      nombre,
      porcentaje,
      descripcion: descripcion || null,
      esAsistencia,
      idMateria,
      permiteActividades: true,
    },
    { siSeNiega: 'Error al guardar criterio' },
    {
      antes: criterios.map(conId),
      iguales: async () =>
        (await pedirCriterios(idMateria))
          .filter((uno) => uno.nombre === nombre && uno.porcentaje === porcentaje)
          .map(conId),
    },
  );

export const borrarCriterio = ({ id }: Criterio) => eliminarDe('criterios', id, 'Error al eliminar criterio');

export const pedirCriterios = (idMateria: string) =>
  pedir(`${CALIFICACIONES}/criterios`, { filtros: { idMateria }, leer: lista(leerCriterio) });
