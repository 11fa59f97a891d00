// Saves the period's final grades and puts them into the report cards, or leaves them on the device for later.
import { salidaDe } from '../../../runtime/avisos/fallo';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { filasDelPeriodo, leerCalificado, pedirFilas } from '../../comun/datos/calificaciones/alumnos';
import {
  type ClaseEnviada,
  completar,
  consolidarPeriodo,
  enviarCaptura,
  fechar,
} from '../../comun/datos/calificaciones/enviadas';
import { copias, encolar, sinConexion } from '../../comun/dispositivo';
import { esNegativa } from '../../comun/enviar-o-dejar';
import { anotarEnClase } from '../clases/carga';
import { type ClaseCargada, cambiarClase } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { type Borrador, borradorDe, conOtraGuardada, hayBorrador, olvidar } from '../sin-guardar/borrador';
import {
  anotarAceptada,
  calificadosDe,
  conLoEnviado,
  entreEnvios,
  leerCola,
  motivoDeEspera,
  tocaEsperar,
} from '../sin-guardar/pendientes';
import { aunqueSalga } from '../sin-guardar/salida';
import { type Captura, capturaDe } from './captura';
import type { Desenlace } from './desenlace';

const enviadaDe = ({ idPeriodo, idMateria, idGrupo }: ClaseCargada): ClaseEnviada => ({
  idPeriodo: Number(idPeriodo),
  idMateria,
  idProfesor: idDelProfesor(),
  idGrupo,
});

/** Marks grades as saved but not yet published, on the page if it still shows the class, and in the device's copy. */
function anotarGuardado(clase: ClaseCargada, { tomado }: Captura, calificaciones: object[]): void {
  const payload = { ...enviadaDe(clase), calificaciones };
  anotarEnClase(clase, ({ alumnos }) => ({
    alumnos: conLoEnviado(alumnos, clase, [{ tipo: 'PARCIAL', payload }]),
    enEspera: true,
  }));
  olvidar(clase, tomado);
  dibujar();
}

/** Settles a draft in which there is nothing to save. Emptied fields show the saved grade again. */
function noHayNotas(clase: ClaseCargada, captura: Captura): Desenlace {
  olvidar(clase, captura.tomado);
  dibujar();
  return { como: 'sin-notas', captura };
}

/** Gives the grades as the device's queue takes them. */
const paraLaCola = (clase: ClaseCargada, { escritas }: Captura) =>
  [
    { ...enviadaDe(clase), calificaciones: fechar(escritas) },
    calificadosDe(clase, clase.periodo, filasDelPeriodo(clase)),
  ] as const;

async function dejarEnDispositivo(clase: ClaseCargada, borrador: Borrador): Promise<Desenlace> {
  const captura = capturaDe(clase, borrador);
  if (!(await encolar(() => copias()?.encolarCalificacionesParcial(...paraLaCola(clase, captura)))))
    return { como: 'negadas', motivo: 'Ocurrió un fallo en la conexión con el servidor.' };
  anotarGuardado(clase, captura, captura.escritas);
  const motivo = motivoDeEspera(clase, await leerCola());
  if (motivo) return { como: 'espera-al-plantel', captura, motivo };
  return { como: sinConexion() ? 'sin-red' : 'sin-respuesta', captura };
}

/** A publication in the device's queue; nothing if the device could not store it. */
type EnEspera = { id: string } | undefined;

const encolarPublicacion = (clase: ClaseCargada): Promise<EnEspera> =>
  encolar(() => copias()?.encolarConsolidacion({ ...enviadaDe(clase) }));

const yaNoEspera = async (publicacion: EnEspera) =>
  publicacion && copias()?.eliminarDeColaCalificaciones(publicacion.id);

/** Publishes the saved grades in the report cards. If that fails, the device tries again by itself. */
async function publicar(clase: ClaseCargada, captura: Captura, publicacion: EnEspera): Promise<Desenlace> {
  try {
    await consolidarPeriodo(enviadaDe(clase));
  } catch (error) {
    console.warn('[Calificaciones] Aviso consolidación:', error);
    return { como: 'sin-publicar', captura, seReintenta: Boolean(publicacion) };
  }
  await yaNoEspera(publicacion);
  cambiarClase(clase, () => ({ enEspera: false }));
  window.TesmorBridge?.haptic('success');
  return { como: 'publicadas', captura };
}

/** Asks for the class's rows again: students who have left the group meanwhile must not be sent. */
async function ponerAlDia(clase: ClaseCargada) {
  const filas = await pedirFilas(filasDelPeriodo(clase));
  const alumnos = conLoEnviado(filas.map(leerCalificado), clase, await leerCola());
  cambiarClase(clase, () => ({ alumnos, deDispositivo: false }));
  return { filas, actual: { ...clase, alumnos } };
}

/** Tells of grades that the school has refused, and leaves others on the device. Until a new sign-in they stay a draft. */
async function contarFallo(clase: ClaseCargada, borrador: Borrador, error: unknown): Promise<Desenlace> {
  const salida = salidaDe(error);
  if (salida) return { como: 'sin-sesion', salida };
  if (esNegativa(error)) return { como: 'negadas', motivo: error.message || 'Error al guardar notas' };
  return dejarEnDispositivo(clase, borrador);
}

/**
 * Sends the grades and publishes them. The publication is queued on the device first: if the page ends in between, families
 * still get to see what the server took.
 */
async function enviar(clase: ClaseCargada, borrador: Borrador): Promise<Desenlace> {
  let publicacion: EnEspera;
  try {
    const { filas, actual } = await ponerAlDia(clase);
    if (conOtraGuardada(actual).length) return { como: 'hay-otras' };
    const captura = capturaDe(actual, borrador, clase.alumnos);
    if (!captura.escritas.length) return noHayNotas(actual, captura);
    const calificaciones = completar('PARCIAL', fechar(captura.escritas), filas);
    const payload = { ...enviadaDe(clase), calificaciones };
    publicacion = await encolarPublicacion(clase);
    await enviarCaptura(payload);
    anotarAceptada({ tipo: 'PARCIAL', payload });
    anotarGuardado(actual, captura, calificaciones);
    return publicar(actual, captura, publicacion);
  } catch (error) {
    console.warn('[Calificaciones] Error al guardar:', error);
    const desenlace = await contarFallo(clase, borrador, error);
    await yaNoEspera(publicacion);
    return desenlace;
  }
}

/** Saves grades. If the page ends while they are still a draft, the device keeps them, and the next page sends them. */
const entregar = (clase: ClaseCargada, borrador: Borrador, captura: Captura): Promise<Desenlace> =>
  aunqueSalga(
    async () => {
      if (sinConexion() || (await tocaEsperar(enviadaDe(clase)))) return dejarEnDispositivo(clase, borrador);
      return (await entreEnvios(() => enviar(clase, borrador))) ?? dejarEnDispositivo(clase, borrador);
    },
    () =>
      hayBorrador(clase) &&
      encolar(async () => copias()?.encolarCalificacionesParcialAlSalir(...paraLaCola(clase, captura))),
  );

/** Saves what the teacher has written of a class until now. A grade that is being typed meanwhile waits for the next time. */
export async function guardar(clase: ClaseCargada): Promise<Desenlace> {
  const borrador = borradorDe(clase);
  const captura = capturaDe(clase, borrador);
  if (!captura.escritas.length) {
    const estanGuardadas = clase.alumnos.some(({ final }) => final !== undefined);
    if (hayBorrador(clase) || !estanGuardadas || sinConexion()) return noHayNotas(clase, captura);
    return publicar(clase, captura, await encolarPublicacion(clase));
  }
  return entregar(clase, borrador, captura);
}
