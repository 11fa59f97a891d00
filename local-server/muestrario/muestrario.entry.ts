import { html, render } from 'lit-html';
import { confirmarAccion } from '../../src/runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../src/runtime/avisos/notificacion';
import { iniciarGraficas } from './iniciar-graficas';
import { iniciarListaSinRed } from './lista-sin-red';

const lugar = document.getElementById('avisos-vivos');
const preguntar = async () => {
  const si = await confirmarAccion('Eliminar periodo');
  mostrarNotificacion(si ? 'Periodo eliminado' : 'No se cambió nada', si ? 'success' : 'info');
};
if (lugar)
  render(
    html`<button type="button" class="tesmor-btn" @click=${preguntar}>Hacer una pregunta</button>
      <button type="button" class="tesmor-btn" @click=${() => mostrarNotificacion('Registro guardado', 'success')}>Dar un resultado</button>
      <button type="button" class="tesmor-btn" @click=${() => mostrarNotificacion('No se pudo guardar', 'error')}>Avisar de una falla</button>`,
    lugar,
  );

iniciarListaSinRed();
iniciarGraficas();
