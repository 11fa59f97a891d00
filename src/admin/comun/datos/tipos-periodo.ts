import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';
import { alCargar } from './leer';

const RAIZ = '/api/gestion-academica/tipos-periodo';

const leerTipo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Tipo_Periodo),
  nombre: texto(crudo, 'Nombre'),
  codigo: texto(crudo, 'Codigo'),
  /** Number of them that make a cycle. */
  cantidad: numero(crudo, 'Cantidad_Por_Ciclo'),
  meses: numero(crudo, 'Duracion_Meses'),
  descripcion: texto(crudo, 'Descripcion'),
  promedioFinal: siNo(crudo, 'Permite_Promedio_Final'),
  predeterminado: siNo(crudo, 'Es_Predeterminado'),
  estado: texto(crudo, 'Estado'),
});

/** Kind of evaluation period: a partial, for instance. */
export type TipoPeriodo = ReturnType<typeof leerTipo>;

export const pedirTiposPeriodo = () => alCargar(pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerTipo) }));

/** Saves a kind, which is active from then on. A new one has no id yet. */
export const guardarTipoPeriodo = (datos: Datos, id?: string): Promise<string> =>
  pedir(id ? `${RAIZ}/${id}` : RAIZ, {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: {
      nombre: datos.nombre,
      codigo: datos.codigo,
      cantidad_por_ciclo: datos.cantidad,
      duracion_meses: datos.meses,
      descripcion: datos.descripcion,
      permite_promedio_final: Boolean(datos.promedioFinal),
      es_predeterminado: Boolean(datos.predeterminado),
      estado: 'ACTIVO',
    },
    siSeNiega: 'No se pudo guardar el tipo de período',
  });

/** Deletes a kind. One that is in use only stops being active. */
export const eliminarTipoPeriodo = ({ id }: Pick<TipoPeriodo, 'id'>) =>
  pedir(`${RAIZ}/${id}`, { metodo: 'DELETE', siSeNiega: 'No se pudo eliminar' });
