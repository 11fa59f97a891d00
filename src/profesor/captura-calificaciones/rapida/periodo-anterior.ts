// Leads to the period before: where the class lacks grades that the school still takes, or where the page is still empty, so
// that nobody takes the grades of last week for lost.
import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { type ClaseCargada, claseCargada, type PeriodoAnterior } from '../clases/clase-cargada';
import { eleccion } from '../clases/eleccion';
import { elegir } from '../clases/eleccion-de-clase';
import { loQueFalta } from '../clases/periodo-anterior';
import { borradorDe, pasarApuntes } from '../sin-guardar/borrador';
import { capturaDe } from './captura';

const estaVacia = ({ alumnos, actividades }: ClaseCargada) =>
  !actividades.length && alumnos.every(({ final }) => final === undefined);

const irA = ({ id }: PeriodoAnterior) => elegir({ ...eleccion.filtros, idPeriodo: id });

export function dibujarPeriodoAnterior(): void {
  const clase = claseCargada();
  const anterior = clase?.anterior;
  render(
    anterior && (anterior.quedaAlgo || estaVacia(clase))
      ? html`<p class="tesmor-notice ${anterior.quedaAlgo ? 'is-warn' : ''} mx-4 mt-3 flex-wrap"><span class="contents narrow:hidden">${icono('info')}</span><span class="grow basis-36">${loQueFalta(anterior)}</span>
          <button type="button" class="tesmor-btn" @click=${() => irA(anterior)}>Ir a ${anterior.nombre}</button></p>`
      : null,
    porId('periodo-anterior'),
  );
}

/**
 * Asks whether the first final grades of a period belong there, while the one before has only ended: once families have them,
 * they can't be taken back. Where as many students still lack one there, or only part of the class gets one, as in a
 * correction, the main button moves them. False when the teacher doesn't want to publish them here.
 */
export async function sonDeEstePeriodo(clase: ClaseCargada): Promise<boolean> {
  const { anterior, alumnos, periodo } = clase;
  const sonLasPrimeras = alumnos.every(({ final }) => final === undefined);
  const { escritas } = capturaDe(clase, borradorDe(clase));
  if (!anterior?.acabaDeTerminar || !sonLasPrimeras || !escritas.length) return true;
  const publicar = `Sí, en ${periodo}`;
  const pasar = `Pasarlas a ${anterior.nombre}`;
  const [principal, otro] =
    escritas.length <= Math.max(anterior.faltan, alumnos.length / 2) ? [pasar, publicar] : [publicar, pasar];
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'warning',
    titulo: `¿Publicar en ${periodo}?`,
    texto: loQueFalta(anterior),
    confirmar: principal,
    alternativa: otro,
    cancelar: 'Cancelar',
  });
  const elegido = confirmado ? principal : alternativa && otro;
  if (elegido === pasar) {
    pasarApuntes(clase, anterior.id, anterior.alumnos);
    irA(anterior);
    mostrarNotificacion(`Pasaron a ${anterior.nombre}`, 'warning', {
      texto: 'Falta guardarlas ahí para que lleguen a las boletas.',
    });
  }
  return elegido === publicar;
}
