// Finds out whom a change of many students reaches: its question names them, and warns of what they would miss.
import { html, type TemplateResult } from 'lit-html';
import { agrupar } from '../../../runtime/agrupar';
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { decirError } from '../../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { empezo } from '../../../runtime/datos/ciclo-de-hoy';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFecha, formatearFechaInput, hoy } from '../../../runtime/formato/fecha';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import {
  type Alumno,
  type ClaseElegida,
  dejoLaEscuela,
  type Expediente,
  pedirExpediente,
  pedirExpedientes,
} from '../../comun/datos/alumnos';
import { pedirCiclos } from '../../comun/datos/ciclos';

export const avisar = (titulo: string, texto: string) => void abrirDialogo({ icono: 'warning', titulo, texto });

export const nombrar = (alumnos: readonly Alumno[]): string => enumerar(alumnos.map(({ nombre }) => nombre));

async function enEspera<Respuesta>(pedido: Promise<Respuesta>): Promise<Respuesta> {
  const terminar = mostrarEspera('Contando alumnos...', 'Revisando a quiénes alcanza el cambio');
  try {
    return await pedido;
  } finally {
    terminar();
  }
}

export const advertir = (texto: string): TemplateResult => html`
  <p class="tesmor-notice is-warn mt-3 text-start">${icono('warning')}<span>${texto}</span></p>`;

/** Most students who change their group, or leave, by themselves. More of them are a class at the year's end. */
export const SUELTOS = 5;

/** Tells who isn't reached with last year's class: next year's students may be on its list already. */
export const seQuedan = (nuevos: number, siTambien: string): TemplateResult =>
  advertir(
    `${pluralizar(nuevos, 'alumno de nuevo ingreso se queda', 'alumnos de nuevo ingreso se quedan')}. ${siTambien}`,
  );

export const sinLosNuevos = (alumnos: readonly Expediente[]): readonly Expediente[] =>
  alumnos.filter(({ nuevoIngreso }) => !nuevoIngreso);

/** Days before a school year's end in which offices already prepare the next one. */
const AL_FINAL = 60;

/** Warns who moves a class, or lets it go, in the last weeks of a school year: its teachers still call the roll. */
export async function advertirSiHayClases(quienes: readonly Alumno[]): Promise<TemplateResult | ''> {
  if (quienes.length <= SUELTOS) return '';
  const pronto = enLaEscuela();
  pronto.setDate(pronto.getDate() + AL_FINAL);
  const ciclo = (await enEspera(pedirCiclos().catch(() => []))).find(
    (uno) => empezo(uno, hoy()) && hoy() < uno.fin && uno.fin <= formatearFechaInput(pronto),
  );
  if (!ciclo) return '';
  return advertir(
    `Hay clases hasta el ${formatearFecha(ciclo.fin)}, y sus maestros ya no los tendrían en sus listas. Conviene esperar a que terminen.`,
  );
}

/** Asks for students. Gives nothing where no answer comes, and says why. */
async function consultar(pedidos: Promise<Expediente[]>): Promise<Expediente[] | undefined> {
  try {
    return await enEspera(pedidos);
  } catch (error) {
    console.warn('[Tesmor] Alumnos sin contar:', error);
    void decirError(mensajeDe(error));
    return undefined;
  }
}

const estaEntre =
  (alumnos: readonly Alumno[]) =>
  ({ id }: Alumno): boolean =>
    alumnos.some((uno) => uno.id === id);

/** Tells whom of a class a change reaches. */
type Alcance = (alumno: Expediente) => boolean;

/** A removal reaches all who aren't removed yet, or the ticked ones among them. */
export const porDarDeBaja =
  (marcados: readonly Alumno[]): Alcance =>
  (uno) =>
    uno.estado !== 'Eliminado' && (!marcados.length || estaEntre(marcados)(uno));

/** Asks for students by their classes, and one by one for those who are no longer there. */
async function pedirDeNuevo(alumnos: readonly Expediente[]): Promise<Expediente[]> {
  const clases = agrupar(alumnos, ({ grado, grupo, turno }) => [grado.id, grupo.id, turno.id].join());
  const pedirClase = ({ grado, grupo, turno }: Expediente) =>
    grado.id ? pedirExpedientes({ grado: grado.id, grupo: grupo.id, turno: turno.id }) : [];
  const enSuClase = (await Promise.all(clases.map(([, [uno]]) => pedirClase(uno)))).flat();
  return Promise.all(alumnos.map((uno) => enSuClase.find(({ id }) => id === uno.id) ?? pedirExpediente(uno)));
}

/**
 * Reads ticked students again, and tells who has left the school since: a colleague has removed them. Gives nothing where no
 * answer comes.
 */
export async function releerMarcados(marcados: readonly Expediente[]) {
  const ahora = await consultar(pedirDeNuevo(marcados));
  if (!ahora) return undefined;
  const acabaDeIrse = (uno: Expediente, lugar: number) => {
    const antes = marcados[lugar];
    return antes !== undefined && !dejoLaEscuela(antes) && dejoLaEscuela(uno);
  };
  return {
    siguen: ahora.filter((uno, lugar) => !acabaDeIrse(uno, lugar)),
    seFueron: ahora.filter(acabaDeIrse),
  };
}

/** A class is promoted without those who have left. */
export const porPromover: Alcance = (uno) => !dejoLaEscuela(uno);

/** Asks for the students of a class whom a change reaches. Gives nothing where there is nobody, or no answer. */
export async function alumnosEn(clase: ClaseElegida, alcance: Alcance): Promise<Expediente[] | undefined> {
  const alumnos = (await consultar(pedirExpedientes(clase)))?.filter(alcance);
  if (alumnos?.length) return alumnos;
  if (alumnos) avisar('Sin alumnos', 'No hay alumnos que cumplan los criterios.');
  return undefined;
}

/** Lists who is in a class before these students come. Gives nothing where no answer comes. */
export async function yaEstanEn(clase: ClaseElegida, nuevos: readonly Alumno[]): Promise<Expediente[] | undefined> {
  const suyos = await consultar(pedirExpedientes(clase));
  return suyos?.filter((uno) => uno.estado.toLowerCase() === 'activo' && !estaEntre(nuevos)(uno));
}

/** Fails where others are in the class than the question has named: a colleague may have promoted one class into it. */
export async function exigirLosMismos(
  clase: ClaseElegida,
  nombrados: readonly Alumno[],
  alcance: Alcance,
): Promise<void> {
  const ahora = (await pedirExpedientes(clase)).filter(alcance);
  if (!ahora.every(estaEntre(nombrados)))
    throw new Error(
      'En este grupo hay otros alumnos desde que empezaste. Cancela y revisa a quiénes alcanza el cambio.',
    );
}
