import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { escucharSegmentos } from '../../runtime/segmentos';
import { relevar } from '../comun/contenido/relevo';

interface Paso {
  instruccion: string;
  etiqueta: string;
  estado: 'inhale' | 'exhale';
  ms: number;
}

const CUADRADA: Paso[] = [
  { instruccion: 'Inhala profundamente por la nariz (4s)', etiqueta: 'Inhala', estado: 'inhale', ms: 4000 },
  { instruccion: 'Retén el aire con calma (4s)', etiqueta: 'Retén', estado: 'inhale', ms: 4000 },
  { instruccion: 'Exhala suavemente por la boca (4s)', etiqueta: 'Exhala', estado: 'exhale', ms: 4000 },
  { instruccion: 'Pausa en vacío (4s)', etiqueta: 'Pausa', estado: 'exhale', ms: 4000 },
];

const SUSPIRO: Paso[] = [
  { instruccion: '1ra Inhalación nasal profunda (2s)', etiqueta: 'Inhala 1', estado: 'inhale', ms: 2000 },
  {
    instruccion: '2da Inhalación nasal corta para abrir alvéolos (1s)',
    etiqueta: 'Inhala 2',
    estado: 'inhale',
    ms: 1500,
  },
  { instruccion: 'Exhalación lenta y completa por la boca (6s)', etiqueta: 'Exhala largo', estado: 'exhale', ms: 6000 },
];

export function prepararRespiracion(): void {
  const circulo = porId('breath-circle');
  let pasos = CUADRADA;
  let marcha: AbortController | undefined;
  let siguiente: ReturnType<typeof setTimeout>;

  const mostrarPaso = (instruccion: string, etiqueta: string, estado = '', ms = 0) => {
    escribir('breath-instruction', instruccion);
    escribir('breath-label', etiqueta);
    circulo.dataset.estado = estado;
    circulo.style.transitionDuration = `${ms}ms`;
  };

  const respirar = (lugar: number) => {
    const paso = pasos[lugar % pasos.length];
    if (!paso) return;
    mostrarPaso(paso.instruccion, paso.etiqueta, paso.estado, paso.ms);
    siguiente = setTimeout(() => respirar(lugar + 1), paso.ms);
  };

  const detener = () => {
    if (!marcha) return;
    marcha.abort();
    clearTimeout(siguiente);
    marcha = undefined;
    mostrarPaso("Haz clic en 'Iniciar Respiración'", 'Pausa');
    relevar('btn-breath-stop', 'btn-breath-start');
  };

  botonPorId('btn-breath-start').addEventListener('click', () => {
    marcha = new AbortController();
    mantenerPantallaEncendida(marcha.signal);
    relevar('btn-breath-start', 'btn-breath-stop');
    respirar(0);
  });
  botonPorId('btn-breath-stop').addEventListener('click', detener);
  escucharSegmentos('breath-mode', (modo) => {
    pasos = modo === 'sigh' ? SUSPIRO : CUADRADA;
    detener();
  });
}
