// Hands press at a place on the screen, half a second after their eyes have chosen it. Others check in meanwhile.
import type { Page } from '@playwright/test';
import { Rechazo } from '../../../local-server/respuestas';
import { leccionDada } from '../../../local-server/tienda/asistencia/asistencia';
import { registrarEnClase } from '../../../local-server/tienda/asistencia/registros';
import { expect } from '../journey';
import type { Dia } from './dia';

const DEL_OJO_A_LA_MANO_MS = 500;

/** Lesson whose roll is on the screen. */
export interface Leccion {
  id: number;
  fecha: string;
  /** Names a student's mark by list number. */
  marcaDe: (numero: number) => string;
}

interface Lugar {
  x: number;
  y: number;
}

/**
 * Finds who is called absent next: the student under a thumb that stays in its place, or the first one in view if he has his
 * mark already. Tells how many have none.
 */
async function mirar(page: Page, pulgar?: Lugar) {
  await expect(page.locator('.se-va, .alumno-row[style*=pointer-events]')).toHaveCount(0); // eyes follow what moves
  return page.evaluate((pulgar) => {
    const sinMarca = [...document.querySelectorAll('.alumno-row.sin-marcar .btn-ausente')];
    const lugares = sinMarca.map((boton) => {
      const { x, y, width, height } = boton.getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2 };
    });
    const botonEn = ({ x, y }: Lugar) => document.elementFromPoint(x, y)?.closest('.btn-ausente');
    for (const lugar of pulgar ? [pulgar, ...lugares] : lugares) {
      const boton = botonEn(lugar);
      const numero = Number(boton?.closest('.alumno-row')?.querySelector('.key')?.textContent);
      if (boton && sinMarca.includes(boton)) return { lugar, numero, faltan: sinMarca.length };
    }
    return { lugar: undefined, numero: 0, faltan: sinMarca.length };
  }, pulgar);
}

const leerAusentes = (page: Page) =>
  page
    .locator('.alumno-row:has(.btn-ausente[aria-pressed=true]) .key')
    .evaluateAll((numeros) => numeros.map(({ textContent }) => Number(textContent)));

/** Has a part of the students, though not this one, read the code on the wall, if the class goes on. */
function leenElCodigo(dia: Dia, { id, fecha, marcaDe }: Leccion, parte: number, salvo?: number) {
  const { tienda } = dia.escuela.escuelas.cuenta('docente');
  const horario = tienda.horariosClase.get(id);
  if (!horario || fecha !== dia.escuela.reloj.hoy() || leccionDada(tienda, horario, fecha)?.clase_cerrada !== false)
    return;
  for (const [lugar, alumno] of tienda.alumnosEnClase(horario, fecha).entries()) {
    if (lugar + 1 === salvo || dia.azar.numero() > parte) continue;
    try {
      const puntualidad = registrarEnClase(tienda, alumno, horario, dia.escuela.reloj.ahora());
      dia.anotar(`  ${lugar + 1} reads the code`);
      dia.quiere(marcaDe(lugar + 1), puntualidad === 'RETARDO' ? 'RETARDO' : 'PRESENTE');
    } catch (error) {
      if (!(error instanceof Rechazo)) throw error;
    }
  }
}

/** Calls those absent who have no mark, one after the other, without waiting for what the screen does. Gives whom. */
export async function marcarAlResto(dia: Dia, leccion: Leccion): Promise<number[]> {
  const { page, azar } = dia;
  const marcados: number[] = [];
  const dejaElPulgar = azar.numero() < 0.5;
  let pulgar: Lugar | undefined;
  leenElCodigo(dia, leccion, azar.uno([0.2, 0.8]));
  await dia.enCalma();
  await page.evaluate(() => document.querySelector('.alumno-row.sin-marcar')?.scrollIntoView({ block: 'center' }));
  for (let vez = azar.entero(2, 6); vez > 0; vez--) {
    let visto = await mirar(page, pulgar);
    if (!visto.lugar && visto.faltan) {
      await dia.pasarMinutos(0.1); // once her hand rests, they come into view
      visto = await mirar(page);
    }
    const { lugar, numero, faltan } = visto;
    if (!lugar) {
      const algoTapaLaLista = await page.getByRole('dialog').filter({ visible: true }).count();
      if (marcados.length && faltan && !algoTapaLaLista)
        dia.pierde(`${faltan} students without a mark were left behind`);
      break;
    }
    dia.anotar(`  presses where ${numero} stands without a mark`);
    const antes = await leerAusentes(page);
    leenElCodigo(dia, leccion, 0.15, numero);
    await page.waitForTimeout(DEL_OJO_A_LA_MANO_MS);
    await page.mouse.click(lugar.x, lugar.y);
    const nuevos = (await leerAusentes(page)).filter((uno) => !antes.includes(uno));
    for (const otro of nuevos) if (otro !== numero) dia.pierde(`the press for ${numero} has met ${otro}`);
    if (!nuevos.includes(numero)) continue;
    dia.quiere(leccion.marcaDe(numero), 'AUSENTE');
    marcados.push(numero);
    if (dejaElPulgar) pulgar = lugar;
  }
  return marcados;
}
