// The concepts that the school charges.
import { idDe, listaDe, numero, type Registro, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/conceptos';

const leerConcepto = (crudo: Registro) => ({
  id: idDe(crudo.Id_Concepto),
  codigo: texto(crudo, 'Codigo'),
  nombre: texto(crudo, 'Nombre'),
  descripcion: texto(crudo, 'Descripcion'),
  /** "COLEGIATURA" */
  tipo: texto(crudo, 'Tipo'),
  monto: numero(crudo, 'Monto_Base') ?? 0,
  activo: texto(crudo, 'Estado') === 'ACTIVO',
});

export type Concepto = ReturnType<typeof leerConcepto>;

/** Asks for all concepts, also those that are switched off. */
export const pedirConceptos = () => pedirConAvisos(RAIZ, { leer: ({ data }) => listaDe(data, leerConcepto) });

const escribir = ({ codigo, nombre, tipo, monto, activo }: Omit<Concepto, 'id' | 'descripcion'>) => ({
  codigo,
  nombre,
  tipo,
  monto_base: monto,
  estado: activo ? 'ACTIVO' : 'INACTIVO',
});

/** Saves a concept. A new one has no id yet. */
export const guardarConcepto = (concepto: Omit<Concepto, 'id'>, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      ...(id && { id_concepto: Number(id) }),
      ...escribir(concepto),
      descripcion: concepto.descripcion,
      es_obligatorio: true,
      aplica_descuento: true,
      aplica_recargo: false,
      porcentaje_recargo_mora: null,
      dias_gracia: 0,
      requiere_factura: false,
    },
  });

/** Switches a concept on or off; the rest goes along as it is. */
export const activarConcepto = (concepto: Concepto, activo: boolean) =>
  pedirConAvisos(RAIZ, { cuerpo: { id_concepto: Number(concepto.id), ...escribir({ ...concepto, activo }) } });

export const eliminarConcepto = ({ id }: Concepto) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
