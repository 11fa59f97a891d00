import { html, nothing } from 'lit-html';
import { abrirDialogoEnSuTurno } from '../../../runtime/avisos/dialogo';
import { guardarArchivo } from '../../../runtime/descargas';
import { formatearFechaCorta, hoy } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import { entrarDeNuevo } from '../../../runtime/sesion/entrar-de-nuevo';
import type { Rechazada } from './avisos';

const lista = (negadas: Rechazada[]) => html`
  <ul class="mt-3 grid gap-2 text-start text-sm">
    ${negadas.map(
      ({ nombre, fecha, texto, motivo }) => html`
        <li class="tesmor-notice is-warn">
          <span class="min-w-0 wrap-anywhere"><strong>${nombre}, ${formatearFechaCorta(fecha)}</strong><br />${motivo}${texto ? html`<br /><span class="block max-h-44 overflow-y-auto whitespace-pre-line" tabindex="0">${texto}</span>` : nothing}</span>
        </li>`,
    )}
  </ul>`;

/** Tells the teacher what the school doesn't take for now. True when they give it up; else it stays on the device. */
export async function preguntarPorAplazadas(aplazadas: Rechazada[]): Promise<boolean> {
  const { confirmado } = await abrirDialogoEnSuTurno({
    titulo: 'Registros en espera',
    icono: 'warning',
    contenido: html`
      <p>Estos registros siguen en tu dispositivo y se enviarán solos en cuanto el plantel los acepte.</p>
      ${lista(aplazadas)}`,
    confirmar: 'Quitarlos',
    cancelar: 'Conservarlos',
    enfocaCancelar: true,
    tono: 'peligro',
  });
  return confirmado;
}

/** Saves what was refused among the teacher's downloads, where it can still be read once it has left the queue. */
function guardarCopia(rechazadas: Rechazada[]): void {
  const copia = rechazadas.map(({ nombre, fecha, texto, motivo }) =>
    [`${nombre}, ${formatearFechaCorta(fecha)}`, motivo, texto].filter(Boolean).join('\n'),
  );
  const archivo = `Registros no aceptados ${hoy()}.txt`;
  guardarArchivo(new Blob([copia.join('\n\n')], { type: 'text/plain;charset=utf-8' }), archivo);
}

/** Tells the teacher what was refused for good. True once they have confirmed that they read it. */
export async function mostrarRechazadas(rechazadas: Rechazada[]): Promise<boolean> {
  const { confirmado } = await abrirDialogoEnSuTurno({
    titulo: 'Registros no aceptados',
    icono: 'warning',
    contenido: html`
      <p tabindex="-1" autofocus class="outline-none">El plantel no aceptó estos registros. Se quitan de tu dispositivo cuando confirmes que los leíste.</p>
      ${lista(rechazadas)}
      ${
        rechazadas.some(({ texto }) => texto)
          ? html`<button type="button" class="tesmor-btn mt-3" @click=${() => guardarCopia(rechazadas)}>${icono('download')}Guardar una copia</button>`
          : nothing
      }`,
    confirmar: 'Entendido',
    fijo: true,
  });
  return confirmado;
}

/** Offers the way to a new session. The page stays until the teacher chooses to leave it. */
export async function avisarSesionExpirada(pendientes: number): Promise<void> {
  const { confirmado } = await abrirDialogoEnSuTurno({
    titulo: 'Tu sesión expiró',
    icono: 'warning',
    texto: `${pendientes} registro(s) esperan en este dispositivo. Se enviarán cuando inicies sesión de nuevo.`,
    confirmar: 'Iniciar sesión',
    cancelar: 'Ahora no',
  });
  if (confirmado) location.href = entrarDeNuevo();
}
