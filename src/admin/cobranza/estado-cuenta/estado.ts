// One student's statement: what was charged, what was paid, and which scholarships lower it.
import { html, render } from 'lit-html';
import { CORREO_DE_SOPORTE } from '../../../runtime/ajustes';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { mensajeDe } from '../../../runtime/controles';
import { dato } from '../../../runtime/dato';
import type { Alumno } from '../../../runtime/datos/alumno';
import { CANCELADO, type Cargo, type EstadoDeCuenta } from '../../../runtime/datos/estado-cuenta';
import { traerParaAbrir } from '../../../runtime/dialogos/apertura';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { dosLineas } from '../../../runtime/dos-lineas';
import { botonPorId, estaAbierto, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { sumarMontos } from '../../../runtime/formato/monto';
import { imprimir } from '../../../runtime/impresion';
import { insignia } from '../../../runtime/insignia';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { mostrarPestana } from '../../../runtime/pestanas';
import { pedirAlumnoParaCobrar } from '../../comun/datos/alumnos';
import { pedirCuenta } from '../../comun/datos/cobranza/cuentas';
import { alCargar } from '../../comun/datos/leer';
import { deuda } from './lista';

type Pago = EstadoDeCuenta['pagos'][number];
type Beca = EstadoDeCuenta['becas'][number];
type Quien = Pick<Alumno, 'id' | 'control' | 'nombre' | 'grado' | 'grupo'>;

function situacion({ saldo, monto, estado }: Cargo) {
  if (estado === CANCELADO) return insignia('Cancelado');
  if (saldo === 0) return insignia('Pagado', 'ok');
  return saldo < monto ? insignia('Parcial', 'warn') : insignia('Pendiente', 'bad');
}

const CARGOS: Columna<Cargo>[] = [
  {
    papel: 'nombre',
    titulo: 'Concepto',
    celda: ({ concepto, vence }) => dosLineas(concepto || 'Concepto', formatearFecha(vence)),
  },
  { papel: 'cifra', titulo: 'Monto', celda: ({ monto }) => formatearMoneda(monto) },
  { papel: 'cifra', titulo: 'Pagado', celda: ({ pagado }) => formatearMoneda(pagado) },
  { papel: 'cifra', titulo: 'Pendiente', celda: ({ saldo }) => deuda(saldo) },
  { papel: 'estado', titulo: 'Estado', celda: situacion },
];

const PAGOS: Columna<Pago>[] = [
  { papel: 'nombre', titulo: 'Fecha', celda: ({ fecha }) => formatearFecha(fecha) },
  { titulo: 'Folio', celda: ({ folio }) => folio || '-' },
  { titulo: 'Método', celda: ({ metodo }) => metodo || 'Efectivo' },
  { papel: 'cifra', titulo: 'Monto', celda: ({ monto }) => formatearMoneda(monto) },
];

const beca = ({ tipo, estado, porcentaje, inicio, fin }: Beca) => html`
  <article class="mb-3 rounded-card bg-ok-soft p-4 text-ok-ink">
    <div class="flex items-baseline justify-between gap-4"><h3 class="font-bold">${tipo || 'Beca'}</h3><strong class="text-xl">${porcentaje}%</strong></div>
    <p class="text-sm">${estado}</p>
    <p class="text-sm">Vigente: ${formatearFecha(inicio)} — ${formatearFecha(fin)}</p>
  </article>`;

const lista = <Fila>(columnas: Columna<Fila>[], filas: readonly Fila[], siNoHay: string) =>
  filas.length
    ? tabla({ columnas, filas, clave: (fila) => String(filas.indexOf(fila)) })
    : vacio({ title: siNoHay, description: '' });

const DE_OTRO = html`
  <p class="mt-3 text-sm text-ink-2 print:hidden">Si un pago era de otro alumno, escribe a <a class="tesmor-link wrap-anywhere" href="mailto:${CORREO_DE_SOPORTE}">${CORREO_DE_SOPORTE}</a> con el folio y el nombre correcto.</p>`;

/** Asks whose statement it is. Where nobody tells, the statement can be read all the same. */
const pedirQuien = async (id: string): Promise<Quien> =>
  (await pedirAlumnoParaCobrar(id).catch(() => undefined)) ?? { id, control: '', nombre: '', grado: '', grupo: '' };

const hechos = (alumno: Quien, { ciclo, cargos }: EstadoDeCuenta) => html`
  <p class="mb-3 text-lg font-bold">${alumno.nombre || 'Alumno'}</p>
  <dl class="grid grid-cols-2 gap-3">
    ${dato('No. de control', alumno.control || '-')}
    ${dato('Grupo', nombrarGrupo(alumno) || '-')}
    ${dato('Ciclo escolar', ciclo || 'Ciclo actual')}
    ${dato('Saldo total', deuda(sumarMontos(cargos.map(({ saldo }) => saldo))))}
  </dl>`;

function dibujar(alumno: Quien, estado: EstadoDeCuenta) {
  const { cargos, pagos, becas } = estado;
  render(hechos(alumno, estado), porId('estado-alumno'));
  render(lista(CARGOS, cargos, 'No hay cargos registrados'), porId('cargos'));
  render([lista(PAGOS, pagos, 'No hay pagos registrados'), pagos.length ? DE_OTRO : ''], porId('pagos'));
  render(
    becas.length ? becas.map(beca) : vacio({ title: 'No tiene becas o descuentos activos', description: '' }),
    porId('becas'),
  );
  porId('registrar-pago', HTMLAnchorElement).search = String(new URLSearchParams({ alumno: alumno.id }));
}

/** Opens students' statements. */
export function prepararEstado() {
  const panel = prepararPanel('estado');
  let mostrado: Quien | undefined;
  botonPorId('imprimir').addEventListener('click', () => imprimir('Estado de cuenta', mostrado?.nombre));

  async function abrir(id: string, quien: Quien | Promise<Quien>): Promise<void> {
    const traido = await traerParaAbrir(() =>
      alCargar(Promise.all([quien, pedirCuenta(id)]), 'Error al cargar estado de cuenta:'),
    );
    if (!traido) return;
    const [alumno, estado] = traido.registro;
    mostrado = alumno;
    dibujar(alumno, estado);
    mostrarPestana(botonPorId('ver-cargos'));
    panel.abrir();
  }
  const ver = (alumno: Quien) => abrir(alumno.id, alumno);
  return {
    ver,
    /** Opens a statement from a link, which knows only the student's id. */
    verDe: (id: string) => abrir(id, pedirQuien(id)),
    /** Asks again for the open statement: something may have been paid since. The person stays at the same tab. */
    async recargar() {
      const alumno = mostrado;
      if (!alumno || !estaAbierto('estado')) return;
      try {
        const estado = await alCargar(pedirCuenta(alumno.id), 'Error al cargar estado de cuenta:');
        if (mostrado === alumno) dibujar(alumno, estado);
      } catch (error) {
        mostrarNotificacion(mensajeDe(error), 'error');
      }
    },
  };
}
