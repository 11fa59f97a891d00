// Looks at the molecule. The pointer tilts it, and pushes aside what is near.
import type { Atomo, Tamano } from './molecula';

const CAMPO_VISUAL = 550;
/** The camera's distance: near enough for the molecule to show around the sign-in card. */
const LEJANIA = 60;
const INCLINACION_EN_REPOSO = 0.12;
const GIRO_POR_CUADRO = 0.0018;
const ALCANCE = 220;

export function crearCamara() {
  const puntero = { x: -2000, y: -2000, targetX: -2000, targetY: -2000, active: false };
  const camara = { rotX: INCLINACION_EN_REPOSO, rotY: 0, targetRotX: INCLINACION_EN_REPOSO, targetRotY: 0 };

  function apartar(atomo: Atomo): void {
    const x = atomo.projX - puntero.x;
    const y = atomo.projY - puntero.y;
    const distancia = Math.hypot(x, y);
    if (distancia >= ALCANCE || distancia <= 1) return;
    const empuje = ((1 - distancia / ALCANCE) * 16 * atomo.scale) / distancia;
    atomo.projX += x * empuje;
    atomo.projY += y * empuje;
  }

  return {
    apuntar(x: number, y: number, { width, height }: Tamano): void {
      Object.assign(puntero, { targetX: x, targetY: y, active: true });
      camara.targetRotY = 0.55 * (x / width - 0.5);
      camara.targetRotX = INCLINACION_EN_REPOSO - 0.4 * (y / height - 0.5);
    },

    soltar(): void {
      puntero.active = false;
      camara.targetRotX = INCLINACION_EN_REPOSO;
      camara.targetRotY = 0;
    },

    mover(cuadros: number): void {
      const giro = 1 - 0.94 ** cuadros;
      const seguimiento = 1 - 0.88 ** cuadros;
      camara.rotX += (camara.targetRotX - camara.rotX) * giro;
      camara.rotY += (camara.targetRotY - camara.rotY) * giro + GIRO_POR_CUADRO * cuadros;
      puntero.x += (puntero.targetX - puntero.x) * seguimiento;
      puntero.y += (puntero.targetY - puntero.y) * seguimiento;
    },

    proyectar(atomos: Atomo[], { width, height }: Tamano): void {
      const [cosX, sinX] = [Math.cos(camara.rotX), Math.sin(camara.rotX)];
      const [cosY, sinY] = [Math.cos(camara.rotY), Math.sin(camara.rotY)];
      for (const atomo of atomos) {
        const z = atomo.oz * cosY + atomo.ox * sinY;
        atomo.rx = atomo.ox * cosY - atomo.oz * sinY;
        atomo.ry = atomo.oy * cosX - z * sinX;
        atomo.rz = z * cosX + atomo.oy * sinX;
        const razon = CAMPO_VISUAL / (CAMPO_VISUAL + atomo.rz + LEJANIA);
        atomo.scale = Math.min(Math.max(razon, 0.15), 2.2);
        atomo.projX = width / 2 + atomo.rx * atomo.scale;
        atomo.projY = height / 2 + atomo.ry * atomo.scale;
        if (puntero.active) apartar(atomo);
      }
    },
  };
}
