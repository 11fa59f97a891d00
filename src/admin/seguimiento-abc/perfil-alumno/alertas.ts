import { html, nothing } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { icono } from '../../../runtime/icono';
import type { PerfilDeRiesgo } from '../../comun/datos/riesgo';
import { DE_DINERO } from '../../comun/de-dinero';

interface Alerta {
  titulo: string;
  tono: string;
  dibujo: Icono;
  suena: (perfil: PerfilDeRiesgo) => boolean;
  detalle: (perfil: PerfilDeRiesgo) => string;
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
    detalle: () => 'Requiere atención inmediata',
  },
];

export const alertasDe = (perfil: PerfilDeRiesgo): Alerta[] => ALERTAS.filter(({ suena }) => suena(perfil));

const renglon = (perfil: PerfilDeRiesgo) => (alerta: Alerta) =>
  html`
  <li class="tesmor-notice ${alerta.tono}">
    ${icono(alerta.dibujo)}<span><strong class="block">${alerta.titulo}</strong><span data-permission-any=${alerta.permisos?.join() ?? nothing}>${alerta.detalle(perfil)}</span></span>
  </li>`;

export function alertas(perfil: PerfilDeRiesgo) {
  const suyas = alertasDe(perfil);
  return html`
    <section class="tesmor-card p-4" aria-labelledby="alertas-titulo">
      <h2 id="alertas-titulo" class="mb-3 text-lg">Alertas</h2>
      ${suyas.length ? html`<ul class="grid gap-2">${suyas.map(renglon(perfil))}</ul>` : html`<p>Sin alertas activas. ✓</p>`}
    </section>`;
}
