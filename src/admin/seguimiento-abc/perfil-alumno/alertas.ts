import { html, nothing } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { icono } from '../../../runtime/icono';
import type { Intervencion } from '../../comun/datos/intervenciones';
import type { PerfilDeRiesgo } from '../../comun/datos/riesgo';
import { DE_DINERO } from '../../comun/de-dinero';
import { esActiva } from './intervenciones';

interface Alerta {
  titulo: string;
  tono: string;
  dibujo: Icono;
  suena: (perfil: PerfilDeRiesgo) => boolean;
  detalle: (perfil: PerfilDeRiesgo, intervenciones: Intervencion[]) => string;
  /** Permissions of who may read the detail, where that isn't everybody here. */
  permisos?: string[];
}

const ALERTAS: Alerta[] = [
  {
    titulo: 'Faltas Consecutivas',
    tono: 'is-bad',
    dibujo: 'event_busy',
    suena: ({ alerta }) => alerta.faltasSeguidas,
    detalle: ({ faltasSeguidas }) => `${faltasSeguidas} faltas seguidas`,
  },
  {
    titulo: 'Ausencia Prolongada',
    tono: 'is-mute',
    dibujo: 'schedule',
    suena: ({ alerta }) => alerta.ausencia,
    detalle: ({ diasSinAsistir }) => `${diasSinAsistir} días sin asistir`,
  },
  {
    titulo: 'Deuda Financiera',
    tono: 'is-warn',
    dibujo: 'payments',
    suena: ({ alerta }) => alerta.deuda,
    detalle: ({ deuda = 0 }) => escribirCifra(deuda, '$'),
    permisos: DE_DINERO,
  },
  {
    titulo: 'Sin Intervención',
    tono: 'is-bad',
    dibujo: 'priority_high',
    suena: ({ requiereIntervencion, conIntervencion }) => requiereIntervencion && !conIntervencion,
    // What is under way here was asked for, and waits until somebody follows it up: a new action doesn't answer it.
    detalle: (_, intervenciones) =>
      intervenciones.some(esActiva)
        ? 'Requiere atención inmediata. Responde a cada solicitud con "+ Seguimiento".'
        : 'Requiere atención inmediata',
  },
];

export const alertasDe = (perfil: PerfilDeRiesgo): Alerta[] => ALERTAS.filter(({ suena }) => suena(perfil));

const renglon = (perfil: PerfilDeRiesgo, intervenciones: Intervencion[]) => (alerta: Alerta) =>
  html`
  <li class="tesmor-notice ${alerta.tono}">
    ${icono(alerta.dibujo)}<span><strong class="block">${alerta.titulo}</strong><span data-permission-any=${alerta.permisos?.join() ?? nothing}>${alerta.detalle(perfil, intervenciones)}</span></span>
  </li>`;

export function alertas(perfil: PerfilDeRiesgo, intervenciones: Intervencion[]) {
  const suyas = alertasDe(perfil);
  return html`
    <section class="tesmor-card p-4" aria-labelledby="alertas-titulo">
      <h2 id="alertas-titulo" class="mb-3 text-lg">Alertas</h2>
      ${suyas.length ? html`<ul class="grid gap-2">${suyas.map(renglon(perfil, intervenciones))}</ul>` : html`<p>Sin alertas activas. ✓</p>`}
    </section>`;
}
