// Where the molecule is seen from. The pointer tilts it, and pushes aside what is near.
import type { Atom, Size } from './molecula';

const FIELD_OF_VIEW = 550;
/** Near enough for the molecule to show around the sign-in card. */
const SET_BACK = 60;
const RESTING_TILT = 0.12;
const TURN_PER_FRAME = 0.0018;
const REACH = 220;

export function createCamera() {
  const pointer = { x: -2000, y: -2000, targetX: -2000, targetY: -2000, active: false };
  const camera = { rotX: RESTING_TILT, rotY: 0, targetRotX: RESTING_TILT, targetRotY: 0 };

  function pushAside(atom: Atom): void {
    const x = atom.projX - pointer.x;
    const y = atom.projY - pointer.y;
    const distance = Math.hypot(x, y);
    if (distance >= REACH || distance <= 1) return;
    const push = ((1 - distance / REACH) * 16 * atom.scale) / distance;
    atom.projX += x * push;
    atom.projY += y * push;
  }

  return {
    updatePointer(x: number, y: number, { width, height }: Size): void {
      Object.assign(pointer, { targetX: x, targetY: y, active: true });
      camera.targetRotY = 0.55 * (x / width - 0.5);
      camera.targetRotX = RESTING_TILT - 0.4 * (y / height - 0.5);
    },

    letGo(): void {
      pointer.active = false;
      camera.targetRotX = RESTING_TILT;
      camera.targetRotY = 0;
    },

    ease(frames: number): void {
      const turn = 1 - 0.94 ** frames;
      const follow = 1 - 0.88 ** frames;
      camera.rotX += (camera.targetRotX - camera.rotX) * turn;
      camera.rotY += (camera.targetRotY - camera.rotY) * turn + TURN_PER_FRAME * frames;
      pointer.x += (pointer.targetX - pointer.x) * follow;
      pointer.y += (pointer.targetY - pointer.y) * follow;
    },

    project(atoms: Atom[], { width, height }: Size): void {
      const [cosX, sinX] = [Math.cos(camera.rotX), Math.sin(camera.rotX)];
      const [cosY, sinY] = [Math.cos(camera.rotY), Math.sin(camera.rotY)];
      for (const atom of atoms) {
        const z = atom.oz * cosY + atom.ox * sinY;
        atom.rx = atom.ox * cosY - atom.oz * sinY;
        atom.ry = atom.oy * cosX - z * sinX;
        atom.rz = z * cosX + atom.oy * sinX;
        const ratio = FIELD_OF_VIEW / (FIELD_OF_VIEW + atom.rz + SET_BACK);
        atom.scale = Math.min(Math.max(ratio, 0.15), 2.2);
        atom.projX = width / 2 + atom.rx * atom.scale;
        atom.projY = height / 2 + atom.ry * atom.scale;
        if (pointer.active) pushAside(atom);
      }
    },
  };
}
