// Nobody leaves a class, a day or the page over marks that are not safe.
import { confirmar } from '../../runtime/avisos/confirmacion';
import { mostrar } from '../../runtime/elementos';
import { hayMarcasSinGuardar, state } from './estado';
import { dejarDeEsperar } from './marcas/entrega';
import { guardarAsistencia } from './marcas/guardado';
import { momentos } from './momentos';
import { soltarSesion } from './sesion';

/** How long somebody who wants to go on waits for the server's answer; then the device keeps the marks. */
const PACIENCIA_MS = 4000;

function preguntar(): Promise<boolean> {
  const marcas = Object.keys(state.asistenciaModificada).length;
  return confirmar({
    titulo: marcas === 1 ? 'Una marca no se guardó' : `${marcas} marcas no se guardaron`,
    texto: 'Si sigues adelante se pierden. Quédate para corregirlas o volver a intentarlo.',
    confirmar: 'Seguir sin guardar',
    cancelar: 'Quedarme',
    tono: 'peligro',
  });
}

/** Saves until nothing is left, and tells whether the class may be left: what cannot be kept is for the teacher to say. */
export async function dejarSesion(): Promise<boolean> {
  const paciencia = setTimeout(dejarDeEsperar, PACIENCIA_MS);
  try {
    for (let antes = ''; hayMarcasSinGuardar(); ) {
      const ahora = JSON.stringify(state.asistenciaModificada);
      if (ahora === antes) return await preguntar();
      antes = ahora;
      await guardarAsistencia();
    }
    return true;
  } finally {
    clearTimeout(paciencia);
  }
}

/** Leaves the open class for another one, or for another day. False when the teacher stays. */
export async function dejarClase(): Promise<boolean> {
  if (!(await dejarSesion())) return false;
  momentos.seDejaLaClase.ocurre();
  soltarSesion();
  mostrar(false, 'panel-clase', 'indicador-guardado-silencioso');
  mostrar(true, 'estado-inicial');
  return true;
}

/** Marks go on their way when the page is put aside; closing it over marks that are not safe yet asks first. */
export function cuidarMarcas(): void {
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) void guardarAsistencia();
  });
  addEventListener('beforeunload', (evento) => {
    if (hayMarcasSinGuardar()) evento.preventDefault();
  });
  window._tesmorAntesDeSalir = dejarSesion;
}
