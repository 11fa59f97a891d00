import { abrirDialogoEnSuTurno } from '../../runtime/avisos/dialogo';
import { escribir, porId } from '../../runtime/elementos';
import { sonar } from '../../runtime/puente/tonos';
import { escucharSegmentos } from '../../runtime/segmentos';
import { cuentaAtras, minutosYSegundos } from '../comun/contenido/cuenta-atras';

const ENTRE_TONOS_MS = 300;

function sonarCampana(): void {
  const campanada = (hertz: number, duracion: number) =>
    void sonar({ onda: 'sine', pasos: [[0, hertz]], volumen: 0.3, duracion });
  campanada(880, 1.5);
  setTimeout(campanada, ENTRE_TONOS_MS, 1174.66, 2);
}

function mostrarRacha(racha: number): void {
  const puntos = porId('pomo-dots');
  puntos.ariaLabel = `${racha} de ${puntos.children.length} bloques`;
  for (const [lugar, punto] of [...puntos.children].entries()) punto.classList.toggle('completed', lugar < racha);
}

export function prepararPomodoro(): void {
  let duracion = 1500;
  let esDescanso = false;
  let racha = 0;
  const volverAlInicio = cuentaAtras({
    iniciar: 'btn-pomo-start',
    pausar: 'btn-pomo-pause',
    reiniciar: 'btn-pomo-reset',
    fases: () => [duracion],
    dibujar: ({ quedan }) => escribir('pomo-display', minutosYSegundos(quedan)),
    alAcabar: () => {
      sonarCampana();
      if (esDescanso) {
        void abrirDialogoEnSuTurno({ titulo: 'Terminó tu descanso', texto: 'Elige tu siguiente bloque de estudio.' });
        return;
      }
      racha = (racha + 1) % 5;
      mostrarRacha(racha);
      void abrirDialogoEnSuTurno({
        titulo: '¡Bloque de enfoque completado!',
        texto: 'Excelente trabajo. Tómate unos minutos de descanso para restaurar tu atención.',
        icono: 'success',
      });
    },
  });
  escucharSegmentos('pomo-duraciones', (_, { dataset }) => {
    duracion = Number(dataset.time);
    esDescanso = dataset.mode === 'short' || dataset.mode === 'long';
    volverAlInicio();
  });
}
