import { html } from '../../../pages/html';
import { enlaceDeTarjeta, tarjeta } from '../tablero/tarjeta';

export const calificaciones = tarjeta('dash_calificaciones', {
  id: 'calificaciones',
  titulo: 'Calificaciones',
  alto: 420,
  controles: enlaceDeTarjeta('Ver módulo completo', '/admin/calificaciones.html'),
});

export const alumnosEnRiesgo = tarjeta('dash_alumnos_riesgo', {
  id: 'alumnos-riesgo',
  titulo: 'Alumnos en riesgo por faltas',
  alto: 380,
  seDesplaza: true,
  controles: html`
<select id="riesgo-periodo" class="tesmor-input w-auto" aria-label="Periodo"><option value="7">Últimos 7 días</option><option value="15">Últimos 15 días</option><option value="30" selected>Últimos 30 días</option></select>
${enlaceDeTarjeta('Ver todos', '/admin/alumnos.html')}`,
});
