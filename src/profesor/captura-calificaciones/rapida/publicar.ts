// Saves the period's final grades and puts them into the report cards, or leaves them on the device for later.
import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { type Enlace, salidaDe } from '../../../runtime/avisos/fallo';
import { mostrarNotificacion, type TipoNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { boton, porId } from '../../../runtime/elementos';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { siguenEscribiendo } from '../../../runtime/quien-trabaja';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { leerCalificacion } from '../../comun/calificacion';
import { filasDelPeriodo, leerCalificado, pedirFilas } from '../../comun/datos/calificaciones/alumnos';
import {
  type ClaseEnviada,
  completar,
  consolidarPeriodo,
  enviarCaptura,
  fechar,
} from '../../comun/datos/calificaciones/enviadas';
import { copias, sinConexion } from '../../comun/dispositivo';
import { anotarEnClase, SIN_ELECCION } from '../clases/carga';
import { type ClaseCargada, cambiarClase, claseCargada, esLaMisma } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import {
  borradorDe,
  conOtraGuardada,
  escritoDe,
  hayBorrador,
  mientrasSeGuarda,
  olvidar,
} from '../sin-guardar/borrador';
import { ofrecerEntrada } from '../sin-guardar/entrada';
import {
  anotarAceptada,
  calificadosDe,
  conLoEnviado,
  contarLoQueEspera,
  encolar,
  entreEnvios,
  leerCola,
  motivoDeEspera,
  tocaEsperar,
} from '../sin-guardar/pendientes';
import { aunqueSalga } from '../sin-guardar/salida';
import { type Captura, capturaDe } from './captura';
import { sonLasQueQueria } from './dudosas';
import { eligeEntreLasDos } from './otra-guardada';
import { sonDeEstePeriodo } from './periodo-anterior';
import { loQueNoCambia } from './sin-cambio';

type Resultado = OpcionesDialogo & {
  icono: TipoNotificacion;
  /** The page that helps where saving again does not. */
  salida?: Enlace;
};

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

const cuenta = ({ escritas }: Captura) => html`<strong>${escritas.length} calificaciones</strong>`;

const conDetalle = (texto: TemplateResult, detalle: string, captura: Captura) =>
  html`<p>${texto}</p><p class="mt-3 text-sm text-ink-2">${detalle}</p>${loQueNoCambia(captura)}`;

const noSePublico = (texto: string): Resultado => ({ icono: 'error', titulo: 'Error al publicar', texto });

/** Another device has graded the class since the page loaded it. */
const HAY_OTRAS: Resultado = {
  icono: 'warning',
  titulo: 'Se guardaron otras calificaciones',
  texto:
    'Se guardaron desde otro dispositivo. Vuelve a pulsar "Guardar y publicar en boletas" para elegir cuáles quedan.',
};

/** Says that there is nothing to save. Emptied fields show the saved grade again. */
function noHayNotas(clase: ClaseCargada, captura: Captura): Resultado {
  olvidar(clase, captura.tomado);
  dibujar();
  return {
    icono: 'warning',
    titulo: 'No hay notas para guardar',
    contenido: html`<p>Ingresa al menos una calificación antes de guardar.</p>${loQueNoCambia(captura)}`,
  };
}

/** Gives the grades as the device's queue takes them. */
const paraLaCola = (clase: ClaseCargada, { escritas }: Captura) =>
  [
    { ...enviadaDe(clase), calificaciones: fechar(escritas) },
    calificadosDe(clase, clase.periodo, filasDelPeriodo(clase)),
  ] as const;

async function dejarEnDispositivo(clase: ClaseCargada): Promise<Resultado> {
  const captura = capturaDe(clase, borradorDe(clase));
  if (!(await encolar(() => copias()?.encolarCalificacionesParcial(...paraLaCola(clase, captura)))))
    return noSePublico('Ocurrió un fallo en la conexión con el servidor.');
  anotarGuardado(clase, captura, captura.escritas);
  const motivo = motivoDeEspera(clase, await leerCola());
  if (motivo)
    return {
      icono: 'info',
      titulo: 'Guardado en tu dispositivo',
      contenido: conDetalle(
        html`${motivo}`,
        'Tus calificaciones se enviarán automáticamente en cuanto el plantel las acepte.',
        captura,
      ),
      confirmar: 'Entendido',
    };
  return sinConexion()
    ? {
        icono: 'info',
        titulo: 'Guardado en modo offline',
        contenido: conDetalle(
          html`Se almacenaron ${cuenta(captura)} localmente en este dispositivo.`,
          'Se subirán y consolidarán automáticamente en cuanto recuperes conexión a internet.',
          captura,
        ),
        confirmar: 'Entendido',
      }
    : {
        icono: 'info',
        titulo: 'Guardado en cola offline',
        contenido: html`<p>No se pudo conectar al servidor en este momento. Las ${cuenta(captura)} se guardaron en la cola local y se sincronizarán automáticamente.</p>${loQueNoCambia(captura)}`,
        confirmar: 'Entendido',
      };
}

/** A publication in the device's queue; nothing if the device could not store it. */
type EnEspera = { id: string } | undefined;

const encolarPublicacion = (clase: ClaseCargada): Promise<EnEspera> =>
  encolar(() => copias()?.encolarConsolidacion({ ...enviadaDe(clase) }));

const yaNoEspera = async (publicacion: EnEspera) =>
  publicacion && copias()?.eliminarDeColaCalificaciones(publicacion.id);

/** Publishes the saved grades in the report cards. If that fails, the device tries again by itself. */
async function publicar(clase: ClaseCargada, captura: Captura, publicacion: EnEspera): Promise<Resultado> {
  const hayNuevas = captura.escritas.length > 0;
  try {
    await consolidarPeriodo(enviadaDe(clase));
  } catch (error) {
    console.warn('[Calificaciones] Aviso consolidación:', error);
    return {
      icono: 'info',
      titulo: 'Calificaciones guardadas, sin publicar',
      contenido: conDetalle(
        hayNuevas
          ? html`Se guardaron ${cuenta(captura)}, pero aún no están en las boletas.`
          : html`Las calificaciones del grupo están guardadas, pero aún no se pudieron publicar.`,
        publicacion
          ? 'Se publicarán automáticamente en cuanto el servidor responda.'
          : 'Vuelve a pulsar "Guardar y publicar en boletas" en unos minutos.',
        captura,
      ),
      confirmar: 'Entendido',
    };
  }
  await yaNoEspera(publicacion);
  cambiarClase(clase, () => ({ enEspera: false }));
  window.TesmorBridge?.haptic('success');
  return {
    icono: 'success',
    titulo: 'Calificaciones publicadas',
    contenido: conDetalle(
      hayNuevas
        ? html`Se guardaron y publicaron exitosamente ${cuenta(captura)}.`
        : html`Las calificaciones guardadas del grupo están en las boletas.`,
      'Ya son visibles para los alumnos en su portal y para los tutores.',
      captura,
    ),
  };
}

/** Asks for the class's rows again: students who have left the group meanwhile must not be sent. */
async function ponerAlDia(clase: ClaseCargada) {
  const filas = await pedirFilas(filasDelPeriodo(clase));
  const alumnos = conLoEnviado(filas.map(leerCalificado), clase, await leerCola());
  cambiarClase(clase, () => ({ alumnos, deDispositivo: false }));
  return { filas, actual: { ...clase, alumnos } };
}

/**
 * Sends the grades and publishes them. The publication is queued on the device first: if the page ends in between, families
 * still get to see what the server took.
 */
async function enviar(clase: ClaseCargada): Promise<Resultado> {
  let publicacion: EnEspera;
  try {
    const { filas, actual } = await ponerAlDia(clase);
    if (conOtraGuardada(actual).length) return HAY_OTRAS;
    const captura = capturaDe(actual, borradorDe(clase));
    if (!captura.escritas.length) return noHayNotas(actual, captura);
    const calificaciones = completar('PARCIAL', fechar(captura.escritas), filas);
    const payload = { ...enviadaDe(clase), calificaciones };
    publicacion = await encolarPublicacion(clase);
    const { aceptada, mensaje } = await enviarCaptura(payload);
    if (aceptada) {
      anotarAceptada({ tipo: 'PARCIAL', payload });
      anotarGuardado(actual, captura, calificaciones);
      return publicar(actual, captura, publicacion);
    }
    await yaNoEspera(publicacion);
    return noSePublico(mensaje || 'Error al guardar notas');
  } catch (error) {
    console.warn('[Calificaciones] Error al guardar:', error);
    const salida = salidaDe(error);
    if (salida) return { icono: 'warning', titulo: 'Tu sesión expiró', salida };
    if (error instanceof PeticionRechazada) return noSePublico(error.message || 'Error al guardar notas');
    const dicho = await dejarEnDispositivo(clase);
    await yaNoEspera(publicacion);
    return dicho;
  }
}

/** Saves grades. If the page ends while they are still a draft, the device keeps them, and the next page sends them. */
const entregar = (clase: ClaseCargada, captura: Captura): Promise<Resultado> =>
  aunqueSalga(
    async () => {
      if (sinConexion() || (await tocaEsperar(enviadaDe(clase)))) return dejarEnDispositivo(clase);
      return (await entreEnvios(() => enviar(clase))) ?? dejarEnDispositivo(clase);
    },
    () =>
      hayBorrador(clase) &&
      encolar(async () => copias()?.encolarCalificacionesParcialAlSalir(...paraLaCola(clase, captura))),
  );

/** Saves the draft, and gives the dialog that tells the teacher how that went. */
async function guardar(clase: ClaseCargada): Promise<Resultado> {
  const captura = capturaDe(clase, borradorDe(clase));
  if (!captura.escritas.length) {
    const estanGuardadas = clase.alumnos.some(({ final }) => final !== undefined);
    if (hayBorrador(clase) || !estanGuardadas || sinConexion()) return noHayNotas(clase, captura);
    return publicar(clase, captura, await encolarPublicacion(clase));
  }
  return entregar(clase, captura);
}

/** Tells whether a grade is unreadable, and leads the teacher to it: it can neither be sent nor be left out in silence. */
function hayIlegibles(clase: ClaseCargada): boolean {
  const borrador = borradorDe(clase);
  const escritas = clase.alumnos.map((alumno) => escritoDe(alumno, borrador).calificacion);
  if (!escritas.some((una) => una.trim() && leerCalificacion(una) === undefined)) return false;
  porId('tabla-rapida').querySelector<HTMLInputElement>('.campo-nota[aria-invalid="true"]')?.focus();
  mostrarNotificacion('Revisa las calificaciones marcadas', 'warning', {
    texto: 'Escribe un número de 0 a 10, o de 0 a 100.',
  });
  return true;
}

const decir = (dicho: Resultado): Promise<unknown> =>
  dicho.salida ? ofrecerEntrada(dicho.salida, 'esta clase') : abrirDialogo(dicho);

/** Tells a teacher who writes the next grades already: a notice leaves the keys to them, and leads to the rest. */
const decirDePaso = (dicho: Resultado) =>
  mostrarNotificacion(dicho.titulo, dicho.icono, {
    texto: dicho.texto,
    dura: 8000,
    accion: { texto: 'Ver detalle', hacer: () => decir(dicho) },
  });

/** Names the class whose grades were saved where the page shows another one by now: that one is still to be published. */
const conSuClase = (dicho: Resultado, clase: ClaseCargada): Resultado =>
  esLaMisma(claseCargada(), clase)
    ? dicho
    : { ...dicho, titulo: `${dicho.titulo}: ${clase.materia}, ${nombrarGrupo(clase)}` };

async function guardarYPublicar(): Promise<void> {
  const clase = claseCargada();
  if (!clase) return mostrarNotificacion(SIN_ELECCION, 'warning');
  if (hayIlegibles(clase) || !(await eligeEntreLasDos(clase))) return;
  if (!(await sonLasQueQueria(clase)) || !(await sonDeEstePeriodo(clase))) return;
  const guardado = conEspera(boton('btn-guardar'), 'Guardando y publicando...', () =>
    mientrasSeGuarda(clase, () => guardar(clase)),
  );
  const [dicho, siguen] = await Promise.all([guardado, siguenEscribiendo(guardado)]);
  contarLoQueEspera();
  dibujar();
  if (dicho === HAY_OTRAS && !siguen && esLaMisma(claseCargada(), clase)) return guardarYPublicar();
  if (dicho) await (siguen ? decirDePaso : decir)(conSuClase(dicho, clase));
}

export const prepararGuardar = (): void => porId('btn-guardar').addEventListener('click', guardarYPublicar);
