// Leads to the period before: where the class lacks grades that the school still takes, or where the page is still empty, so
// that nobody takes the grades of last week for lost.
import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { ofrecerDeshacer } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { elegir } from '../clases/eleccion-de-clase';
import { borradorDe, pasarApuntes } from '../sin-guardar/borrador';
import { capturaDe } from './captura';

const sinFinales = ({ alumnos }: ClaseCargada) => alumnos.every(({ final }) => final === undefined);

export function dibujarPeriodoAnterior(): void {
  const clase = claseCargada();
  const anterior = clase?.anterior;
  render(
    anterior && (anterior.quedaAlgo || (sinFinales(clase) && !clase.actividades.length))
      ? html`<p class="tesmor-notice ${anterior.quedaAlgo ? 'is-warn' : ''} mx-4 mt-3 flex-wrap"><span class="contents narrow:hidden">${icono('info')}</span><span class="grow basis-36">${anterior.texto}</span>
          <button type="button" class="tesmor-btn" @click=${() => elegir({ idPeriodo: anterior.id })}>Ir a ${anterior.nombre}</button></p>`
      : null,
    porId('periodo-anterior'),
  );
}

/**
 * Asks whether the first final grades of a period belong there, while the one before has only ended: once families have them,
 * they can't be taken back. The main button moves them to the one before, which publishes nothing. Who was not in the class
 * then can only have a grade of this one. False when the teacher doesn't want to publish them here.
 */
export async function sonDeEstePeriodo(clase: ClaseCargada): Promise<boolean> {
  const { anterior, alumnos, periodo, idPeriodo } = clase;
  if (!anterior?.acabaDeTerminar || !sinFinales(clase)) return true;
  const { id, nombre, texto, alumnos: deAntes = alumnos } = anterior;
  if (!capturaDe({ alumnos: deAntes }, borradorDe(clase)).escritas.length) return true;
  const { confirmado, alternativa = false } = await abrirDialogo({
    icono: 'warning',
    titulo: `¿Publicar en ${periodo}?`,
    texto,
    confirmar: `Pasarlas a ${nombre}`,
    alternativa: `Sí, en ${periodo}`,
    cancelar: 'Cancelar',
  });
  if (confirmado) {
    const regresar = pasarApuntes(clase, id, deAntes);
    elegir({ idPeriodo: id });
    const deshacer = () => {
      regresar();
      elegir({ idPeriodo });
    };
    ofrecerDeshacer(`Pasaron a ${nombre}. Guárdalas ahí.`, deshacer, 'warning');
  }
  return alternativa;
}
