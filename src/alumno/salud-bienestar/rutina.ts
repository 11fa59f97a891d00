import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { escribir, porId } from '../../runtime/elementos';
import { sonar } from '../../runtime/puente/tonos';
import { cuentaAtras, minutosYSegundos } from '../comun/contenido/cuenta-atras';
import { CIRCUITOS, DESCANSO, EJERCICIOS, TRABAJO } from './ejercicios';

const SEPARACION_MS = 200;

function pitar(freq = 880, duration = 0.3, count = 1): void {
  for (let i = 0; i < count; i++)
    setTimeout(() => sonar({ onda: 'sine', pasos: [[0, freq]], volumen: 0.2, duracion: duration }), i * SEPARACION_MS);
}

/** Each exercise has two phases, work and rest. */
const FASES = Array.from({ length: CIRCUITOS * EJERCICIOS.length }, () => [TRABAJO, DESCANSO]).flat();
const esTrabajo = (fase: number) => fase % 2 === 0;

export function prepararRutina(): void {
  const volverAlInicio = cuentaAtras({
    iniciar: 'btn-calis-start',
    pausar: 'btn-calis-pause',
    reiniciar: 'btn-calis-reset',
    fases: () => FASES,
    dibujar({ fase, quedan }) {
      const lugar = Math.floor(fase / 2);
      const circuito = Math.floor(lugar / EJERCICIOS.length) + 1;
      const trabaja = esTrabajo(fase);
      escribir('calis-timer-display', minutosYSegundos(quedan));
      escribir(
        'calis-exercise-name',
        trabaja
          ? (EJERCICIOS[lugar % EJERCICIOS.length]?.nombre ?? '')
          : '⏸️ Descanso activo (prepárate para el siguiente)',
      );
      porId('calis-exercise-name').classList.toggle('is-resting', !trabaja);
      escribir(
        'calis-status-text',
        trabaja
          ? `Circuito ${circuito} de ${CIRCUITOS} — ¡Trabajando! (${TRABAJO}s)`
          : `Descanso (${DESCANSO}s) — Toma agua y respira profundo`,
      );
    },
    alPasar({ fase, quedan }, cambioDeFase) {
      if (cambioDeFase) esTrabajo(fase) ? pitar(880, 0.4) : pitar(587, 0.4, 2);
      else if (quedan > 0 && quedan <= 3) pitar(440, 0.1);
    },
    alAcabar() {
      pitar(880, 0.6, 3);
      volverAlInicio();
      void abrirDialogo({
        titulo: '¡Entrenamiento Completado!',
        texto: '¡Felicidades! Has activado tus niveles de BDNF y reactivado tu enfoque mental.',
        icono: 'success',
      });
    },
  });
}
