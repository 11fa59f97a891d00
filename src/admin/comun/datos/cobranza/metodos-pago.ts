// The ways in which people pay.
import { leerMonto } from '../../../../runtime/formato/monto';
import type { Datos } from '../../../../runtime/formulario/campos';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/config/metodos-pago';

const leerMetodo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Metodo),
  codigo: texto(crudo, 'Codigo'),
  orden: numero(crudo, 'Orden') ?? 0,
  nombre: texto(crudo, 'Nombre'),
  descripcion: texto(crudo, 'Descripcion'),
  /** "EFECTIVO" */
  tipo: texto(crudo, 'Tipo'),
  /** In per cent. */
  comision: numero(crudo, 'Comision_Porcentaje') || undefined,
  pideReferencia: siNo(crudo, 'Requiere_Referencia'),
  pideComprobante: siNo(crudo, 'Requiere_Comprobante'),
  activo: siNo(crudo, 'Activo'),
});

export type MetodoDePago = ReturnType<typeof leerMetodo>;

/** Asks for all methods, also those that are switched off. */
export const pedirMetodos = () => pedirConAvisos(RAIZ, { leer: ({ data }) => listaDe(data, leerMetodo) });

/** What people pay with. Schools name it as they like; where its type is missing, the name has to tell. */
type Medio = Partial<Pick<MetodoDePago, 'tipo'>> & Pick<MetodoDePago, 'nombre'>;

/** Tells whether this is notes and coins. */
export const esEfectivo = ({ tipo, nombre }: Medio): boolean => /efectivo/i.test(tipo || nombre);

/**
 * Tells whether this pays to the cent, so that nobody gets change. Whatever else a school takes may be as good as cash.
 */
export const esExacto = ({ tipo, nombre }: Medio): boolean =>
  /^(tarjeta|transferencia|cheque|dep[oó]sito|digital)/i.test(tipo || nombre);

/** Method that the window offers. */
export type MetodoDeVentanilla = Medio & Pick<MetodoDePago, 'id' | 'pideReferencia'>;

export const pedirMetodosEnUso = (): Promise<MetodoDeVentanilla[]> =>
  pedir('/api/cobranza/metodos-pago', { leer: ({ data }) => listaDe(data, leerMetodo) });

/** Saves a method. A new one has no id yet. */
export const guardarMetodo = (datos: Datos, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      id_metodo: id ?? null,
      codigo: datos.codigo,
      orden: Number(datos.orden) || 0,
      nombre: datos.nombre,
      descripcion: datos.descripcion || null,
      tipo: datos.tipo,
      comision_porcentaje: leerMonto(datos.comision) || null,
      requiere_referencia: Boolean(datos.pideReferencia),
      requiere_comprobante: Boolean(datos.pideComprobante),
      activo: Boolean(datos.activo),
    },
  });

/** Deletes a method. One that was paid with stays, switched off; the answer says so. */
export const eliminarMetodo = ({ id }: MetodoDePago) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
