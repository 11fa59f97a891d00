// Moves the molecule, its bonds and its lights from frame to frame, and draws them.
import { crearCamara } from './camara';
import { crearEnlaces, type Enlace } from './enlaces';
import { prepararEsferas } from './esferas';
import { type Atomo, alcanceDeEnlace, crearMolecula, derivar, type Tamano } from './molecula';
import { PALETA } from './paleta';
import { disco } from './superficie';

const profundidadDe = (parte: Atomo | Enlace): number => ('rz' in parte ? parte.rz : parte.avgZ);

export function crearEscena() {
  const camara = crearCamara();
  const malla = crearEnlaces();
  const pintarEsfera = prepararEsferas();
  let tamano: Tamano = { width: 0, height: 0 };
  let atomos: Atomo[] = [];

  /** Works out how the molecule looks from the camera's place. */
  function mirar(): void {
    camara.proyectar(atomos, tamano);
    malla.buscar(atomos, alcanceDeEnlace(tamano));
  }

  function dibujarEnlace(contexto: CanvasRenderingContext2D, { a1, a2, dist, avgZ, scale }: Enlace): void {
    const profundidad = Math.min(Math.max((avgZ + 350) / 700, 0.18), 1);
    const opacidad = Math.min(0.82, (1 - dist / alcanceDeEnlace(tamano)) * profundidad * 0.85);
    const escalonada = Math.round(opacidad * 20) / 20;
    if (escalonada <= 0.02) return;
    contexto.strokeStyle = `rgba(${PALETA[a1.type].glow}, ${escalonada})`;
    contexto.lineWidth = Math.max(1, 2.1 * scale);
    contexto.beginPath();
    contexto.moveTo(a1.projX, a1.projY);
    contexto.lineTo(a2.projX, a2.projY);
    contexto.stroke();
  }

  function dibujarPulsos(contexto: CanvasRenderingContext2D): void {
    for (const { a1, a2, progress, color } of malla.pulsos()) {
      const x = a1.projX + (a2.projX - a1.projX) * progress;
      const y = a1.projY + (a2.projY - a1.projY) * progress;
      const r = Math.max(1.8, 1.8 * (a1.scale + a2.scale));
      contexto.fillStyle = color;
      for (const [opacidad, radio] of [
        [0.24, 2.2 * r],
        [0.95, r],
      ] as const) {
        contexto.globalAlpha = opacidad;
        disco(contexto, { x, y, r: radio });
        contexto.fill();
      }
    }
    contexto.globalAlpha = 1;
  }

  return {
    camara,

    /** Fits the scene to the window. One of quite another size gets a new molecule. */
    ajustar(nuevo: Tamano): void {
      const { width, height } = tamano;
      const cambio = Math.abs(nuevo.width - width) > 2 || Math.abs(nuevo.height - height) > 60;
      tamano = nuevo;
      if (cambio) {
        atomos = crearMolecula(tamano);
        malla.quitarPulsos();
      }
      mirar();
    },

    /** Moves the scene by so many frames of a 60 Hz screen. */
    avanzar(cuadros: number): void {
      camara.mover(cuadros);
      for (const atomo of atomos) derivar(atomo, tamano, cuadros);
      mirar();
      malla.avanzarPulsos(cuadros);
    },

    dibujar(contexto: CanvasRenderingContext2D): void {
      contexto.lineCap = 'round';
      const partes = [...malla.enlaces, ...atomos].sort((a, b) => profundidadDe(a) - profundidadDe(b));
      for (const parte of partes)
        if ('rz' in parte) pintarEsfera(contexto, parte);
        else dibujarEnlace(contexto, parte);
      dibujarPulsos(contexto);
    },
  };
}
