import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { boton, porId } from '../../../runtime/elementos';
import { type Aula, alertarTutores } from '../../comun/datos/monitoreo';
import { aulaEnLista } from '../aula';
import { pedirAulas } from '../filtros';
import { despachar } from './despacho';
import { campoDelMensaje, leerMensaje } from './mensaje';

const ID = 'alerta-grupo';

const campoDelGrupo = (aulas: Aula[]) => html`
  <div class="tesmor-field mb-3 text-start"><label for=${ID}>Seleccionar grupo destino:</label>
  <select id=${ID} class="tesmor-input">${aulas.map((aula) => html`<option value=${aula.id}>${aulaEnLista(aula)}</option>`)}</select></div>`;

function leerGrupo(): string {
  const grupo = porId(ID, HTMLSelectElement).value;
  if (!grupo) throw new Error('Selecciona un grupo');
  return grupo;
}

/** Sends a notice to all guardians of one class. */
export async function abrirModalAlertaTutores(): Promise<void> {
  const pulsado = boton('btn-accion-alerta-tutores');
  pulsado.ariaBusy = 'true';
  const aulas = await pedirAulas();
  pulsado.ariaBusy = null;
  const { valor } = await abrirDialogo({
    titulo: 'Despacho de alerta preventiva a tutores',
    contenido: html`${campoDelGrupo(aulas)}${campoDelMensaje}`,
    confirmar: 'Despachar alerta masiva',
    cancelar: 'Cancelar',
    alConfirmar: () => ({ grupo: leerGrupo(), mensaje: leerMensaje() }),
  });
  if (!valor) return;
  await despachar({
    mientras: 'Despachando alerta...',
    enviar: () => alertarTutores(valor.grupo, valor.mensaje),
    hecho: { titulo: '¡Alerta despachada!' },
    siSeNiega: 'No se pudo enviar la alerta.',
    sinRed: 'Fallo de conexión al despachar la alerta masiva.',
  });
}
