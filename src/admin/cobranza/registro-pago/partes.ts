// Draws the parts of the payment window that follow from the account.
import { html, nothing, render } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { cargando } from '../../../runtime/avisos/carga';
import { fallo } from '../../../runtime/avisos/fallo';
import { vacio } from '../../../runtime/avisos/vacio';
import type { Cargo } from '../../../runtime/datos/estado-cuenta';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { enumerar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import { desdeCuando, esDeOtroDia } from '../../comun/caja-abierta';
import type { AlumnoParaCobrar } from '../../comun/datos/alumnos';
import type { SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { esEfectivo, type MetodoDeVentanilla } from '../../comun/datos/cobranza/metodos-pago';
import { circuloDe } from '../../comun/iniciales';
import { faltaCrear } from '../../comun/por-crear';
import type { Cuenta } from './cuenta';

interface Acciones {
  alMarcar: (cargo: Cargo) => void;
  alElegirMetodo: (metodo: MetodoDeVentanilla) => void;
}

/** Tells whether a payment has a reference. Cash has none, unless the school wants one. */
export const llevaReferencia = (metodo: MetodoDeVentanilla): boolean => !esEfectivo(metodo) || metodo.pideReferencia;

const ICONOS: Record<string, Icono> = {
  Tarjeta: 'credit_card',
  Transferencia: 'swap_horiz',
  Cheque: 'description',
  Depósito: 'domain',
};

export const nombreDeCargo = ({ concepto }: Cargo): string => concepto || 'Concepto';

/** Tells a charge from others for the same concept: three months of transport. */
export const distintivoDe = ({ descripcion, vence }: Cargo): string =>
  descripcion || (vence && `Vence: ${formatearFecha(vence)}`);

export const nombrarCargos = (cargos: readonly Cargo[]): string =>
  enumerar(cargos.map((cargo) => [nombreDeCargo(cargo), distintivoDe(cargo)].filter(Boolean).join(' • ')));

/** Writes what tells a student from others of the same name, and whether this one has left. */
export const detalleDeAlumno = ({ control, estado, ...clase }: AlumnoParaCobrar): string =>
  [control || '-', nombrarGrupo(clase) || '-', estado === 'Activo' ? '' : estado].filter(Boolean).join(' • ');

/** Says what a charge is for, and when it falls due: a month of transport may have no such day. */
const detalleDe = ({ descripcion, vence }: Cargo) =>
  [descripcion, `Vence: ${formatearFecha(vence)}`].filter(Boolean).join(' • ');

const fila = (cargo: Cargo, { elegidos }: Cuenta, alMarcar: Acciones['alMarcar']) => html`
  <li class="has-checked:bg-action-soft">
    <label class="flex min-h-14 items-center gap-2 py-2 pr-3">
      <span class="key inset-y-0 grid place-items-center">
        <input type="checkbox" class="tesmor-check" .checked=${elegidos.includes(cargo)} @change=${() => alMarcar(cargo)}>
      </span>
      <span class="min-w-0 grow wrap-anywhere">
        <strong class="block">${nombreDeCargo(cargo)}</strong>
        <span class="text-sm text-ink-2 narrow:text-xs">${detalleDe(cargo)}</span>
      </span>
      <span class="num text-end whitespace-nowrap">
        <strong class="block">${formatearMoneda(cargo.saldo)}</strong>
        <span class="text-sm text-ink-2 narrow:text-xs">de ${formatearMoneda(cargo.monto)}</span>
      </span>
    </label>
  </li>`;

function lista(cuenta: Cuenta, alMarcar: Acciones['alMarcar']) {
  const { alumno, cargos, fallos } = cuenta;
  if (!alumno) return html`<p class="p-4 text-ink-2">Selecciona un alumno para ver sus cargos pendientes</p>`;
  if (fallos.cargos) return fallo(fallos.cargos.motivo, fallos.cargos.reintentar);
  if (!cargos) return cargando(3, 'Cargando los cargos del alumno');
  if (!cargos.length)
    return vacio({
      icon: icono('check_circle'),
      title: '¡Sin adeudos!',
      description: 'Este alumno no tiene cargos pendientes',
    });
  return html`<ul class="tesmor-register">${cargos.map((cargo) => fila(cargo, cuenta, alMarcar))}</ul>`;
}

const metodo = (uno: MetodoDeVentanilla, elegido: boolean, alElegir: Acciones['alElegirMetodo']) => html`
  <button type="button" class="tesmor-btn ${elegido ? 'active' : ''}" data-metodo=${uno.id} aria-pressed=${elegido}
    @click=${() => alElegir(uno)}>${icono(ICONOS[uno.nombre] ?? 'payments')}<span class="min-w-0 wrap-anywhere">${uno.nombre}</span></button>`;

const desglose = ({ elegidos }: Cuenta) =>
  elegidos.length
    ? html`<ul>${elegidos.map(
        (cargo) =>
          html`<li class="flex justify-between gap-3 py-0.5"><span class="min-w-0 wrap-anywhere">${nombreDeCargo(cargo)}</span><span class="num">${formatearMoneda(cargo.saldo)}</span></li>`,
      )}</ul>`
    : html`<p class="text-ink-2">Sin cargos seleccionados</p>`;

const CAJA_CERRADA = html`
  <div class="tesmor-notice is-warn flex-wrap" role="status">
    ${icono('lock')}
    <span class="flex-1 basis-48"><strong class="block">Caja no abierta</strong>Debes abrir la caja antes de registrar cualquier pago.</span>
    <a class="tesmor-btn" href="/admin/cobranza/corte-caja.html">Ir a corte de caja →</a>
  </div>`;

/** Notice of a cash desk that nobody closed overnight. Payments go on, so it takes little room. */
const cajaDeOtroDia = (caja: SesionDeCaja) => html`
  <p class="tesmor-notice is-warn" role="status">
    <span>Caja abierta ${desdeCuando(caja).toLowerCase()}. <a class="tesmor-link" href="/admin/cobranza/corte-caja.html">Ciérrala y abre la de hoy</a></span>
  </p>`;

function avisoDeCaja({ caja, fallos }: Cuenta) {
  if (fallos.caja) return fallo(fallos.caja.motivo, fallos.caja.reintentar);
  if (caja === 'cerrada') return CAJA_CERRADA;
  return caja && esDeOtroDia(caja) ? cajaDeOtroDia(caja) : nothing;
}

export function dibujarPartes(cuenta: Cuenta, { alMarcar, alElegirMetodo }: Acciones): void {
  const { alumno, metodos, metodo: elegido } = cuenta;
  mostrar(!alumno, 'buscar-alumno');
  mostrar(Boolean(alumno), 'alumno-elegido');
  if (alumno) {
    render(circuloDe(alumno.nombre), porId('alumno-retrato'));
    escribir('alumno-nombre', alumno.nombre);
    escribir('alumno-detalle', detalleDeAlumno(alumno));
  }
  render(lista(cuenta, alMarcar), porId('lista-cargos'));
  render(
    metodos?.length === 0
      ? html`<p class="col-span-full">${faltaCrear('metodosDePago')}</p>`
      : metodos?.map((uno) => metodo(uno, uno === elegido, alElegirMetodo)),
    porId('metodos-pago'),
  );
  mostrar(Boolean(elegido), 'datos-metodo');
  mostrar(elegido !== undefined && llevaReferencia(elegido), 'campo-referencia');
  render(desglose(cuenta), porId('desglose'));
  render(avisoDeCaja(cuenta), porId('aviso-caja'));
}
