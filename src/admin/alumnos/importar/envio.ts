import { html, render } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { type Enlace, remedio, salidaAparte } from '../../../runtime/avisos/fallo';
import { mensajeDe } from '../../../runtime/controles';
import { campoPorId, escribir, porId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import { type Fila, type Informe, importarAlumnos, type Resultado } from '../../comun/datos/importacion';
import { sinQuienesSeFueron } from './revision/apartados';
import { pistasDeOtraClase, pistasLibres } from './revision/en-revision';
import { aceptaJuntar } from './revision/en-todos';
import {
  alumnoPorInscribir,
  enConflicto,
  esIncierta,
  leFaltaClase,
  porEnviar,
  porInscribir,
  sigueEnSuClase,
} from './revision/revision';
import { aviso, nombrarOtros, type OtrosAlumnos } from './revision/salud';

const nombrar = ({ datos, fila }: Fila) => `${datos.Nombre_Completo || datos.Nro_de_Control} (fila ${fila})`;

/** Says who has yet to get a class, and where it is chosen: for each that the list names, for all, or one by one. */
function pedirClase(filas: readonly Fila[], sonTodos: boolean): string {
  const cuantos = `Hay ${filas.length} alumno(s) sin Grado, Grupo o Turno definido`;
  const escritas = [...new Set(filas.map(({ claseEscrita }) => claseEscrita.nombre).filter(Boolean))];
  if (escritas.length)
    return `${cuantos}. Elige arriba, donde hay un borde rojo, qué grupos son ${enumerar(escritas.map((una) => `«${una}»`))}.`;
  const pistas = pistasLibres().map(({ titulo }) => `«${titulo}»`);
  if (sonTodos && pistas.length)
    return `${cuantos}. Si la lista lo dice en ${enumerar(pistas)}, márcalo arriba. Si no, elígelo en "Asignar a grupo".`;
  return sonTodos
    ? `${cuantos}. Selecciona las opciones en la barra de previsualización ("Asignar a grupo") o pulsa "Asignar a todos" antes de guardar.`
    : `${cuantos}: ${enumerar(filas.map(nombrar))}. Dale el suyo a cada uno en la columna Grupo.`;
}

/** Gives the students who can be enrolled as they stand, once the person has agreed to leave the others out. */
export async function elegirFilas(informe: Informe): Promise<Fila[] | undefined> {
  const omiteInscritos = campoPorId('import-skip-existing-check').checked;
  const filas = porEnviar(informe, omiteInscritos);
  const posibles = porInscribir(informe, omiteInscritos);
  const listas = await sinQuienesSeFueron(posibles);
  const sinClase = listas.filter(leFaltaClase);
  if (sinClase.length) {
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Asignación de grupo requerida',
      texto: pedirClase(sinClase, sinClase.length === listas.length),
    });
    return undefined;
  }
  if (!(await aceptaJuntar(listas))) return undefined;
  const criticas = filas.length - posibles.length;
  if (!criticas) return listas;
  if (!listas.length) {
    await abrirDialogo({
      icono: 'error',
      titulo: 'Discrepancias críticas',
      texto: `Hay ${criticas} fila(s) con errores críticos que impiden la importación. Corrígelas haciendo doble clic sobre las celdas marcadas en rojo.`,
    });
    return undefined;
  }
  const dudosas = listas.filter(enConflicto).length;
  const cuales = dudosas ? `restantes, ${dudosas} con discrepancias` : 'válidos y reparados';
  const sigue = await confirmar({
    titulo: 'Alumnos con discrepancias',
    texto: `Hay ${criticas} alumno(s) con datos incompletos. ¿Deseas importar únicamente los ${listas.length} alumnos ${cuales}?`,
    confirmar: `Sí, importar ${pluralizar(listas.length, 'alumno', 'alumnos')}`,
    cancelar: 'Revisar datos',
  });
  return sigue ? listas : undefined;
}

/**
 * Shows how far the enrolment is. The server doesn't say: more than half shows at once, the rest when it has answered.
 */
function mostrarAvance(parte: number, texto: string) {
  porId('import-progress-bar').style.scale = `${parte} 1`;
  escribir('import-progress-text', texto);
}

const AL_TERMINAR_MS = 500;

interface Envio extends Resultado {
  /** Page that helps, where trying again doesn't. */
  salida?: Enlace | undefined;
}

/** Enrols these students. Never fails: a broken connection is a result too. */
export async function inscribir(filas: readonly Fila[]): Promise<Envio> {
  if (!filas.length) return { exito: true, mensaje: 'No quedó ningún alumno por importar.', fallos: [] };
  mostrarAvance(0.6, `Guardando ${filas.length} alumno(s) y sincronizando tutores...`);
  try {
    const resultado = await importarAlumnos({
      alumnos: filas.map(alumnoPorInscribir),
      skipExisting: campoPorId('import-skip-existing-check').checked,
      crearCuentasTutores: campoPorId('import-create-tutores-check').checked,
    });
    mostrarAvance(1, '100%');
    await esperar(AL_TERMINAR_MS);
    return resultado;
  } catch (error) {
    console.warn('[Alumnos] Importación sin respuesta:', error);
    const salida = salidaAparte(error);
    const mensaje = salida
      ? mensajeDe(error)
      : 'Error de comunicación al importar alumnos. Por favor intenta de nuevo.';
    return { exito: false, mensaje, fallos: [], salida };
  }
}

interface Fin extends Envio, OtrosAlumnos {
  enviadas: readonly Fila[];
  /** Rows of the list that were not sent. */
  fuera: readonly Fila[];
  /** Names of those whom the list itself set aside. */
  apartados: readonly string[];
}

/** Names who was left out, and why. Who is at school already misses nothing. */
function quienesFaltan({ fuera, apartados }: Fin) {
  const conFallas = fuera.filter(({ inscrito }) => !inscrito);
  const inscritos = fuera.filter(({ inscrito }) => inscrito).map(({ datos }) => datos.Nombre_Completo ?? '');
  const motivo = ({ conflictos }: Fila) => conflictos.map(({ mensaje }) => mensaje).join(' ');
  return [
    conFallas.length
      ? html`<div class="tesmor-notice is-warn mt-3 items-start"><div class="grow wrap-anywhere"><strong>${pluralizar(conFallas.length, 'alumno no se importó', 'alumnos no se importaron')}:</strong>
          <ul>${conFallas.map((fila) => html`<li>${nombrar(fila)}: ${motivo(fila)}</li>`)}</ul></div></div>`
      : '',
    apartados.length
      ? aviso(
          `No se importaron los ocultos, de baja o en espera: ${enumerar(apartados, 30)}. Quien ya estaba inscrito lo sigue estando: si se fue, elimínalo en Alumnos.`,
        )
      : '',
    inscritos.length
      ? aviso(
          `Ya estaban en BD: ${enumerar(inscritos, 30)}. Sus datos no cambiaron. Para corregirlos con esta lista, impórtala sin "Omitir alumnos ya en BD".`,
        )
      : '',
  ];
}

/** Names whom the server refused: his number may be somebody else's. */
function rechazados({ fallos, enviadas }: Fin) {
  const nombreCon = (control: string) =>
    enviadas.find(({ datos }) => datos.Nro_de_Control === control)?.datos.Nombre_Completo;
  return html`<div class="tesmor-notice is-bad items-start"><div class="grow wrap-anywhere"><strong>Detalle de errores:</strong>
      <ul>${fallos.map(({ fila, control, motivo }) => html`<li><b>${nombreCon(control)}</b> Fila ${fila} (${control}): ${motivo}</li>`)}</ul></div></div>`;
}

/** Says how many stay in their groups, though the list may have others for them: nobody has marked where. */
function quienesSiguen(filas: readonly Fila[]) {
  const siguen = filas.filter((fila) => esIncierta(fila) && sigueEnSuClase(fila));
  return pistasDeOtraClase(siguen).length
    ? html`<p>${pluralizar(siguen.length, 'alumno sigue en el grupo que tenía', 'alumnos siguen en el grupo que tenían')}.</p>`
    : '';
}

/** Says what is so from now on for those who are new, for those whom the list corrected, and for who isn't in it. */
const loQueSigue = ({ enviadas, fuera }: Fin) => [
  enviadas.some(({ inscrito }) => inscrito)
    ? html`<p>Quienes ya estaban inscritos tienen ahora los datos de esta lista. Su número de control no cambia.</p>`
    : '',
  quienesSiguen(enviadas),
  enviadas.some(({ inscrito }) => !inscrito)
    ? html`<p>En su primer acceso cada alumno escribe su CURP como usuario y como contraseña.</p>`
    : '',
  [...enviadas, ...fuera].some(({ inscrito }) => inscrito)
    ? html`<p>Quien ya no está en la lista sigue inscrito: si se fue, elimínalo en Alumnos.</p>`
    : '',
];

/** Says how it went, and who was refused. After a failure the list can be looked at again. */
export function mostrarResultado(fin: Fin, alRevisar: () => unknown): void {
  const { exito, mensaje, fallos, salida } = fin;
  render(
    html`
      <div class="tesmor-empty">
        <span class="text-3xl ${exito ? 'text-ok-ink' : 'text-bad-ink'}">${icono(exito ? 'check_circle' : 'cancel')}</span>
        <h3 class="text-xl ${exito ? 'text-ok-ink' : 'text-bad-ink'}">${exito ? '¡Importación completada!' : 'Importación fallida'}</h3>
        <p>${mensaje}</p>
        ${
          exito
            ? loQueSigue(fin)
            : html`<div class="flex flex-wrap justify-center gap-2">${remedio(undefined, salida)}<button type="button" class="tesmor-btn is-primary" @click=${alRevisar}>Revisar datos</button></div>`
        }
      </div>
      ${fallos.length ? rechazados(fin) : ''}
      ${exito ? [nombrarOtros(fin), quienesFaltan(fin)] : ''}`,
    porId('import-result'),
  );
}
