// The panel with a student's file.
import { render } from 'lit-html';
import { mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir, estaAbierto, porId } from '../../../runtime/elementos';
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

/** Gives null for a part that could not be loaded: the rest of the file is shown. */
const oNada = (error: unknown) => {
  console.warn('[Alumnos] Expediente incompleto:', error);
  return null;
};

/** Loads the file part by part, and shows each as it comes. */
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

/** Opens a student's file from another page, which knows only the id. */
export const abrirDetalleDe = (idAlumno: string): void => abrirDetalle(leerDatosDeAlumno({ Id_Alumnado: idAlumno }));

/** Loads the open file again, after something was saved about this student or the network is back. */
export function recargarDetalle(idAlumno = ficha?.alumno.id): void {
  if (ficha && ficha.alumno.id === idAlumno && estaAbierto('panel-expediente'))
    void cargar({ ...ficha, aviso: undefined });
}

/** Has one of the panel's buttons do something with the student shown. */
export const alPulsarEnDetalle = (id: string, hacer: (alumno: AlumnoDelGrupo) => unknown): void =>
  botonPorId(id).addEventListener('click', () => ficha && hacer(ficha.alumno));
