import { pedir } from '../../../../runtime/peticiones/pedir';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { CALIFICACIONES, eliminarDe, guardarEn, lista } from './raiz';

/** A part of the subject's final grade. */
export interface Criterio {
  Id_Criterio: number;
  Nombre: string;
  /** Its weight, in per cent. */
  Porcentaje: number;
  Descripcion: string;
  /** The server works this part out from the roll calls. */
  Es_Asistencia: boolean;
}

export const leerCriterio = (crudo: Registro): Criterio => ({
  Id_Criterio: numero(crudo, 'Id_Criterio') ?? 0,
  Nombre: texto(crudo, 'Nombre'),
  Porcentaje: numero(crudo, 'Porcentaje') ?? 0,
  Descripcion: texto(crudo, 'Descripcion'),
  Es_Asistencia: siNo(crudo, 'Es_Asistencia'),
});

const conId = ({ Id_Criterio }: Criterio) => ({ id: String(Id_Criterio) });

export const guardarCriterio = (
  criterio: Criterio | undefined,
  { Nombre, Porcentaje, Descripcion, Es_Asistencia }: Omit<Criterio, 'Id_Criterio'>,
  { idMateria, criterios }: { idMateria: string; criterios: Criterio[] },
) =>
  guardarEn(
    'criterios',
    criterio && conId(criterio).id,
    {
      nombre: Nombre,
      porcentaje: Porcentaje,
      descripcion: Descripcion || null,
      esAsistencia: Es_Asistencia,
      idMateria,
      permiteActividades: true,
    },
    { siSeNiega: 'Error al guardar criterio' },
    {
      antes: criterios.map(conId),
      iguales: async () =>
        (await pedirCriterios(idMateria))
          .filter((uno) => uno.Nombre === Nombre && uno.Porcentaje === Porcentaje)
          .map(conId),
    },
  );

export const borrarCriterio = ({ Id_Criterio }: Criterio) =>
  eliminarDe('criterios', Id_Criterio, 'Error al eliminar criterio');

export const pedirCriterios = (idMateria: string) =>
  pedir(`${CALIFICACIONES}/criterios`, { filtros: { idMateria }, leer: lista(leerCriterio) });
