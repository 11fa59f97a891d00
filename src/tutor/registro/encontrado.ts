import { html, type TemplateResult } from 'lit-html';
import { decirGrupo } from '../../runtime/formato/grado';
import { tarjeta } from '../../signin/comun/registro/tarjeta';
import type { HijoPorActivar } from '../comun/datos/primer-acceso';

/** Shows whether the child's guardian has an account, or is on the school's list. */
function insignia({ tutor }: HijoPorActivar): TemplateResult {
  if (tutor.activo) return html`<span class="tesmor-badge is-ok">Tutor activo: ${tutor.nombre || 'Registrado'}</span>`;
  if (tutor.id || tutor.nombre)
    return html`<span class="tesmor-badge is-info">Pre-registrado: ${tutor.nombre || 'En lista escolar'}</span>`;
  return html`<span class="tesmor-badge">Pendiente de tutor</span>`;
}

export function hijoEncontrado(hijo: HijoPorActivar, alElegir: () => void): TemplateResult {
  const { nombre, grado, grupo, turno, control } = hijo;
  const partes = [
    [grado, grupo && decirGrupo(grupo)].filter(Boolean).join(' '),
    turno,
    control && `Matrícula: ${control}`,
  ];
  return tarjeta(
    {
      nombre,
      detalle: html`
        <span class="mb-1 block text-sm">${partes.filter(Boolean).join(' · ')}</span>
        ${hijo.curp && insignia(hijo)}`,
    },
    alElegir,
  );
}
