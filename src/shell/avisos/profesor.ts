import { conModulo } from '../../runtime/con-modulo';
import { escucharEventos } from '../../runtime/eventos';
import { pedir } from '../../runtime/peticiones/pedir';
import { portalDeLaPagina } from '../../runtime/portal';
import type { AvisoAula } from './aviso-aula';
import { contarAlertas } from './contador-docente';

/** Has the server look for absences to warn about, once per page. */
async function evaluarInasistencias() {
  try {
    await pedir('/api/profesor-alertas/evaluar-inasistencias', { metodo: 'POST' });
  } catch (error) {
    console.debug('[layout-common] Consulta de fondo descartada:', error);
  }
}

const abrirCentro = conModulo(
  () => import('./llamadas'),
  ({ abrirCentroDocente }, actualizar: () => Promise<void>) => abrirCentroDocente(actualizar),
);

const llamar = conModulo(
  () => import('./llamadas'),
  ({ avisarAlumnosEnAula, esParaMi }, aviso: AvisoAula) => esParaMi(aviso) && avisarAlumnosEnAula(aviso),
);

/** The teacher's unread count, the alerts behind the bell, and the call when students wait at the room. */
export function initProfesorNotifications(): void {
  if (portalDeLaPagina() !== 'profesor') return;
  const { actualizar, repetir } = contarAlertas({ cada: 60_000, antes: evaluarInasistencias() });
  document.getElementById('sidebar-notifications-btn')?.addEventListener('click', (evento) => {
    evento.preventDefault();
    void abrirCentro(actualizar);
  });
  void actualizar();
  repetir();
  escucharEventos(
    {
      notificaciones_updated: () => void actualizar(),
      aviso_alumnos_en_aula(aviso) {
        if (!aviso) return;
        void actualizar();
        void llamar(aviso);
      },
    },
    { turnoOculto: 'tesmor-avisos-profesor' },
  );
}
