// The molecule with its bonds and lights: how it goes on from frame to frame, and how one frame is drawn.
import { createCamera } from './camara';
import { type Bond, createBonds } from './enlaces';
import { prepareSpheres } from './esferas';
import { type Atom, bondDistance, createMolecularStructure, drift, type Size } from './molecula';
import { PALETTE } from './paleta';
import { disc } from './superficie';

const depthOf = (part: Atom | Bond): number => ('rz' in part ? part.rz : part.avgZ);

export function createScene() {
  const camera = createCamera();
  const links = createBonds();
  const drawMolecularSphere = prepareSpheres();
  let size: Size = { width: 0, height: 0 };
  let atoms: Atom[] = [];

  /** Takes up what the molecule looks like from here. */
  function look(): void {
    camera.project(atoms, size);
    links.find(atoms, bondDistance(size));
  }

  function drawBond(context: CanvasRenderingContext2D, { a1, a2, dist, avgZ, scale }: Bond): void {
    const depth = Math.min(Math.max((avgZ + 350) / 700, 0.18), 1);
    const opacity = Math.min(0.82, (1 - dist / bondDistance(size)) * depth * 0.85);
    const inSteps = Math.round(opacity * 20) / 20;
    if (inSteps <= 0.02) return;
    context.strokeStyle = `rgba(${PALETTE[a1.type].glow}, ${inSteps})`;
    context.lineWidth = Math.max(1, 2.1 * scale);
    context.beginPath();
    context.moveTo(a1.projX, a1.projY);
    context.lineTo(a2.projX, a2.projY);
    context.stroke();
  }

  function drawPulses(context: CanvasRenderingContext2D): void {
    for (const { a1, a2, progress, color } of links.pulses()) {
      const x = a1.projX + (a2.projX - a1.projX) * progress;
      const y = a1.projY + (a2.projY - a1.projY) * progress;
      const r = Math.max(1.8, 1.8 * (a1.scale + a2.scale));
      context.fillStyle = color;
      for (const [opacity, radius] of [
        [0.24, 2.2 * r],
        [0.95, r],
      ] as const) {
        context.globalAlpha = opacity;
        disc(context, { x, y, r: radius });
        context.fill();
      }
    }
    context.globalAlpha = 1;
  }

  return {
    camera,

    /** A new window gets a new molecule; one that only changed a little keeps it. */
    resize(to: Size): void {
      const { width, height } = size;
      const changed = Math.abs(to.width - width) > 2 || Math.abs(to.height - height) > 60;
      size = to;
      if (changed) {
        atoms = createMolecularStructure(size);
        links.dropPulses();
      }
      look();
    },

    /** Goes on by so many frames of a 60 Hz screen. */
    advance(frames: number): void {
      camera.ease(frames);
      for (const atom of atoms) drift(atom, size, frames);
      look();
      links.runPulses(frames);
    },

    draw(context: CanvasRenderingContext2D): void {
      context.lineCap = 'round';
      const parts = [...links.bonds, ...atoms].sort((a, b) => depthOf(a) - depthOf(b));
      for (const part of parts)
        if ('rz' in part) drawMolecularSphere(context, part);
        else drawBond(context, part);
      drawPulses(context);
    },
  };
}
