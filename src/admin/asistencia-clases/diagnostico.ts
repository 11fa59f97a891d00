import { html } from 'lit-html';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, porId } from '../../runtime/elementos';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Diagnostico, escribirSalud, pedirDiagnostico } from '../comun/datos/diagnostico-ia';

const grupo = ({ grupo: nombre, descripcion, sugerencia }: Diagnostico['anomalias'][number]) => html`
  <li class="border-t border-line py-3"><strong>${nombre}</strong><p>${descripcion}</p><p class="text-sm text-ink-2">${sugerencia}</p></li>`;

const dibujar = (diagnostico: Diagnostico) => {
  const { resumen, anomalias, recomendacion, operativo } = diagnostico;
  return html`
  <p><strong class="text-2xl">${escribirSalud(diagnostico)}</strong> <span class="text-ink-2">Salud institucional</span></p>
  <p class="mt-2">${resumen || 'Asistencia estable y dentro de los parámetros esperados.'}</p>
  <h3 class="mt-6 mb-2 text-lg">Grupos que requieren atención</h3>
  ${anomalias.length ? html`<ul>${anomalias.map(grupo)}</ul>` : html`<p>Sin anomalías críticas detectadas el día de hoy.</p>`}
  <h3 class="mt-6 mb-2 text-lg">Acción recomendada</h3>
  <div class="tesmor-notice">
    <p><strong>${recomendacion?.accion || operativo || 'Mantener monitoreo continuo de asistencia.'}</strong><br />${recomendacion?.impacto}</p>
  </div>`;
};

/** Prepares what the AI says of attendance today. It is asked anew each time. */
export function prepararDiagnostico(): void {
  const panel = prepararPanel('modal-resumen-ia');
  botonPorId('btn-resumen-ia').addEventListener('click', () => {
    panel.abrir();
    void cargarEn(porId('resumen-ia-content'), () => pedirDiagnostico(), dibujar);
  });
}
