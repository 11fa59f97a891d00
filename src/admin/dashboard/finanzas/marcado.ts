import { html } from '../../../pages/html';
import { renglones } from '../../comun/tarjeta-giratoria';
import { cuenta, enlaceDeTarjeta, tarjeta, tarjetaQueGira } from '../tablero/tarjeta';

const FINANZAS = '/admin/finanzas.html';

export const cobranzaDelDia = tarjetaQueGira(
  'dash_cobranza_dia',
  {
    titulo: 'Cobranza del día',
    idCifra: 'cob-ingresos-hoy',
    cifra: '--',
    texto: 'Ingresos registrados el día de hoy',
    contenido: html`<span class="tesmor-badge is-ok">Caja activa</span>`,
    pie: html`Pagos hoy: <b id="cob-pagos-hoy">--</b>`,
    pista: 'Toca para balance',
  },
  {
    titulo: 'Balance de cobranza',
    enlaces: [['Ir a cobranza', FINANZAS]],
    contenido: renglones([
      ['Ingresos del mes', html`<span id="cob-ingresos-mes">--</span>`],
      ['Total adeudos', html`<span id="cob-adeudos">--</span>`],
    ]),
    pie: 'Ventanilla',
  },
);

export const cobranza = tarjeta('dash_cobranza', {
  id: 'cobranza',
  titulo: 'Cobranza',
  alto: 420,
  controles: enlaceDeTarjeta('Ver módulo completo', FINANZAS),
});

export const adeudos = tarjeta('dash_adeudos', {
  id: 'adeudos-vencidos',
  titulo: 'Adeudos vencidos',
  controles: html`${cuenta('adeudos-badge')}${enlaceDeTarjeta('Ir a cobranza', '/admin/cobranza/estado-cuenta.html')}`,
});

export const becas = tarjeta('dash_becas', {
  id: 'becas-activas',
  titulo: 'Becas y descuentos activos',
  controles: cuenta('becas-badge'),
});

export const resumenFinanciero = tarjeta('dash_resumen_financiero', {
  id: 'resumen-financiero',
  titulo: 'Resumen financiero',
  alto: 140,
});
