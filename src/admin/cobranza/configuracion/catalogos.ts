import { html } from 'lit-html';
import { campoPorId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { escribirMonto } from '../../../runtime/formato/monto';
import type { Datos } from '../../../runtime/formulario/campos';
import { insignia } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import { type Catalogo, prepararCatalogo } from '../../comun/catalogo';
import { type CajaReceptora, eliminarCaja, guardarCaja, pedirCajas } from '../../comun/datos/cobranza/cajas';
import {
  eliminarTipoDeDescuento,
  guardarTipoDeDescuento,
  pedirTiposDeDescuento,
  type TipoDeDescuento,
} from '../../comun/datos/cobranza/descuentos';
import {
  eliminarMetodo,
  guardarMetodo,
  type MetodoDePago,
  pedirMetodos,
} from '../../comun/datos/cobranza/metodos-pago';
import {
  eliminarMontoDeCiclo,
  guardarMontoDeCiclo,
  type MontoDeCiclo,
  pedirMontosDeCiclo,
} from '../../comun/datos/cobranza/montos-ciclo';
import { explicando } from '../comun/explicar';

interface Descripcion<Uno extends object>
  extends Pick<Catalogo<Uno>, 'panel' | 'pedir' | 'filtros' | 'campos' | 'alAbrir' | 'alAbrirse' | 'nombre' | 'cosas'> {
  columnas: Columna<Uno>[];
  /** Titles of the panel: for a new record, and for one that is corrected. */
  titulos: [nuevo: string, editar: string];
  /** Messages after a save. */
  dichos: [creado: string, actualizado: string];
  ninguno: string;
  guardar: (datos: Datos, id?: string) => Promise<string>;
  eliminar: (uno: Uno) => Promise<string>;
  /** Question before a deletion, and what becomes of a record that is in use. */
  pregunta: [titulo: string, siSeUsa: string];
}

function preparar<Uno extends { id: string }>(id: string, descripcion: Descripcion<Uno>) {
  const { titulos, dichos, ninguno, columnas, guardar, eliminar, pregunta, ...otros } = descripcion;
  const { nombre } = otros;
  return prepararCatalogo<Uno>(id, {
    ...otros,
    clave: (uno) => uno.id,
    vista: { columnas },
    vacio: { title: ninguno, description: '' },
    titulo: (uno) => titulos[uno ? 1 : 0],
    async guardar(datos, uno) {
      await guardar(datos, uno?.id);
      return dichos[uno ? 1 : 0];
    },
    eliminar: (uno) => ({
      titulo: pregunta[0],
      texto: `Se eliminará "${nombre(uno)}". ${pregunta[1]}`,
      hacer: () => explicando('eliminar', eliminar(uno)),
      hecho: (mensaje) => ({ titulo: 'Listo', texto: mensaje || 'Operación completada' }),
    }),
  });
}

const estado = (activo: boolean, [si, no]: [string, string] = ['Activo', 'Inactivo']) =>
  insignia(activo ? si : no, activo ? 'ok' : undefined);

export const prepararMetodos = () =>
  preparar<MetodoDePago>('metodos-pago', {
    panel: 'modal-metodo',
    titulos: ['Nuevo método de pago', 'Editar método de pago'],
    dichos: ['Método creado', 'Método actualizado'],
    ninguno: 'No hay Métodos de pago configurados',
    cosas: 'métodos',
    pedir: pedirMetodos,
    nombre: ({ nombre }) => nombre,
    columnas: [
      { titulo: 'Código', celda: ({ codigo }) => codigo },
      { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
      { titulo: 'Tipo', celda: ({ tipo }) => tipo },
      { titulo: 'Orden', celda: ({ orden }) => orden },
      { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => estado(activo) },
    ],
    guardar: guardarMetodo,
    eliminar: eliminarMetodo,
    pregunta: ['¿Eliminar método de pago?', 'Si tiene pagos asociados, será desactivado.'],
  });

export const prepararCajas = () =>
  preparar<CajaReceptora>('cajas', {
    panel: 'modal-caja',
    alAbrirse: true,
    titulos: ['Nueva caja', 'Editar caja'],
    dichos: ['Caja creada', 'Caja actualizada'],
    ninguno: 'No hay cajas configuradas',
    cosas: 'cajas',
    pedir: pedirCajas,
    nombre: ({ nombre }) => nombre,
    columnas: [
      { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
      { titulo: 'Ubicación', celda: ({ ubicacion }) => ubicacion },
      { papel: 'estado', titulo: 'Estado', celda: ({ activa }) => estado(activa, ['Activa', 'Inactiva']) },
    ],
    guardar: guardarCaja,
    eliminar: eliminarCaja,
    pregunta: ['¿Eliminar caja?', 'Si tiene cortes asociados, será desactivada.'],
  });

const aplicaA = ({ enInscripcion, enColegiaturas, enOtros }: TipoDeDescuento): string =>
  [enInscripcion && 'Insc', enColegiaturas && 'Col', enOtros && 'Otros'].filter(Boolean).join(', ');

/**
 * Unlocks the field that counts: a discount is a share or an amount. The other one keeps its value, which is saved too.
 */
export function alternarValor(): void {
  const { checked: esPorcentaje } = campoPorId('descuento-es-porcentaje');
  campoPorId('descuento-porcentaje').readOnly = !esPorcentaje;
  campoPorId('descuento-monto').readOnly = esPorcentaje;
}

export function prepararDescuentos() {
  campoPorId('descuento-es-porcentaje').addEventListener('change', alternarValor);
  return preparar<TipoDeDescuento>('tipos-descuento', {
    panel: 'modal-descuento',
    alAbrirse: true,
    titulos: ['Nuevo tipo de descuento', 'Editar tipo de descuento'],
    dichos: ['Tipo creado', 'Tipo actualizado'],
    ninguno: 'No hay tipos de descuento configurados',
    cosas: 'tipos',
    pedir: pedirTiposDeDescuento,
    nombre: ({ nombre }) => nombre,
    columnas: [
      { titulo: 'Código', celda: ({ codigo }) => codigo },
      { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
      { titulo: 'Tipo', celda: ({ tipo }) => tipo },
      {
        papel: 'cifra',
        titulo: 'Valor',
        celda: ({ esPorcentaje, porcentaje, montoFijo }) =>
          esPorcentaje ? `${porcentaje ?? 0}%` : formatearMoneda(montoFijo),
      },
      { titulo: 'Aplica a', celda: aplicaA },
      { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => estado(activo) },
    ],
    campos: ({ montoFijo, ...otros }) => ({ ...otros, montoFijo: escribirMonto(montoFijo) }),
    alAbrir: alternarValor,
    guardar: guardarTipoDeDescuento,
    eliminar: eliminarTipoDeDescuento,
    pregunta: ['¿Eliminar tipo de descuento?', 'Si tiene becas aplicadas, será desactivado.'],
  });
}

export const prepararMontosDeCiclo = () =>
  preparar<MontoDeCiclo>('conceptos-ciclo', {
    panel: 'modal-concepto-ciclo',
    alAbrirse: true,
    titulos: ['Asignar concepto a ciclo', 'Editar concepto por ciclo'],
    dichos: ['Concepto asignado al ciclo', 'Concepto-ciclo actualizado'],
    ninguno: 'No hay conceptos asignados a ciclos',
    cosas: 'conceptos',
    filtros: 'filtros-ciclo',
    pedir: ({ ciclo }) => pedirMontosDeCiclo(ciclo),
    nombre: ({ concepto }) => concepto.nombre || 'este concepto',
    columnas: [
      {
        papel: 'nombre',
        titulo: 'Concepto',
        celda: ({ concepto, codigoConcepto }) =>
          html`${concepto.nombre}<span class="block text-sm font-normal text-ink-2">${codigoConcepto}</span>`,
      },
      { titulo: 'Ciclo', celda: ({ ciclo }) => ciclo.nombre },
      { papel: 'cifra', titulo: 'Monto base', celda: ({ montoBase }) => formatearMoneda(montoBase) },
      {
        papel: 'cifra',
        titulo: 'Monto ciclo',
        celda: ({ monto }) => html`<strong>${formatearMoneda(monto)}</strong>`,
      },
      { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => estado(activo) },
    ],
    campos: ({ monto, ...otros }) => ({ ...otros, monto: escribirMonto(monto) }),
    guardar: guardarMontoDeCiclo,
    eliminar: eliminarMontoDeCiclo,
    pregunta: ['¿Eliminar concepto-ciclo?', 'Si tiene cargos generados, será desactivado.'],
  });
