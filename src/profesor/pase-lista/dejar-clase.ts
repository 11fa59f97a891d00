// Saves the marks before the teacher leaves a class, a day or the page, and asks where that is not possible.
import { confirmar } from '../../runtime/avisos/confirmacion';
import { mostrar, porId } from '../../runtime/elementos';
import { cambiar, hayMarcasSinGuardar, state } from './estado';
import { guardarAlSalir, guardarAsistencia, guardarTodo } from './marcas/guardado';
import { momentos } from './momentos';
import { soltarSesion } from './sesion';

/** Asks whether marks that can't be saved may be lost. */
async function renunciar(): Promise<boolean> {
  const marcas = Object.keys(state.asistenciaModificada).length;
  const renuncia = await confirmar({
    titulo: marcas === 1 ? 'Una marca no se guardó' : `${marcas} marcas no se guardaron`,
    texto: 'Si sigues adelante se pierden. Quédate para corregirlas o volver a intentarlo.',
    confirmar: 'Seguir sin guardar',
    cancelar: 'Quedarme',
    enfocaCancelar: true,
    tono: 'peligro',
  });
  if (renuncia) {
    cambiar().asistenciaModificada = {};
    cambiar().hayCambiosPendientes = false;
  }
  return renuncia;
}

/** Saves the last marks, and tells whether the class may be left. */
export async function dejarSesion(): Promise<boolean> {
  if (await guardarTodo()) return true;
  guardarAlSalir();
  return !hayMarcasSinGuardar() || renunciar();
}

let salidas = 0;

/**
 * Leaves the open class for another one, or for another day. False when the teacher stays, or has asked for something
 * else while the marks were being saved.
 */
export async function dejarClase(): Promise<boolean> {
  const salida = ++salidas;
  const dia = porId('dia');
  dia.ariaBusy = 'true';
  const seDeja = await dejarSesion();
  if (salida !== salidas) return false;
  dia.ariaBusy = null;
  if (!seDeja) return false;
  momentos.seDejaLaClase.ocurre();
  soltarSesion();
  mostrar(false, 'indicador-guardado-silencioso');
  return true;
}

/** Stays in the open class, though the teacher had asked for another while the marks were being saved. */
export function quedarse(): void {
  salidas += 1;
  porId('dia').ariaBusy = null;
}

/** Saves the marks when the page is put aside or ends. Before a page with unsaved marks ends the browser asks. */
export function cuidarMarcas(): void {
  document.addEventListener('visibilitychange', () => document.hidden && guardarAsistencia());
  addEventListener('beforeunload', (evento) => {
    guardarAlSalir();
    if (hayMarcasSinGuardar()) evento.preventDefault();
  });
  addEventListener('pagehide', guardarAlSalir); // some phones end a page without the event before
  window._tesmorAntesDeSalir = dejarSesion;
}
