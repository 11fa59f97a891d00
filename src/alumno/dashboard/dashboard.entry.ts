import { botonPorId, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { escucharSegmentos } from '../../runtime/segmentos';
import { reconocerAlumno } from '../comun/sesion';
import { avisarDeLaClaseActiva, ejecutarAvisoDocente } from './aviso-docente';
import { alContarAvisos, alPasarElTiempo, cargarTodo, refrescar } from './carga';
import { aprender, claseConId, dibujar } from './dibujo';
import { seguirEstado } from './en-vivo';
import type { Clase } from './estado';
import { seguirEventos } from './eventos';
import { escucharFiltros } from './historial';
import { mostrarPerfil } from './perfil';
import { escucharPresencia, iniciarEnLaClaseActiva, irAlEscaner, mostrarModalOpcionesAsistencia } from './presencia';

const BOTONES: Record<string, () => unknown> = {
  'btn-avisar-docente': avisarDeLaClaseActiva,
  'btn-activar-ble-clase': () => iniciarEnLaClaseActiva('ble'),
  'btn-activar-nfc-clase': () => iniciarEnLaClaseActiva('nfc'),
  'btn-escanear-qr-clase': irAlEscaner,
};

const EN_LA_LISTA: Record<string, (clase: Clase) => unknown> = {
  avisar: ejecutarAvisoDocente,
  registrar: mostrarModalOpcionesAsistencia,
};

/** Listens to the timetable as a whole, since its rows are drawn anew again and again. */
function escucharHorario(): void {
  porId('lista-horario').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element ? target.closest('button') : null;
    const clase = pulsado && claseConId(pulsado.value);
    if (clase) EN_LA_LISTA[pulsado.name]?.(clase);
  });
  escucharSegmentos('dias-horario', (diaElegido) => aprender({ diaElegido }));
}

iniciarPantalla(
  async () => {
    mostrarPerfil();
    dibujar();
    for (const [id, accion] of Object.entries(BOTONES)) {
      botonPorId(id).disabled = false;
      botonPorId(id).addEventListener('click', () => void accion());
    }
    escucharHorario();
    escucharFiltros();
    escucharPresencia();
    seguirEventos();
    seguirEstado();
    seguirReloj(alPasarElTiempo, refrescar);
    addEventListener('online', () => void refrescar());
    addEventListener('tesmor:alumno-unread-count', ({ detail }) => alContarAvisos(detail.unreadCount));
    await cargarTodo();
  },
  () => reconocerAlumno({ entrada: '/index.html?mode=alumno', alActualizar: mostrarPerfil }),
);
