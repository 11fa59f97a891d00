import { html, nothing } from 'lit-html';
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { idDe } from '../../../runtime/registro';
import type { ClasePrevia } from '../../comun/datos/clases';
import { copiarClaseAnterior } from '../../comun/datos/pase-lista';
import { enviarLoPendiente, leFaltanMarcas } from '../../comun/lo-pendiente';
import { seguirEnvio } from '../../comun/marcas';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { cambiar, estadoDe, state } from '../estado';
import { guardarAsistencia } from '../marcas/guardado';
import { ponerseAlDiaAntes } from '../marcas/marcar-todos';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { cargarAlumnos } from './lista';

/** Says whom the copy leaves as he is, where the class has marks already. */
const quienesConservan = () =>
  state.alumnos.some(estadoDe)
    ? html`<p class="tesmor-notice is-warn my-3 text-start">Conservan su marca quienes registraron su entrada y quienes marcaste uno por uno.</p>`
    : nothing;

const preguntar = ({ materia, registradas, desglose }: ClasePrevia) =>
  confirmar({
    icono: 'question',
    titulo: '¿Sincronizar asistencias?',
    contenido: html`
      <p>Se transferirán los <b>${registradas} registros</b> de asistencia tomados en <b>${materia || 'la clase anterior'}</b> hacia esta clase actual.</p>
      <ul class="my-3 rounded-control bg-sunken p-3 text-sm">
        <li>• ${desglose.presentes} alumnos presentes</li>
        <li>• ${desglose.ausentes} alumnos ausentes</li>
        <li>• ${desglose.retardos} retardos / ${desglose.justificados} justificados</li>
      </ul>
      ${quienesConservan()}
      <p class="text-sm">Nota: La clase se activará automáticamente y los registros se aplicarán de inmediato.</p>`,
    confirmar: 'Sí, sincronizar asistencias',
  });

/** Hides the offer to copy marks for as long as the class is open: it has been taken, or declined. */
export function descartarClaseAnterior(): void {
  const sesion = sesionAbierta();
  if (sesion) sesion.sinClaseAnterior = true;
  cambiar().clasePreviaConsecutiva = null;
}

async function copiar(sesion: Sesion, previa: ClasePrevia): Promise<void> {
  const terminar = mostrarEspera(
    'Sincronizando asistencias...',
    'Replicando registros de clase previa en la base de datos de la escuela.',
  );
  const asistencias = state.alumnos.map(({ id }) => ({ id_alumnado: id, estado: 'COPIADA' }));
  const copiadas = { id_horario_clase: sesion.idClase, fecha: sesion.fecha, asistencias };
  const respuesta = await enviarLoPendiente()
    .then(() => seguirEnvio(copiadas, () => copiarClaseAnterior(sesion, previa)))
    .finally(terminar);
  if (!respuesta.aceptada) throw new Error(respuesta.mensaje || 'Error al sincronizar con la clase anterior');
  const cuantas = respuesta.datos.total_sincronizados ?? previa.registradas;
  mostrarNotificacion(`¡${cuantas} asistencias sincronizadas con éxito!`, 'success');
  anotarEnTarjeta(sesion, 'En curso');
  if (!sigueAbierta(sesion)) return;
  descartarClaseAnterior();
  await cargarAlumnos();
}

/** Copies the marks that the same group got in the class right before this one, once the school has them all. */
export async function copiarDeLaClaseAnterior(): Promise<void> {
  const sesion = sesionAbierta();
  const previa = state.clasePreviaConsecutiva;
  if (!sesion) return;
  if (!previa) return mostrarNotificacion('No se detectó clase previa para sincronizar');
  if (await leFaltanMarcas({ idClase: idDe(previa.id), fecha: sesion.fecha })) {
    void window.TesmorOffline?.sincronizar();
    const texto = 'Cópialas en un momento, cuando la escuela las tenga.';
    return mostrarNotificacion('Aún se envían marcas de la clase anterior', 'warning', { texto });
  }
  await ponerseAlDiaAntes();
  if (!sigueAbierta(sesion) || !(await preguntar(previa))) return;
  try {
    await guardarAsistencia();
    await copiar(sesion, previa);
  } catch (error) {
    await abrirDialogo({
      icono: 'error',
      titulo: 'Error de sincronización',
      texto: (error instanceof Error && error.message) || 'No se pudieron replicar los registros de la clase anterior.',
    });
  }
}
