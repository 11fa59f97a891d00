import { html, render } from 'lit-html';

const OPCIONES = html`
  <option value="" hidden></option>
  <option value="JUSTIFICAR">Justificaciones</option>
  <option value="HUERFANO">Marcar alumno huérfano</option>
  <option value="AVISAR_PADRES">Aviso a padres</option>
  <option value="BITACORA">Alimentar bitácora</option>
  <option value="RETARDO_PLANTEL">Marcar retardo en plantel</option>
  <option value="NO_EN_AULA">Marcar no está en aula</option>
  <option value="CANALIZAR">Canalizar alumno</option>
  <option value="EXPEDIENTE">Ver expediente 360°</option>`;

/** Fills a student's own menu when somebody reaches for it. Sixty full menus would take a phone long to draw. */
export function ofrecerOpciones({ target }: Event): void {
  const menu = target instanceof Element && target.closest<HTMLElement>('.select-opciones-alumno');
  if (menu) render(OPCIONES, menu);
}
