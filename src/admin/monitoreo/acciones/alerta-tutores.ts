import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { boton } from '../../../runtime/elementos';
import { leerCampo, prepararBorrador } from '../../comun/borrador';
import { alertarTutores } from '../../comun/datos/monitoreo';
import { aulaEnLista } from '../aula';
import { pedirAulas } from '../filtros';
import { despachar } from './despacho';
import { campoDelMensaje, leerMensaje } from './mensaje';

const GRUPO = 'alerta-grupo';

const borrador = prepararBorrador();

/** Sends a notice to all guardians of one class. */
export async function abrirModalAlertaTutores(): Promise<void> {
  const pulsado = boton('btn-accion-alerta-tutores');
  pulsado.ariaBusy = 'true';
  const aulas = await pedirAulas();
  pulsado.ariaBusy = null;
  const grupos = aulas.map((aula) => [aula.id, aulaEnLista(aula)] as const);
  const { valor } = await abrirDialogo({
    titulo: 'Despacho de alerta preventiva a tutores',
    contenido: html`${borrador.lista(GRUPO, 'Seleccionar grupo destino:', grupos)}${campoDelMensaje(borrador)}`,
    confirmar: 'Despachar alerta masiva',
    cancelar: 'Cancelar',
    alConfirmar: () => ({ grupo: leerCampo(GRUPO, 'Selecciona un grupo'), mensaje: leerMensaje() }),
  });
  if (!valor) return;
  await despachar({
    mientras: 'Despachando alerta...',
    enviar: () => alertarTutores(valor.grupo, valor.mensaje),
    alEnviarse: borrador.olvidar,
    hecho: { titulo: '¡Alerta despachada!' },
    siSeNiega: 'No se pudo enviar la alerta.',
    sinRed: 'Fallo de conexión al despachar la alerta masiva.',
  });
}
