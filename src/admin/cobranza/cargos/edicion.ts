import { html, render } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { dato } from '../../../runtime/dato';
import type { Cargo } from '../../../runtime/datos/estado-cuenta';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { escribirMonto, leerMonto } from '../../../runtime/formato/monto';
import { unaVez } from '../../../runtime/una-vez/una-vez';
import { corregirCargo, eliminarCargo, pedirCargos } from '../../comun/datos/cobranza/cargos';
import { explicando } from '../comun/explicar';

/** Asks for the charge as it is now. Gives nothing where somebody has deleted it. */
const releer = async ({ id, control }: Cargo): Promise<Cargo | undefined> =>
  (await pedirCargos({ alumno: control })).cargos.find((cargo) => cargo.id === id);

const mostrarCargo = ({ nombre, concepto, ciclo, folio }: Cargo) =>
  render(
    html`<dl>${Object.entries({ Alumno: nombre, Concepto: concepto, Ciclo: ciclo, Folio: folio }).map(
      ([titulo, valor]) => dato(titulo, valor || '—', 'py-1'),
    )}</dl>`,
    porId('edicion-cargo'),
  );

/** Prepares the form that corrects a charge as long as nobody has paid of it. */
export function prepararEdicion(alCambiar: () => unknown) {
  const ficha = prepararFicha<Cargo>('edicion', {
    titulo: () => 'Editar cargo',
    alAbrir: (cargo) => cargo && mostrarCargo(cargo),
    campos: ({ monto, vence, observaciones }) => ({ monto: escribirMonto(monto), vence, observaciones }),
    releer,
    async guardar({ monto, vence = '', observaciones = '' }, cargo) {
      if (!cargo) return false;
      const datos = { monto: leerMonto(monto) ?? 0, vence, observaciones };
      return (await explicando('editar', corregirCargo(cargo, datos))) || 'Cargo actualizado';
    },
    alGuardar: alCambiar,
  });

  /**
   * Asks for the charge again before it is corrected: the list may be hours old, and the charge paid or gone by now.
   */
  async function traer(cargo: Cargo): Promise<Cargo> {
    const actual = await releer(cargo);
    if (actual?.estado === 'PENDIENTE') return actual;
    void alCambiar();
    throw new Error(
      actual
        ? `Este cargo tiene estado "${actual.estado}". Solo se editan cargos PENDIENTE.`
        : 'Este cargo ya no existe.',
    );
  }

  return { editar: (cargo: Cargo) => ficha.abrir(() => traer(cargo)) };
}

export const eliminar = (cargo: Cargo, alCambiar: () => unknown) =>
  preguntarYHacer({
    titulo: '¿Eliminar cargo?',
    contenido: html`
      <p>Se eliminará el cargo de <strong>${cargo.nombre}</strong></p>
      <p>Concepto: ${cargo.concepto}</p>
      <p>Monto: ${formatearMoneda(cargo.monto)}</p>
      <p class="mt-2 text-sm text-ink-2">Solo se pueden eliminar cargos PENDIENTE sin pagos.</p>`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () =>
      explicando(
        'eliminar',
        unaVez(eliminarCargo(cargo), async () => ((await releer(cargo)) ? undefined : '')),
      ),
    hecho: (mensaje) => ({ titulo: 'Eliminado', texto: mensaje || 'Cargo eliminado correctamente' }),
    alTerminar: alCambiar,
  });
