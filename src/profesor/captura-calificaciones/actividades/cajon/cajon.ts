// The drawer in which one activity is graded, student by student: how it opens, saves and closes. It comes when it is
// first opened.
import { botonDeSalida } from '../../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { conEspera } from '../../../../runtime/controles';
import { botonPorId, porId } from '../../../../runtime/elementos';
import { cuidarAlCerrar } from '../../../../runtime/formulario/cambios';
import { soloLaUltima } from '../../../../runtime/la-ultima';
import { PeticionRechazada } from '../../../../runtime/peticiones/contestacion';
import { siguenEscribiendo } from '../../../../runtime/quien-trabaja';
import type { Registro } from '../../../../runtime/registro';
import type { Actividad } from '../../../comun/datos/calificaciones/actividades';
import { type ClaseCargada, claseCargada, esLaMisma } from '../../clases/clase-cargada';
import { dibujar } from '../../dibujo';
import { parecenSobreDiez } from '../../notas/escala';
import { atenderTeclasDeNotas } from '../../notas/teclas';
import { apuntesEn, lugarDe, seguirOtrasPestanas, sePierdeAlSalir } from '../../sin-guardar/en-dispositivo';
import { aunqueSalga } from '../../sin-guardar/salida';
import { abrirEditor } from '../apertura';
import { prepararATodos } from './a-todos';
import {
  type Cajon,
  cajonAbierto,
  mostrarCajon,
  mostrarTodos,
  ponerFilas,
  prepararFiltros,
  seguirOtraPestana,
  soltarCajon,
} from './abierto';
import { dejarAlSalir, guardarNotas } from './guardar-notas';
import {
  conApuntes,
  conGuardadas,
  conLoTecleado,
  conOtraGuardada,
  esIlegible,
  type Fila,
  leerFila,
  notasPorEnviar,
  puntosDe,
  sinGuardar,
  traerFilas,
} from './notas';
import { eligeEntreLasDos } from './otra-guardada';

const pedirCajon = soloLaUltima();

function abrir(clase: ClaseCargada, actividad: Actividad, guardadas: Fila[]): void {
  const filas = conApuntes(guardadas, apuntesEn(lugarDe(clase, actividad.id)));
  const conTexto = filas.filter(({ escrita }) => escrita.retroalimentacion);
  const conRetroalimentacion = new Set(conTexto.map(({ idAlumnado }) => idAlumnado));
  mostrarCajon({ clase, actividad, filas, visibles: new Set(), conRetroalimentacion });
}

/** Loads an activity's students and opens the drawer, unless the teacher has pressed something else meanwhile. */
export async function abrirCajon(idActividad: string): Promise<void> {
  const clase = claseCargada();
  const actividad = clase?.actividades.find(({ id }) => id === idActividad);
  if (!clase || !actividad) return;
  const esElUltimo = pedirCajon();
  const seEspera = () => esElUltimo() && esLaMisma(claseCargada(), clase);
  const { activeElement: pulsado } = document;
  pulsado?.setAttribute('aria-busy', 'true');
  try {
    const filas = await traerFilas(idActividad);
    if (seEspera()) abrir(clase, actividad, filas);
  } catch (error) {
    console.warn('[Calificaciones] Alumnos de la actividad sin cargar:', error);
    const seNego = error instanceof PeticionRechazada;
    if (seEspera())
      mostrarNotificacion(seNego ? 'Error al cargar alumnos' : 'Error de conexión', 'error', botonDeSalida(error));
  } finally {
    pulsado?.removeAttribute('aria-busy');
  }
}

/** Tells whether a mark is no number, and leads the teacher to it: it can neither be sent nor be left out in silence. */
function hayIlegibles({ filas, visibles }: Cajon): boolean {
  const ilegibles = filas.filter(esIlegible);
  if (!ilegibles.length) return false;
  if (!ilegibles.some(({ idAlumnado }) => visibles.has(idAlumnado))) mostrarTodos();
  porId('filas-cajon').querySelector<HTMLInputElement>('.campo-nota[aria-invalid="true"]')?.focus();
  mostrarNotificacion('Revisa las calificaciones marcadas', 'warning', { texto: 'Escribe un número de puntos.' });
  return true;
}

const filasSinGuardar = () => sinGuardar(cajonAbierto()?.filas ?? []);
const hayCambios = () => filasSinGuardar().length > 0;

/** Answers a save that has nothing to send: either all is saved already, and the drawer closes, or marks are missing. */
function sinNotasNuevas({ filas }: Cajon): void {
  if (hayCambios() || !filas.some(({ guardada }) => guardada.valor)) {
    mostrarNotificacion('No hay notas ingresadas para guardar', 'warning');
    return;
  }
  mostrarNotificacion('Las calificaciones ya estaban guardadas', 'info');
  botonPorId('btn-cerrar-cajon').click();
}

/** Tells whoever grades from 0 to 10 that the activity is worth more: its marks show as failed. */
function avisarDePuntos({ clase, filas, actividad: { id, valorMaximo } }: Cajon): void {
  if (!parecenSobreDiez(puntosDe(filas), valorMaximo)) return;
  mostrarNotificacion(`Esta actividad vale ${valorMaximo} puntos`, 'warning', {
    texto: 'Si calificas de 0 a 10, cambia sus puntos máximos.',
    accion: { texto: 'Cambiar puntos', hacer: () => abrirEditor(id, clase) },
  });
}

/** Tells who writes on that nothing was saved yet: a question would take the next keys. */
const avisarDeOtras = () =>
  mostrarNotificacion('Se guardaron otras calificaciones', 'warning', {
    texto: 'Las de aquí siguen sin guardar.',
    accion: { texto: 'Revisarlas', hacer: guardar },
  });

async function guardar(): Promise<void> {
  const abierto = cajonAbierto();
  if (!abierto || hayIlegibles(abierto) || !(await eligeEntreLasDos(abierto))) return;
  const notas = notasPorEnviar(abierto.filas);
  if (!notas.length) return sinNotasNuevas(abierto);
  const { clase, actividad } = abierto;
  const anotarGuardadas = () => ponerFilas(abierto, conGuardadas(abierto.filas, notas));
  let hayOtras = false;
  /** Lays what was typed here over what has been saved since the drawer opened, as from the phone. */
  const revisar = (crudas: Registro[]) => {
    const ahora = crudas.map((cruda) => leerFila(cruda));
    ponerFilas(abierto, conLoTecleado(ahora, abierto.filas));
    hayOtras = conOtraGuardada(abierto.filas).length > 0;
    return hayOtras;
  };
  const guardado = conEspera(botonPorId('btn-guardar-cajon'), 'Guardando...', () =>
    aunqueSalga(
      () => guardarNotas(clase, actividad.id, notas, revisar),
      async () => (await dejarAlSalir(clase, actividad.id, notas)) && anotarGuardadas(),
    ),
  );
  const [guardadas, siguen] = await Promise.all([guardado, siguenEscribiendo(guardado)]);
  if (hayOtras) return siguen ? avisarDeOtras() : guardar();
  if (!guardadas) return;
  anotarGuardadas();
  dibujar();
  if (siguen) return;
  botonPorId('btn-cerrar-cajon').click();
  avisarDePuntos(abierto);
}

/** Says what closing would lose. After a save only comments for students without points are left. */
const sePierde = (): string =>
  notasPorEnviar(filasSinGuardar()).length
    ? 'Si cierras ahora, se pierde lo que escribiste.'
    : 'Solo se guarda a quien tiene calificación. Si cierras ahora, se pierde lo que escribiste de los demás.';

cuidarAlCerrar(porId('modal-calificar-actividad'), {
  hayCambios,
  seEnvia: () => botonPorId('btn-guardar-cajon').disabled,
  olvidar() {
    soltarCajon();
    dibujar();
  },
  sePierde,
  acabaConLaPagina: sePierdeAlSalir,
});
prepararFiltros();
prepararATodos();
atenderTeclasDeNotas(porId('filas-cajon'));
porId('btn-guardar-cajon').addEventListener('click', guardar);
seguirOtrasPestanas(seguirOtraPestana);
