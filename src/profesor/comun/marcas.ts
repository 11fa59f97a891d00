// Marks on their way to the school: how long a screen waits for an answer, what may still arrive, and what waits on the device.

import { idDe, leerRegistro, type Registro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionCompartida } from '../../runtime/sesion/compartida';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';
import type { ClaseEnSuDia } from './datos/listas';
import type { EstadoMarcado, Marca } from './datos/pase-lista';
import { copias } from './dispositivo';

const PACIENCIA_MS = 3000;

/** The timeout of a save: 3 seconds, or less if the page is hidden, since a phone may end it then. */
export const seAcabaLaPaciencia = (): Promise<false> =>
  new Promise((listo) => {
    const acabar = () => {
      clearTimeout(plazo);
      document.removeEventListener('visibilitychange', acabar);
      listo(false);
    };
    const plazo = setTimeout(acabar, document.hidden ? 0 : PACIENCIA_MS);
    document.addEventListener('visibilitychange', acabar);
  });

/**
 * A request that has not arrived after this time never will. Ana's absence is sent, and no answer comes: for a minute it may
 * still arrive, and undo the presence that she is given meanwhile.
 */
const REZAGO_MS = 60_000;

/** Marks of one class on one day, as screens send them or as they waited on the device. */
interface Enviado {
  id_horario_clase: string | number;
  fecha: string;
  asistencias: { id_alumnado?: unknown; estado?: unknown }[];
}

/** Marks by class, day and student. */
type Marcas = Record<string, unknown>;

const porRegistro = ({ id_horario_clase, fecha, asistencias }: Enviado): Marcas =>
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
export async function seguirEnvio<Respuesta>(enviado: Enviado, mandar: () => Promise<Respuesta>): Promise<Respuesta> {
  const salida = String(Date.now() + Math.random());
  propios()[salida] = porRegistro(enviado);
  guardarLocal(CLAVE.marcasEnCamino, JSON.stringify(enCamino()));
  const respuesta = await mandar();
  delete propios()[salida];
  const { [salida]: _, ...otros } = enCamino();
  guardarLocal(CLAVE.marcasEnCamino, JSON.stringify(otros));
  return respuesta;
}

/** Tells whether an earlier request may still arrive that has another mark for one of these students. */
export function puedeLlegarOtra(enviado: Enviado): boolean {
  const marcas = Object.entries(porRegistro(enviado));
  return Object.values(enCamino()).some((otras) =>
    marcas.some(([registro, estado]) => registro in otras && otras[registro] !== estado),
  );
}

/** Tells whether the school has kept marks for these students that their teacher doesn't expect. */
export const hayMarcasAjenas = (enviadas: Registro[], vigentes: Registro[]): boolean =>
  vigentes.some(({ id_alumnado, estado }) =>
    enviadas.some(
      (una) => idDe(una.id_alumnado) === idDe(id_alumnado) && una.estado !== estado && una.solo_sin_marca !== true,
    ),
  );

/**
 * Finds by bisection whose marks or grades the server refuses, so that the others' arrive: a refused batch is sent
 * again in halves. `enviar` gives the reason of a refusal, else undefined.
 */
export async function enviarPorMitades<Fila>(
  filas: Fila[],
  enviar: (filas: Fila[]) => Promise<string | undefined>,
  apartar: (fila: Fila, motivo: string) => void,
): Promise<void> {
  const motivo = await enviar(filas);
  if (!motivo) return;
  if (filas.length < 2) {
    for (const fila of filas) apartar(fila, motivo);
    return;
  }
  const mitad = Math.ceil(filas.length / 2);
  await enviarPorMitades(filas.slice(0, mitad), enviar, apartar);
  await enviarPorMitades(filas.slice(mitad), enviar, apartar);
}

/** Gives what waits on the device of a class: its marks, and that it was opened. */
export const capturasDe = async ({ idClase, fecha }: ClaseEnSuDia) =>
  ((await copias()?.obtenerColaAsistencia()) ?? []).filter(
    (captura) => idDe(captura.id_horario_clase) === idClase && captura.fecha === fecha,
  );

/** Tells whether a capture is sent with the next flush. One that the school has refused waits for hours. */
export const estaPorLlegar = ({ negadaEn }: { negadaEn?: number }): boolean => !negadaEn;

/** Gives the marks of these captures by student. */
export const marcasDe = (capturas: Awaited<ReturnType<typeof capturasDe>>): Record<string, EstadoMarcado> =>
  Object.fromEntries(
    capturas
      .flatMap(({ asistencias }) => asistencias as unknown as Marca<EstadoMarcado>[])
      .map(({ id_alumnado, estado }) => [id_alumnado, estado]),
  );

/** Gives a mark as the roll call names it. */
export const enPaseDeLista = (estado: EstadoMarcado): EstadoAsistencia => (estado === 'TEMPORAL' ? 'EN_PAUSA' : estado);
