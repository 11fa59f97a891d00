import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { campo, porId } from '../../../runtime/elementos';
import { citarDocente } from '../../comun/datos/monitoreo';
import { despachar } from './despacho';

const CAMPOS = html`
  <div class="tesmor-field mb-3 text-start"><label for="citatorio-docente">Identificador o clave de docente:</label>
  <input id="citatorio-docente" class="tesmor-input" placeholder="Ej: PROF000001" autocomplete="off" autocapitalize="characters"></div>
  <div class="tesmor-field text-start"><label for="citatorio-motivo">Motivo del citatorio:</label>
  <textarea id="citatorio-motivo" class="tesmor-input" rows="3" placeholder="Detalle el asunto de cumplimiento, pase de lista o justificación requerida..."></textarea></div>`;

function leerCitatorio() {
  const docente = campo('citatorio-docente').value.trim();
  if (!docente) throw new Error('Debe ingresar la clave del docente');
  return { docente, motivo: porId('citatorio-motivo', HTMLTextAreaElement).value.trim() };
}

/** Calls a teacher to the head office. */
export async function abrirModalCitatorioDocente(): Promise<void> {
  const { valor } = await abrirDialogo({
    titulo: 'Citar docente a dirección institucional',
    contenido: CAMPOS,
    confirmar: 'Enviar citatorio formal',
    cancelar: 'Cancelar',
    alConfirmar: leerCitatorio,
  });
  if (!valor) return;
  await despachar({
    mientras: 'Enviando citatorio...',
    enviar: () => citarDocente(valor.docente, valor.motivo),
    hecho: { titulo: '¡Citatorio enviado!' },
    siSeNiega: 'No se pudo enviar el citatorio.',
    sinRed: 'Fallo de conexión al enviar el citatorio.',
  });
}
