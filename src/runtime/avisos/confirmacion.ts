import { html } from 'lit-html';
import { campoPorId } from '../elementos';
import { abrirDialogo, type OpcionesDialogo } from './dialogo';

type Pregunta = Pick<
  OpcionesDialogo,
  'titulo' | 'texto' | 'contenido' | 'icono' | 'confirmar' | 'cancelar' | 'enfocaCancelar' | 'tono'
>;

/** Asks before something is done; true only when the person agrees. The buttons answer the question: "Sí, eliminar". */
export async function confirmar(pregunta: Pregunta): Promise<boolean> {
  const { confirmado } = await abrirDialogo({ icono: 'warning', cancelar: 'Cancelar', ...pregunta });
  return confirmado;
}

/** Asks the common question before something that cannot be undone. */
export const confirmarAccion = (
  titulo: string,
  texto = '¿Está seguro? Esta acción no se puede deshacer.',
): Promise<boolean> => confirmar({ titulo, texto, confirmar: 'Sí, continuar', tono: 'peligro' });

interface PreguntaConPalabra extends Omit<Pregunta, 'contenido'> {
  etiqueta: string;
  siFalta: string;
}

const PALABRA = 'ELIMINAR';

/** Asks before something that nobody should do by a slip of the thumb: who agrees also writes "ELIMINAR". */
export async function confirmarConPalabra({ texto, etiqueta, siFalta, ...pregunta }: PreguntaConPalabra) {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    cancelar: 'Cancelar',
    tono: 'peligro',
    ...pregunta,
    contenido: html`<p>${texto}</p>
      <div class="tesmor-field mt-4"><label for="palabra">${etiqueta}</label>
      <input id="palabra" class="tesmor-input" placeholder=${PALABRA} autocomplete="off" autocapitalize="characters"></div>`,
    alConfirmar() {
      if (campoPorId('palabra').value.trim().toUpperCase() !== PALABRA) throw new Error(siFalta);
    },
  });
  return confirmado;
}
