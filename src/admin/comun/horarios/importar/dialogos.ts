// The question before an import, and the notices about it.
import { abrirDialogo, type OpcionesDialogo } from '../../../../runtime/avisos/dialogo';
import { botonDeSalida } from '../../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../../runtime/controles';
import { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import type { Importacion } from './tipos';

export const avisarFallo = (error: unknown, siNoContesta: string): void => {
  console.warn('[Horarios] Importación:', error);
  const mensaje = error instanceof SinRespuesta ? siNoContesta : mensajeDe(error, siNoContesta);
  mostrarNotificacion(mensaje, 'error', botonDeSalida(error));
};

type Pregunta = Pick<OpcionesDialogo, 'titulo' | 'contenido' | 'icono'>;

export async function pedirAutorizacion(pregunta: Pregunta): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    icono: 'question',
    confirmar: 'Sí, autorizar e implementar',
    cancelar: 'Revisar más',
    ...pregunta,
  });
  return confirmado;
}

export const decirHecho = ({ hecho }: Importacion, creados: number) =>
  abrirDialogo({ icono: 'success', titulo: hecho.titulo, texto: hecho.texto(creados) });
