import { conModulo } from '../../runtime/con-modulo';
import { evaluarInasistencias } from '../../runtime/datos/sin-leer';
import { escucharEventos } from '../../runtime/eventos';
import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { portalDeLaPagina } from '../../runtime/portal';
import type { AvisoAula } from './aviso-aula';
import { contarAlertas } from './contador-docente';

const abrirCentro = conModulo(
  () => import('./llamadas'),
  ({ abrirCentroDocente }, actualizar: () => Promise<void>) => abrirCentroDocente(actualizar),
);

const llamar = conModulo(
  () => import('./llamadas'),
  ({ avisarAlumnosEnAula, esParaMi }, aviso: AvisoAula) => esParaMi(aviso) && avisarAlumnosEnAula(aviso),
);

/** Counts the teacher's alerts, shows them behind the bell, and calls when students wait at the room. */
export function atenderAvisosDelProfesor(): void {
  if (portalDeLaPagina() !== 'profesor') return;
  const evaluadas = evaluarInasistencias().catch((error) =>
    console.debug('[layout-common] Consulta de fondo descartada:', error),
  );
  const { actualizar, repetir } = contarAlertas({ cada: 60_000, antes: evaluadas });
  document.getElementById('sidebar-notifications-btn')?.addEventListener('click', (evento) => {
    evento.preventDefault();
    void abrirCentro(actualizar);
  });
  atenderPulsacionTemprana('#sidebar-notifications-btn');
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
    { alOir: () => void actualizar(), turnoOculto: 'tesmor-avisos-profesor' },
  );
}
