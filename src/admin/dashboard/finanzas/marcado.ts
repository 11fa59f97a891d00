/*
 * Builds the markup of the five money cards. The ids are the contract with the loaders in this
 * folder, which find their places by them, so an id must change on both sides at once.
 */
import { html } from '../../../pages/html';
import { cuenta, enlaceDeTarjeta, tarjeta, tarjetaQueGira } from '../tablero/tarjeta';

const FINANZAS = '/admin/finanzas.html';

/** Height of a list with six or seven rows. */
const ALTO = 380;

/**
 * The badge starts invisible, which suits an unknown state: dia.ts uncovers it when the desk turns
 * out to be open. The balance on the back starts as an empty box.
 */
export const cobranzaDelDia = tarjetaQueGira(
  'dash_cobranza_dia',
  {
    titulo: 'Cobranza del día',
    idCifra: 'cob-ingresos-hoy',
    esImporte: true,
    texto: 'Ingresos registrados el día de hoy',
    contenido: html`<span id="cob-caja" class="tesmor-badge is-ok invisible self-start">Caja activa</span>`,
    pie: html`Pagos hoy: <b id="cob-pagos-hoy">—</b>`,
    pista: 'Toca para balance',
  },
  {
    titulo: 'Balance de cobranza',
    enlaces: [['Ir a cobranza', FINANZAS]],
    contenido: html`<div id="cob-balance"></div>`,
    pie: 'Ventanilla',
  },
);

export const cobranza = tarjeta('dash_cobranza', {
  id: 'cobranza',
  titulo: 'Cobranza',
  alto: 370,
  controles: enlaceDeTarjeta('Ver módulo completo', FINANZAS),
});

export const adeudos = tarjeta('dash_adeudos', {
  id: 'adeudos-vencidos',
  titulo: 'Adeudos vencidos',
  alto: ALTO,
  seDesplaza: true,
  controles: html`${cuenta('adeudos-badge')}${enlaceDeTarjeta('Ir a cobranza', '/admin/cobranza/estado-cuenta.html')}`,
});

export const becas = tarjeta('dash_becas', {
  id: 'becas-activas',
  titulo: 'Becas y descuentos activos',
  alto: ALTO,
  seDesplaza: true,
  controles: cuenta('becas-badge'),
});

/**
 * The badge says 'Ciclo activo' until ciclo-escolar.ts writes the cycle's name into it.
 */
export const resumenFinanciero = tarjeta('dash_resumen_financiero', {
  id: 'resumen-financiero',
  titulo: 'Resumen financiero',
  alto: 110,
  controles: html`<span id="finanzas-ciclo-nombre" class="tesmor-badge">Ciclo activo</span>`,
});
