// Saves and publishes the class's final grades at the press of a button, and tells the teacher how that went.
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { botonPorId, porId } from '../../../runtime/elementos';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { siguenEscribiendo } from '../../../runtime/quien-trabaja';
import { leerCalificacion } from '../../comun/calificacion';
import { SIN_ELECCION } from '../clases/carga';
import { type ClaseCargada, claseCargada, esLaMisma } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { borradorDe, escritoDe, mientrasSeGuarda } from '../sin-guardar/borrador';
import { ofrecerEntrada } from '../sin-guardar/entrada';
import { contarLoQueEspera } from '../sin-guardar/pendientes';
import { enSuPeriodo } from './de-que-periodo';
import { contar, type Desenlace } from './desenlace';
import { sonLasQueQueria } from './dudosas';
import { guardar } from './guardar';
import { eligeEntreLasDos } from './otra-guardada';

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

/** Tells how a save has ended. A teacher who writes the next grades already gets a notice, which leaves the keys to them. */
async function decir(desenlace: Desenlace, clase: ClaseCargada, siguen: boolean): Promise<void> {
  const dicho = contar(desenlace, clase.periodo);
  if (!esLaMisma(claseCargada(), clase)) dicho.titulo += `: ${clase.materia}, ${nombrarGrupo(clase)}`;
  const abrir = () =>
    desenlace.como === 'sin-sesion' ? ofrecerEntrada(desenlace.salida, 'esta clase') : abrirDialogo(dicho);
  if (!siguen) return void (await abrir());
  mostrarNotificacion(dicho.titulo, dicho.icono, {
    texto: dicho.texto ?? clase.periodo,
    dura: 8000,
    accion: { texto: 'Ver detalle', hacer: abrir },
  });
}

const sePuedenPublicar = async (clase: ClaseCargada): Promise<boolean> =>
  !hayIlegibles(clase) && (await eligeEntreLasDos(clase)) && (await sonLasQueQueria(clase));

async function guardarYPublicar(): Promise<void> {
  const escrita = claseCargada();
  if (!escrita) return mostrarNotificacion(SIN_ELECCION, 'warning');
  if (!(await sePuedenPublicar(escrita))) return;
  const revisadas = JSON.stringify(borradorDe(escrita));
  const clase = await enSuPeriodo(escrita);
  if (!clase) return;
  // Who has written on meanwhile may have mistyped that.
  if (clase === escrita && JSON.stringify(borradorDe(clase)) !== revisadas && !(await sePuedenPublicar(clase))) return;
  const guardado = conEspera(botonPorId('btn-guardar'), 'Guardando y publicando...', () =>
    mientrasSeGuarda(clase, () => guardar(clase)),
  );
  const [desenlace, siguen] = await Promise.all([guardado, siguenEscribiendo(guardado)]);
  contarLoQueEspera();
  dibujar();
  if (!desenlace) return;
  if (desenlace.como === 'hay-otras' && !siguen && esLaMisma(claseCargada(), clase)) return guardarYPublicar();
  await decir(desenlace, clase, siguen);
}

/** Fulfilled once the last press has its end, and the teacher has read it. */
export let publicacion: Promise<void> | undefined;

export const prepararGuardar = (): void =>
  porId('btn-guardar').addEventListener('click', () => {
    publicacion = guardarYPublicar();
  });
