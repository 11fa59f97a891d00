import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { escribirGrado } from '../../runtime/formato/grado';
import { formatearHora } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';
import { escucharSegmentos } from '../../runtime/segmentos';
import { pedirAsignaciones } from '../comun/datos/asignaciones';
import { pedirHorariosClases } from '../comun/datos/horarios-clases';
import { pedirClasesDeHoy } from '../comun/datos/jefatura';
import { enviarAlertaDocente } from './avisos';
import { type SesionDelRadar, sesionesDe } from './clases-hoy';

const FILTROS: Record<string, (sesion: SesionDelRadar) => boolean> = {
  pendientes: ({ completada }) => !completada,
  completados: ({ completada }) => completada,
};

/** Classes that are taken in at a glance. A button shows the others. */
const CABEN = 15;

let filtro = 'todos';
let completo = false;

const horarioDe = ({ clase }: SesionDelRadar) =>
  clase.horaInicio ? `${formatearHora(clase.horaInicio)} - ${formatearHora(clase.horaFin)}` : 'Horario regular';

const aviso = (sesion: SesionDelRadar, profesor: string, materia: string) => {
  const { idProfesor } = sesion.asignacion;
  return idProfesor
    ? html`<button type="button" class="tesmor-btn" aria-label="Notificar a ${profesor}: ${materia}, ${horarioDe(sesion)}" @click=${() => enviarAlertaDocente(idProfesor, profesor)}>${icono('notifications')}Notificar</button>`
    : html`<i>Sin docente a quien avisar</i>`;
};

function tarjeta(sesion: SesionDelRadar) {
  const { asignacion, clase, completada } = sesion;
  const profesor = asignacion.profesor || 'Docente titular';
  const materia = asignacion.materia || 'Asignatura activa';
  const clases = [escribirGrado(asignacion.idGrado, ' Semestre'), asignacion.idGrupo].filter(Boolean).join(' - ');
  return html`
    <li class="tesmor-card flex flex-col p-4 ${completada ? '' : 'border-bad'}">
      <p class="mb-2 flex flex-wrap items-center justify-between gap-2">
        ${completada ? insignia('Pase registrado', 'ok', 'check') : insignia('Sin pase de lista', 'bad', 'warning')}
        <span class="min-w-0 text-sm wrap-anywhere text-ink-2">${clase.salon}</span>
      </p>
      <h3 class="wrap-anywhere">${materia}</h3>
      <p class="text-sm text-ink-2">${clases} · ${horarioDe(sesion)}</p>
      <p class="text-sm wrap-anywhere">${profesor}</p>
      <div class="mt-auto flex flex-wrap items-center justify-between gap-2 pt-2">
        <span class="text-sm ${completada ? 'text-ink-2' : 'text-bad-ink'}">${completada ? 'Pase completado a tiempo' : 'Sin pase registrado'}</span>
        ${completada ? '' : aviso(sesion, profesor, materia)}
      </div>
    </li>`;
}

const NINGUNA = vacio({
  icon: icono('check_circle'),
  title: 'No hay sesiones pendientes en este filtro',
  description: 'Todas las clases seleccionadas tienen su pase de lista al día.',
});

const NINGUNA_COMPLETA = vacio({
  icon: icono('pending_actions'),
  title: 'Ninguna sesión tiene todavía su pase de lista',
  description: '',
});

function verTodas() {
  completo = true;
  redibujar(porId('radar-clases'));
}

function dibujar(sesiones: SesionDelRadar[]) {
  const elegidas = sesiones.filter(FILTROS[filtro] ?? (() => true));
  if (!elegidas.length) return sesiones.length && filtro === 'completados' ? NINGUNA_COMPLETA : NINGUNA;
  const visibles = completo ? elegidas : elegidas.slice(0, CABEN);
  return html`
    <ul class="grid grid-cols-1 gap-3 md:grid-cols-2 xl:grid-cols-3">${porPartes(visibles, ({ asignacion }) => asignacion.id, tarjeta)}</ul>
    ${
      visibles.length < elegidas.length
        ? html`<p class="mt-3 text-center"><button type="button" class="tesmor-btn" @click=${verTodas}>Ver las ${elegidas.length} sesiones</button></p>`
        : ''
    }`;
}

async function pedirSesiones(): Promise<SesionDelRadar[]> {
  try {
    return sesionesDe(...(await Promise.all([pedirAsignaciones(), pedirClasesDeHoy(), pedirHorariosClases()])));
  } catch (cause) {
    throw new Error('No se pudo sincronizar el radar de clases en este momento.', { cause });
  }
}

export function cargarRadarClases(): Promise<void> {
  const lugar = porId('radar-clases');
  escucharSegmentos('filtro-radar', (elegido) => {
    filtro = elegido;
    redibujar(lugar);
  });
  return cargarEn(lugar, pedirSesiones, dibujar);
}
