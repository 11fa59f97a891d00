// Remembers marks that are on their way to the server. Ana's absence is sent, and no answer comes: for a minute it may
// still arrive, and undo the presence that she is given meanwhile.

import { idDe, leerRegistro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionCompartida } from '../../runtime/sesion/compartida';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';

/** A request that has not arrived after this time never will. */
const REZAGO_MS = 60_000;

/** Marks of one class on one day, as screens send them or as they waited on the device. */
interface Enviado {
  id_horario_clase: string | number;
  fecha: string;
  asistencias: { id_alumnado?: unknown; estado?: unknown }[];
}

/** Marks by class, day and student. */
type Marcas = Record<string, unknown>;

const marcasDe = ({ id_horario_clase, fecha, asistencias }: Enviado): Marcas =>
  Object.fromEntries(
    asistencias.map(({ id_alumnado, estado }) => [[id_horario_clase, fecha, id_alumnado].map(idDe).join('/'), estado]),
  );

/** Gives this page's requests without an answer. They are known also where localStorage is full. */
function propios(): Record<string, Marcas> {
  const pagina = sesionCompartida();
  pagina.marcasEnCamino ??= {};
  return pagina.marcasEnCamino;
}

/** Gives all requests that may still arrive, by the moment at which they were sent. */
function enCamino(): Record<string, Marcas> {
  const ahora = Date.now();
  const anotados = { ...leerRegistro(leerLocal(CLAVE.marcasEnCamino)), ...propios() } as Record<string, Marcas>;
  return Object.fromEntries(
    Object.entries(anotados).filter(([salida]) => Math.abs(ahora - Number(salida)) < REZAGO_MS),
  );
}

/** Sends marks, and remembers them until there is an answer. The next page knows of them, too. */
export async function seguirEnvio<Respuesta>(enviado: Enviado, enviar: () => Promise<Respuesta>): Promise<Respuesta> {
  const salida = String(Date.now() + Math.random());
  propios()[salida] = marcasDe(enviado);
  guardarLocal(CLAVE.marcasEnCamino, JSON.stringify(enCamino()));
  const respuesta = await enviar();
  delete propios()[salida];
  const { [salida]: _, ...otros } = enCamino();
  guardarLocal(CLAVE.marcasEnCamino, JSON.stringify(otros));
  return respuesta;
}

/** Tells whether an earlier request may still arrive that has another mark for one of these students. */
export function puedeLlegarOtra(enviado: Enviado): boolean {
  const marcas = Object.entries(marcasDe(enviado));
  return Object.values(enCamino()).some((otras) =>
    marcas.some(([registro, estado]) => registro in otras && otras[registro] !== estado),
  );
}
