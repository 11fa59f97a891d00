import { html } from '../../../pages/html';
import { cuenta, tarjeta, tarjetaQueGira } from '../tablero/tarjeta';

export const saludDeDatos = tarjetaQueGira(
  'dash_salud_datos',
  {
    titulo: 'Salud de datos',
    idCifra: 'salud-total',
    cifra: '--',
    texto: 'Registros auditados en el sistema',
    contenido: html`<span id="salud-badge" class="tesmor-badge self-start invisible"></span><span id="salud-fecha">Última verificación</span>`,
    pie: html`Con asistencia: <b id="salud-alumnos">--</b>`,
    pista: 'Toca para detalle',
  },
  {
    titulo: 'Inconsistencias',
    contenido: html`<div id="salud-detalle"></div>`,
    pie: 'Integridad SQL',
  },
);

export const resumenDeSeguridad = tarjeta('dash_seguridad_resumen', {
  id: 'resumen-seguridad',
  titulo: 'Resumen de seguridad (24 h)',
  texto: 'Eventos de autenticación y acceso',
  alto: 130,
  seDesplaza: true,
});

export const alertasDeSeguridad = tarjeta('dash_alertas_seguridad', {
  id: 'alertas-seguridad',
  titulo: 'Alertas de seguridad',
  alto: 220,
  seDesplaza: true,
  controles: cuenta('alertas-seg-badge'),
});

export const auditoria = tarjeta('dash_auditoria', {
  id: 'auditoria-lista',
  titulo: 'Auditoría reciente',
  alto: 300,
  seDesplaza: true,
});
