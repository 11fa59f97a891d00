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
 * Finds who is called absent next: the one whose mark wasn't put, else the student under a thumb that stays in its place, else
 * the first one in view. Tells how many have no mark. Eyes don't see which rows take no press yet.
 */
const mirar = (page: Page, pendiente?: number, pulgar?: Lugar) =>
  page.evaluate(
    ({ pendiente, pulgar }) => {
      const botones = [...document.querySelectorAll('.alumno-row.sin-marcar .btn-ausente')];
      const aLaVista = botones.flatMap((boton) => {
        const { x, y, width, height } = boton.getBoundingClientRect();
        const lugar = { x: x + width / 2, y: y + height / 2 };
        const visto = document.elementFromPoint(lugar.x, lugar.y);
        if (visto?.id !== 'lista-alumnos' && !boton.contains(visto)) return [];
        const numero = Number(boton.closest('.alumno-row')?.querySelector('.key')?.textContent);
        return [{ lugar, numero, bajoElPulgar: pulgar && Math.abs(pulgar.y - lugar.y) < height / 2 }];
      });
      const elegido =
        aLaVista.find(({ numero }) => numero === pendiente) ??
        aLaVista.find(({ bajoElPulgar }) => bajoElPulgar) ??
        aLaVista[0];
      return { elegido, faltan: botones.length };
    },
    { pendiente, pulgar },
  );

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

/** Tells whether the teacher reads why a press has marked nobody: in a warning, or in a dialog that lies over the list. */
const leePorQueNo = ({ page }: Dia) =>
  page.locator('.tesmor-toast[role=alert], [role=dialog]').filter({ visible: true }).count();

/**
 * Calls those absent who have no mark, one after the other, without waiting for what the screen does. Where she reads that a
 * mark wasn't put, she looks for the student and presses again. Gives whom she has marked.
 */
export async function marcarAlResto(dia: Dia, leccion: Leccion): Promise<number[]> {
  const { page, azar } = dia;
  const marcados: number[] = [];
  const dejaElPulgar = azar.numero() < 0.5;
  let pulgar: Lugar | undefined;
  let pendiente: number | undefined;
  leenElCodigo(dia, leccion, azar.uno([0.2, 0.8]));
  await dia.enCalma();
  await page.evaluate(() => document.querySelector('.alumno-row.sin-marcar')?.scrollIntoView({ block: 'center' }));
  for (let vez = azar.entero(2, 6); vez > 0; vez--) {
    if (pulgar) await expect(page.locator('.se-va')).toHaveCount(0); // the next one comes to her
    const antes = await leerAusentes(page);
    let visto = await mirar(page, pendiente, pulgar);
    if (!visto.elegido && visto.faltan) {
      await dia.pasarMinutos(0.1); // once her hand rests, they come into view
      visto = await mirar(page);
    }
    const loVio = performance.now();
    const { elegido, faltan } = visto;
    if (!elegido) {
      const algoTapaLaLista = await page.getByRole('dialog').filter({ visible: true }).count();
      if (marcados.length && faltan && !algoTapaLaLista)
        dia.pierde(`${faltan} students without a mark were left behind`);
      break;
    }
    const { lugar, numero } = elegido;
    leenElCodigo(dia, leccion, 0.15, numero);
    await page.waitForTimeout(DEL_OJO_A_LA_MANO_MS);
    if (performance.now() - loVio > DEL_OJO_A_LA_MANO_MS + 100) continue; // the machine is busy: eyes would have seen more
    dia.anotar(`  presses where ${numero} stands without a mark`);
    await page.mouse.click(lugar.x, lugar.y);
    const nuevos = (await leerAusentes(page)).filter((uno) => !antes.includes(uno));
    for (const otro of nuevos) if (otro !== numero) dia.pierde(`the press for ${numero} has met ${otro}`);
    pendiente = nuevos.includes(numero) ? undefined : numero;
    if (!pendiente) {
      dia.quiere(leccion.marcaDe(numero), 'AUSENTE');
      marcados.push(numero);
      if (dejaElPulgar) pulgar = lugar;
    } else if (await leePorQueNo(dia)) dia.anotar('  reads that the mark was not put');
    else dia.pierde(`the press for ${numero} was lost without a word`);
    await page.waitForTimeout(azar.entero(100, 900));
  }
  return marcados;
}
