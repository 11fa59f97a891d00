// Notices that the school sends in the course of the day, and that people read.
import type { ServidorLocal } from '../../../local-server/arranque';
import { archivarAviso, avisosDe, idPersona } from '../../../local-server/tienda/avisos/avisos';
import { expect } from '../journey';
import { claveDe, type Dia, type EnLaEscuela } from './dia';

const LEIDO = 'read';
const BOTON = /^Marcar leída: (Notice \d+)$/;

async function recibir(dia: Dia) {
  const { escuela, quien, nuevo } = dia;
  await dia.pasarMinutos(0); // an earlier "all are read", also of a page that has gone, must not meet the new one
  const { tienda, cuenta } = escuela.escuelas.cuenta(quien);
  const aviso = { Tipo: 'DIRECTIVO_CIRCULAR', Titulo: nuevo('Notice'), Mensaje: 'Para todos' } as const;
  archivarAviso(tienda, { portal: cuenta.portal, destinatario: idPersona(cuenta) }, aviso);
}

const delDia = ({ escuelas }: ServidorLocal, usuario: string) => {
  const { tienda, cuenta } = escuelas.cuenta(usuario);
  return avisosDe(tienda, cuenta).filter(({ Titulo }) => Titulo.startsWith('Notice'));
};

export const leerAvisos = (buzon: string) => async (dia: Dia) => {
  const { page, azar, escuela, quien } = dia;
  await recibir(dia);
  const porLeer = page.getByRole('button', { name: BOTON });
  await dia.abrir(buzon, porLeer.first());
  const todos = azar.numero() < 0.3;
  const aLaVista = await porLeer.evaluateAll((botones) => botones.map((uno) => uno.ariaLabel ?? ''));
  const nombres = todos ? aLaVista : aLaVista.slice(0, 1);
  const leidos = nombres.map((nombre) => nombre.replace(BOTON, '$1'));
  // "All" may include a notice that came to the list just before.
  for (const aviso of todos ? delDia(escuela, quien).map(({ Titulo }) => Titulo) : leidos) dia.quiere(aviso, LEIDO);
  const botonDe = (nombre: string) => page.getByRole('button', { name: nombre, exact: true });
  await botonDe(todos ? 'Marcar todas' : (nombres[0] ?? '')).click();
  for (const nombre of nombres) await expect(botonDe(nombre)).toBeHidden({ timeout: 4000 });
  // A full device may forget it, and shows the notice as new again.
  if (!(await dia.estaLleno())) for (const aviso of leidos) dia.guardado(aviso, LEIDO);
};

/** Adds the notices that each of these people has read. */
export function contarLeidos(todo: EnLaEscuela, escuela: ServidorLocal, cuentas: string[]): void {
  for (const usuario of cuentas)
    for (const { Titulo, Leida } of delDia(escuela, usuario)) if (Leida) todo.set(claveDe(usuario, Titulo), LEIDO);
}
