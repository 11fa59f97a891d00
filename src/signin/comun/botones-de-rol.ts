import { guionEnPagina } from '../../pages/guion';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

type Rol = 'personal' | 'tutor' | 'alumno';

/** Buttons that ask who signs in. None is pressed on the teachers' page; in the phone app the first one is theirs. */
export const botonesDeRol = (actual?: Rol): Markup => {
  const estado = (rol: Rol) =>
    html`id="mode-${rol}"${rol === actual && html` class="active"`} aria-pressed="${String(rol === actual)}"`;
  return html`
<div class="tesmor-segments mb-5" role="group" aria-label="Tipo de cuenta">
<button type="button" ${estado('personal')} title="Acceso administrativo"><span id="mode-role-icon" class="contents role-admin-icon">${icono('shield_person')}</span><span id="mode-role-text" class="role-admin-text mode-role-label">Admin</span></button>
<button type="button" ${estado('tutor')}>${icono('family_restroom')}Padre o tutor</button>
<button type="button" ${estado('alumno')}>${icono('school')}Alumno</button>
</div>
${guionEnPagina('/js/escuela-y-rol.js')}`;
};
