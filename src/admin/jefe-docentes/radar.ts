import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { formatearHora } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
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

let filtro = 'todos';

const horarioDe = ({ clase }: SesionDelRadar) =>
  clase.horaInicio ? `${formatearHora(clase.horaInicio)} - ${formatearHora(clase.horaFin)}` : 'Horario regular';

function tarjeta(sesion: SesionDelRadar) {
  const { asignacion, clase, completada } = sesion;
  const profesor = asignacion.profesor || 'Docente titular';
  const materia = asignacion.materia || 'Asignatura activa';
  const clases = [asignacion.idGrado && `${asignacion.idGrado} Semestre`, asignacion.idGrupo]
    .filter(Boolean)
    .join(' - ');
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
        ${
          completada
            ? ''
            : html`<button type="button" class="tesmor-btn" aria-label="Notificar a ${profesor}: ${materia}, ${horarioDe(sesion)}" @click=${() => enviarAlertaDocente(asignacion.idProfesor, profesor)}>${icono('notifications')}Notificar</button>`
        }
      </div>
    </li>`;
}

const NINGUNA = vacio({
  icon: icono('check_circle'),
  title: 'No hay sesiones pendientes en este filtro',
  description: 'Todas las clases seleccionadas tienen su pase de lista al día.',
});

function dibujar(sesiones: SesionDelRadar[]) {
  const visibles = sesiones.filter(FILTROS[filtro] ?? (() => true));
  return visibles.length
    ? html`<ul class="grid grid-cols-1 gap-3 md:grid-cols-2 xl:grid-cols-3">${visibles.map(tarjeta)}</ul>`
    : NINGUNA;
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
