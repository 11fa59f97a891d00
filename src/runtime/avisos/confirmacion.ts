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

/** The common question before something that cannot be undone. */
export const confirmarAccion = (
  titulo: string,
  texto = '¿Está seguro? Esta acción no se puede deshacer.',
): Promise<boolean> => confirmar({ titulo, texto, confirmar: 'Sí, continuar', tono: 'peligro' });
