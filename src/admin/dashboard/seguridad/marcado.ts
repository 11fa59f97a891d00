import { html } from '../../../pages/html';
import { renglones } from '../../comun/tarjeta-giratoria';
import { cuenta, tarjeta, tarjetaQueGira } from '../tablero/tarjeta';

export const saludDeDatos = tarjetaQueGira(
  'dash_salud_datos',
  {
    titulo: 'Salud de datos',
    idCifra: 'salud-total',
    cifra: '--',
    texto: 'Registros auditados en el sistema',
    contenido: html`<span id="salud-badge" class="tesmor-badge hidden"></span><span id="salud-fecha">Última verificación</span>`,
    pie: html`Con asistencia: <b id="salud-alumnos">--</b>`,
    pista: 'Toca para detalle',
  },
  {
    titulo: 'Inconsistencias',
    contenido: renglones([
      ['Asistencia nula', html`<span id="salud-asis-nula">--</span>`],
      ['Fecha nula', html`<span id="salud-fecha-nula">--</span>`],
      ['Alumno nulo', html`<span id="salud-alumno-nulo">--</span>`],
      ['Horario nulo', html`<span id="salud-horario-nulo">--</span>`],
    ]),
    pie: 'Integridad SQL',
  },
);

export const resumenDeSeguridad = tarjeta('dash_seguridad_resumen', {
  id: 'resumen-seguridad',
  titulo: 'Resumen de seguridad (24 h)',
  texto: 'Eventos de autenticación y acceso',
  alto: 140,
});

export const alertasDeSeguridad = tarjeta('dash_alertas_seguridad', {
  id: 'alertas-seguridad',
  titulo: 'Alertas de seguridad',
  controles: cuenta('alertas-seg-badge'),
});

export const auditoria = tarjeta('dash_auditoria', { id: 'auditoria-lista', titulo: 'Auditoría reciente' });
