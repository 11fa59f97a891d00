import { campo, campoArchivo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';

const MOTIVOS = [
  ['', 'Selecciona un motivo'],
  ['Médico', 'Médico (Salud o cita médica)'],
  ['Familiar', 'Familiar (Emergencia o fuerza mayor)'],
  ['Transporte', 'Transporte (Retraso o fallas viales)'],
  ['Trámite', 'Trámite oficial (INE, pasaporte, cita gubernamental)'],
  ['Otro', 'Otro (Especificar en detalle)'],
] as const;

const cabeza = encabezado({
  titulo: 'Justificaciones de inasistencia',
  insignia: { texto: 'Control de inasistencias' },
  texto: 'Tramita tus inasistencias digitalmente adjuntando justificantes y comprobantes oficiales.',
  volver: AL_INICIO,
});

const solicitud = html`
<section class="tesmor-card p-5">
<h2 class="text-lg font-bold">Nueva solicitud</h2>
<form id="solicitud" class="mt-4 grid gap-4">${[
  campo({
    id: 'fecha',
    etiqueta: 'Fecha a justificar',
    opciones: [['', 'Cargando fechas de falta...']],
    atributos: html`required`,
  }),
  html`<div id="fecha-manual" class="hidden">${campo({
    id: 'manual',
    etiqueta: 'Indica la fecha exacta a justificar:',
    atributos: html`type="date"`,
  })}</div>`,
  campo({ id: 'motivo', etiqueta: 'Motivo principal', opciones: MOTIVOS, atributos: html`required` }),
  campo({
    id: 'detalle',
    etiqueta: 'Detalle',
    largo: true,
    atributos: html`required data-tal-cual rows="3" placeholder="Ej. Tuve fiebre y fui a consulta"`,
  }),
  campoArchivo({
    id: 'comprobante',
    etiqueta: 'Subir comprobante (PDF, PNG, JPG)',
    invita: 'Haz clic para buscar o arrastra un archivo aquí',
    tipos: ['pdf', 'png', 'jpg', 'jpeg'],
    maximoMb: 15,
    obligatorio: true,
  }),
]}
<button class="tesmor-btn is-primary">Enviar solicitud</button>
</form>
</section>`;

export default paginaAlumno({
  path: '/alumnos/justificaciones.html',
  title: 'Justificaciones — Tesmor',
  scripts: ['/js/alumno/justificaciones.js'],
  contenido: html`${cabeza}
<div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[400px_minmax(0,1fr)]">
${solicitud}
<section class="tesmor-card is-list">
<h2 class="p-4 text-lg font-bold">Historial de justificantes</h2>
<div id="historial" data-cargando="Cargando historial..."></div>
</section>
</div>`,
});
