import { campo, casilla, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { tarjetaDeLista } from '../../comun/tarjeta';

const INTERVALOS = [
  ['30', 'Cada 30 min'],
  ['60', 'Cada 1 hora'],
  ['120', 'Cada 2 horas'],
  ['180', 'Cada 3 horas'],
  ['360', 'Cada 6 horas'],
] as const;

const control = html`
<section class="tesmor-card flex flex-wrap items-center justify-between gap-4 p-4">
<div><h2 class="text-lg">Robot de Faltas</h2>
<p class="text-sm text-ink-2">Automatización del registro de faltas de alumnos al plantel y a clases.</p></div>
<div class="flex flex-wrap items-center gap-4 narrow:w-full narrow:justify-between">
<label class="flex min-h-11 flex-wrap items-center gap-3">Estado:<input type="checkbox" role="switch" id="encender-robot" class="tesmor-check" disabled><strong id="estado-robot">—</strong></label>
<button type="button" id="ejecutar-robot" class="tesmor-btn is-primary" disabled>${icono('play_arrow')}Ejecutar ahora</button>
</div>
<div id="falta-al-robot" class="w-full empty:hidden" role="status"></div>
</section>`;

const ajuste = (nombre: string, etiqueta: string, ayuda: string, marcada = true) =>
  casilla({ id: `robot-${nombre}`, nombre, etiqueta, ayuda, marcada });

const procesamiento = seccion('Procesamiento', [
  ajuste('procesarPlantel', 'Procesar plantel', 'Registrar faltas generales al plantel'),
  ajuste('procesarClases', 'Procesar clases', 'Registrar faltas por materia/clase'),
  ajuste('enviarNotificaciones', 'Enviar notificaciones', 'Notificar a tutores sobre las faltas'),
]);

const programacion = seccion('Programación', [
  ajuste('ejecucionAutomatica', 'Ejecución automática', 'Ejecutar según el intervalo configurado', false),
  campo({ id: 'robot-intervalo', nombre: 'intervaloMinutos', etiqueta: 'Intervalo (minutos)', opciones: INTERVALOS }),
  campo({
    id: 'robot-hora',
    nombre: 'horaEjecucionDiaria',
    etiqueta: 'Hora de ejecución diaria',
    atributos: html`type="time" value="08:00"`,
  }),
]);

const informacion = seccion('Información', [html`<dl id="informacion-del-robot" class="grid gap-3"></dl>`]);

const ajustes = html`
<section class="tesmor-card grid gap-4 p-4">
<h2 class="text-lg">Configuración del robot</h2>
<div id="lectura-del-robot" class="empty:hidden"></div>
<form id="ajustes-robot" class="hidden grid gap-6 lg:grid-cols-3"><div>${procesamiento}</div><div>${programacion}</div><div>${informacion}</div></form>
<button form="ajustes-robot" id="guardar-robot" class="tesmor-btn justify-self-start" disabled>${icono('save')}Guardar configuración</button>
</section>`;

export const robot = html`
<div class="grid gap-4">
${control}
${ajustes}
<section class="tesmor-card p-4"><h2 class="mb-3 text-lg">Última ejecución</h2><div id="ultima-ejecucion"></div></section>
${tarjetaDeLista({
  titulo: 'Historial de ejecuciones',
  botones: html`<button type="button" id="actualizar-historial" class="tesmor-btn">${icono('refresh')}Actualizar</button>`,
  contenido: html`<div id="historial-del-robot" class="mt-3" data-cargando="Cargando historial..."></div>`,
})}
</div>`;
