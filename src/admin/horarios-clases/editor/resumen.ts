import { html, type TemplateResult } from 'lit-html';
import { dato } from '../../../runtime/dato';
import { textoElegido } from '../../../runtime/formulario/texto-elegido';
import type { Programada } from '../../comun/datos/horarios-clases';
import { avisoDeLasAnteriores } from './anteriores';
import { duracionDe } from './reglas';

const textoDe = (nombre: string) => textoElegido(`clase-${nombre}`);

/** Sums up the class as it stands in the form, before it is saved. */
export function resumen(clase: Programada): TemplateResult {
  const { datos, dias } = clase;
  const { inicio = '', fin = '', aula } = datos;
  const [profesor] = textoDe('idAsignacion').split(' - ');
  return html`
    <section class="rounded-control bg-sunken p-4">
      <h3 class="mb-3 text-base">Resumen de Programación:</h3>
      <dl class="grid gap-2">
        ${dato('Grupo:', `${textoDe('idGrado')} ${textoDe('idGrupo')} (${textoDe('idTurno')})`)}
        ${dato('Materia:', textoDe('idMateria'))}
        ${dato('Profesor:', profesor || 'N/A')}
        ${dato('Día(s):', dias.join(', '))}
        ${dato('Horario de Clase:', `${inicio} - ${fin} (${duracionDe(inicio, fin)})`)}
        ${dato('Aula / Espacio:', aula || 'Sin asignar')}
      </dl>
    </section>
    ${avisoDeLasAnteriores(clase)}`;
}
