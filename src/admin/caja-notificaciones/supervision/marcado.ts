import { campo, casilla } from '../../../pages/campo';
import { filtroRapido } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

const filtro = html`
<form id="filtro-alertas" class="tesmor-filters pb-0!">${filtroRapido({
  nombre: 'alertas',
  leyenda: 'Qué alertas se ven',
  opciones: [
    ['', 'Todas'],
    ['critical,high', 'Alta / Crítica'],
    ['warning,medium', 'Advertencia'],
    ['normal,info', 'Informativa'],
    ['no-leidas', 'Solo no leídas'],
  ],
})}</form>`;

const acciones = html`
<div class="flex flex-wrap gap-2 p-4">
<button type="button" id="btn-emitir-aviso" class="tesmor-btn is-primary">${icono('campaign')}Emitir aviso circular</button>
<button type="button" id="btn-corte-tolerancia" class="tesmor-btn" title="Ejecutar corte de tolerancia para notificar a tutores, servicios escolares y directivos">${icono('alarm')}<span class="narrow:sr-only">Corte de tolerancia</span></button>
<button type="button" id="btn-marcar-todas" class="tesmor-btn sm:ms-auto" title="Marcar todas leídas">${icono('done_all')}<span class="narrow:sr-only">Marcar todas leídas</span></button>
</div>`;

export const supervision = html`
<section class="tesmor-card is-list" aria-label="Alertas de supervisión">
${filtro}
${acciones}
<div id="alertas-supervision" data-cargando="Cargando alertas de supervisión..."></div>
</section>`;

const destinatario = html`
<div><div class="relative">${campo({
  id: 'aviso-destino',
  nombre: 'destino',
  etiqueta: 'Identificador de destino (opcional, dejar vacío para aviso general)',
  ayuda: 'También encuentras a la persona por su nombre.',
  atributos: html`autocomplete="off" placeholder="Ej: P0001 (Profesor) o matricula (Alumno)"`,
})}<div id="aviso-hallados" class="tesmor-card hidden absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
<p id="aviso-persona" class="mt-1 text-sm font-semibold text-ok-ink" role="status"></p></div>`;

export const avisoCircular = panelLateral({
  id: 'modal-aviso',
  titulo: 'Emitir aviso circular institucional',
  contenido: html`<form id="form-aviso" class="grid gap-4" autocomplete="off">${[
    campo({
      id: 'aviso-audiencia',
      nombre: 'audiencia',
      etiqueta: 'Destinatario institucional *',
      atributos: html`required`,
      opciones: [
        ['PROFESOR', 'Docentes / Profesores'],
        ['TUTOR', 'Tutores y padres de familia'],
        ['ALUMNO', 'Alumnos / Comunidad estudiantil'],
      ],
    }),
    campo({
      id: 'aviso-plantilla',
      nombre: 'plantilla',
      etiqueta: 'Plantilla institucional predefinida (opcional)',
      opciones: [['', '-- Redactar comunicado personalizado --']],
    }),
    destinatario,
    campo({
      id: 'aviso-prioridad',
      nombre: 'prioridad',
      etiqueta: 'Prioridad *',
      opciones: [
        ['normal', 'Normal / informativa'],
        ['medium', 'Media / recordatorio'],
        ['high', 'Alta / urgente'],
        ['critical', 'Crítica / atención inmediata'],
      ],
    }),
    campo({
      id: 'aviso-titulo',
      nombre: 'titulo',
      etiqueta: 'Título del comunicado *',
      atributos: html`required placeholder="Ej: Convocatoria a reunión de academias"`,
    }),
    campo({
      id: 'aviso-mensaje',
      nombre: 'mensaje',
      etiqueta: 'Mensaje detallado *',
      largo: true,
      atributos: html`required rows="4" placeholder="Escriba el comunicado oficial institucional..."`,
    }),
    html`<div id="aviso-por-whatsapp">${casilla({
      id: 'aviso-whatsapp',
      nombre: 'whatsapp',
      etiqueta: 'Enviar también vía WhatsApp / SMS (si el destinatario tiene teléfono registrado)',
    })}</div>`,
  ]}</form>`,
  pie: html`<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="submit" form="form-aviso" class="tesmor-btn is-primary">Despachar circular</button>`,
});
