// What the school knows of one student, in a panel beside the list.
import { render } from 'lit-html';
import { mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, escribir, estaAbierto, porId } from '../../../runtime/elementos';
import { soloLaUltima } from '../../../runtime/la-ultima';
import { pedirDetalle } from '../../comun/datos/detalle-alumno';
import { pedirExpediente } from '../../comun/datos/expediente';
import { type AlumnoDelGrupo, leerDatosDeAlumno } from '../../comun/datos/grupos';
import { pedirIncidencias } from '../../comun/datos/incidencias';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { sinConexion } from '../../comun/dispositivo';
import { dibujo, type Ficha } from './dibujo';

const SIN_RED = 'Modo offline. El historial detallado se sincronizará al conectar a la red.';

let ficha: Ficha | undefined;

const preguntar = soloLaUltima();

function mostrar(nueva: Ficha) {
  ficha = nueva;
  escribir('panel-expediente-titulo', nueva.alumno.nombre || 'Alumno');
  render(dibujo(nueva), porId('expediente'));
}

/** What cannot be had is not worth the file: the rest of it stays. */
const oNada = (error: unknown) => {
  console.warn('[Alumnos] Expediente incompleto:', error);
  return null;
};

/** Asks for one part after the other, and shows each as it comes over what is shown already. */
async function cargar(inicial: Ficha): Promise<void> {
  const esLaUltima = preguntar();
  const { id } = inicial.alumno;
  mostrar(inicial);
  const poner = (llegado: Partial<Ficha>) => {
    if (esLaUltima() && ficha) mostrar({ ...ficha, ...llegado });
    return esLaUltima();
  };
  if (sinConexion()) return void poner({ aviso: SIN_RED });
  try {
    const detalle = await pedirDetalle(id);
    const alumno = inicial.alumno.nombre ? inicial.alumno : { ...detalle.alumno, id };
    if (!poner({ detalle, alumno })) return;
  } catch (error) {
    oNada(error);
    return void poner({ aviso: motivoDeNegativa(error) || SIN_RED });
  }
  if (poner({ indicadores: await pedirExpediente(id).catch(oNada) }))
    poner({ incidencias: await pedirIncidencias(id).catch((error) => `Error al cargar. ${mensajeDe(error)}`) });
}

export function abrirDetalle(alumno: AlumnoDelGrupo): void {
  void cargar({ alumno });
  prepararPanel('panel-expediente').abrir();
}

/** For who comes from another page, which knows the student's id alone. */
export const abrirDetalleDe = (idAlumno: string): void => abrirDetalle(leerDatosDeAlumno({ Id_Alumnado: idAlumno }));

/** Shows what was saved about a student, if it is his file that is open. */
export function recargarDetalle(idAlumno: string): void {
  if (ficha?.alumno.id === idAlumno && estaAbierto('panel-expediente')) void cargar({ ...ficha, aviso: undefined });
}

/** One of the panel's buttons does something about its student. */
export const alPulsarEnDetalle = (id: string, hacer: (alumno: AlumnoDelGrupo) => unknown): void =>
  boton(id).addEventListener('click', () => ficha && hacer(ficha.alumno));
