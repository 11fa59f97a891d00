import { html, render } from 'lit-html';
import { type Cifra, tiraDeCifras } from '../../../runtime/cifras';
import type { Cargo } from '../../../runtime/datos/estado-cuenta';
import { dosLineas } from '../../../runtime/dos-lineas';
import { porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFechaCorta } from '../../../runtime/formato/fecha';
import { insignia, type Tono } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { pedirCargos, type TotalesDeCargos } from '../../comun/datos/cobranza/cargos';

const TONOS: Record<string, Tono | undefined> = { PARCIAL: 'info', PAGADO: 'ok', CANCELADO: undefined, VENCIDO: 'bad' };

function estado({ estado, vencido }: Cargo) {
  const mostrado = vencido ? 'VENCIDO' : estado;
  return insignia(mostrado, mostrado in TONOS ? TONOS[mostrado] : 'warn');
}

const vencimiento = ({ vence, vencido }: Cargo) =>
  html`<span class=${vencido ? 'text-bad-ink' : ''}>${formatearFechaCorta(vence)}</span>`;

interface Acciones {
  editar: (cargo: Cargo) => unknown;
  eliminar: (cargo: Cargo) => unknown;
}

/**
 * Columns of the list. They are few enough to stand side by side: one that scrolls out of sight would hide an amount.
 */
const columnas = ({ editar, eliminar }: Acciones): Columna<Cargo>[] => [
  { papel: 'nombre', titulo: 'Alumno', celda: ({ nombre, control }) => dosLineas(nombre || '—', control) },
  {
    titulo: 'Concepto',
    celda: ({ concepto, codigoConcepto, ciclo }) =>
      dosLineas(concepto || '—', [codigoConcepto, ciclo].filter(Boolean).join(' · ')),
  },
  {
    titulo: 'Vencimiento',
    celda: (cargo) => dosLineas(vencimiento(cargo), `Cargo: ${formatearFechaCorta(cargo.fecha)}`),
  },
  { papel: 'cifra', titulo: 'Saldo', celda: ({ saldo }) => formatearMoneda(saldo) },
  { papel: 'estado', titulo: 'Estado', celda: estado },
  {
    papel: 'cifra',
    titulo: 'Monto',
    celda: ({ monto, pagado }) => dosLineas(formatearMoneda(monto), `Pagado: ${formatearMoneda(pagado)}`),
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda(cargo) {
      if (cargo.estado !== 'PENDIENTE') return html`<span class="narrow:hidden">—</span>`;
      const deQuien = `${cargo.concepto} de ${cargo.nombre}`;
      return [
        accion({
          icono: 'edit',
          texto: 'Editar cargo',
          leyenda: `Editar cargo: ${deQuien}`,
          alPulsar: () => editar(cargo),
        }),
        accion({
          icono: 'delete',
          texto: 'Eliminar cargo',
          leyenda: `Eliminar cargo: ${deQuien}`,
          alPulsar: () => eliminar(cargo),
        }),
      ];
    },
  },
];

/** Shows the totals; "—" until they are known. */
function mostrarCifras(totales?: TotalesDeCargos): void {
  const cifras: Cifra[] = [
    { leyenda: 'Total cargos', valor: totales?.total },
    { leyenda: 'Saldo pendiente', valor: totales?.pendiente, unidad: '$' },
    { leyenda: 'Vencidos', valor: totales?.vencidos },
  ];
  render(tiraDeCifras(cifras), porId('cifras'));
}

interface Opciones extends Acciones {
  alAgregar: () => void;
}

/** Prepares the list of what students are charged. */
export function prepararCargos({ alAgregar, ...acciones }: Opciones) {
  /** Totals that came with each answer. */
  const totales = new WeakMap<readonly Cargo[], TotalesDeCargos>();
  mostrarCifras();
  return prepararLista<Cargo>('cargos', {
    filtros: 'filtros',
    async pedir(filtros) {
      const { cargos, ...sumas } = await pedirCargos(filtros).catch((error) => {
        mostrarCifras(); // the last ones are of other filters
        throw error;
      });
      totales.set(cargos, sumas);
      return cargos;
    },
    alRecibir: (cargos) => mostrarCifras(totales.get(cargos)),
    clave: ({ id }) => id,
    columnas: columnas(acciones),
    cosas: 'cargos',
    porPagina: 25,
    vacio: {
      title: 'Sin cargos',
      description: 'Aquí estará lo que se cobra a cada alumno.',
      actionText: 'Cargo retroactivo',
      onAction: alAgregar,
    },
    sinCoincidencias: {
      title: 'Sin cargos',
      description: 'No se encontraron cargos con los filtros seleccionados',
    },
  });
}
