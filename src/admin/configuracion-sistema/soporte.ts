import { html, render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { CORREO_DE_SOPORTE, HORARIO_DE_SOPORTE, TELEFONO_DE_SOPORTE } from '../../runtime/ajustes';
import { dato } from '../../runtime/dato';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { nombreInstitucion } from '../../runtime/sesion/institucion';

const tarjeta = (dibujo: Icono, titulo: string, contenido: TemplateResult) => html`
  <section class="tesmor-card grid content-start gap-3 p-4">
    <h3 class="flex items-center gap-2 text-base">${icono(dibujo)}${titulo}</h3>
    ${contenido}
  </section>`;

const enlace = (href: string, texto: string) =>
  html`<a class="tesmor-link flex min-h-11 items-center wrap-anywhere" href=${href}>${texto}</a>`;

/** Shows whom to ask when something doesn't work, and what to tell them. */
export const mostrarSoporte = () =>
  render(
    [
      tarjeta(
        'mail',
        'Contacto por correo',
        html`<p>Para solicitudes de soporte técnico, envía un correo a:</p>
          ${enlace(`mailto:${CORREO_DE_SOPORTE}`, CORREO_DE_SOPORTE)}`,
      ),
      tarjeta(
        'call',
        'Soporte telefónico',
        html`<p>Horario de atención: ${HORARIO_DE_SOPORTE}</p>
          ${enlace(`tel:${TELEFONO_DE_SOPORTE.replace(/\s/g, '')}`, TELEFONO_DE_SOPORTE)}`,
      ),
      tarjeta(
        'info',
        'Acerca del sistema',
        html`<dl class="grid grid-cols-2 gap-3">
          ${dato('Nombre:', 'Tesmor')} ${dato('Versión:', '2.1.0')} ${dato('Fecha:', 'Septiembre 2025')}
          ${dato('Institución:', nombreInstitucion())}
        </dl>`,
      ),
    ],
    porId('soporte'),
  );
