import { escucharEventos } from '../../runtime/eventos';
import { pedir } from '../../runtime/peticiones/pedir';
import { avisarAlumnosEnAula, esParaMi } from './aviso-aula';
import { abrirCentroDocente } from './centro-docente';
import { contarAlertas } from './contador-docente';

/** Has the server look for absences to warn about, once per page. */
async function evaluarInasistencias() {
  try {
    await pedir('/api/profesor-alertas/evaluar-inasistencias', { metodo: 'POST' });
  } catch (error) {
    console.debug('[layout-common] Consulta de fondo descartada:', error);
  }
}

/** The teacher's unread count, the alerts behind the bell, and the call when students wait at the room. */
export function initProfesorNotifications(): void {
  if (!location.pathname.startsWith('/profesor/')) return;
  const { actualizar, repetir } = contarAlertas({ cada: 60_000, antes: evaluarInasistencias() });
  document.getElementById('sidebar-notifications-btn')?.addEventListener('click', (evento) => {
    evento.preventDefault();
    void abrirCentroDocente(actualizar);
  });
  void actualizar();
  repetir();
  escucharEventos(
    {
      notificaciones_updated: () => void actualizar(),
      aviso_alumnos_en_aula(aviso) {
        if (!aviso) return;
        void actualizar();
        if (esParaMi(aviso)) void avisarAlumnosEnAula(aviso);
      },
    },
    { turnoOculto: 'tesmor-avisos-profesor' },
  );
}
