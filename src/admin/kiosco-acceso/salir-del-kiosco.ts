// The kiosk stands alone at the gate, with the office's pages behind it: who leaves it signs in.
import { html } from 'lit-html';
import Swal from 'sweetalert2';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mensajeDe } from '../../runtime/controles';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { campoPorId } from '../../runtime/elementos';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { login } from '../../runtime/sesion/entrada';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';

// Passwords that the browser has saved would let anybody out: it fills in none that is to be a new one.
const campos = html`
<div class="tesmor-field"><label for="salida-usuario">Usuario o correo</label>
<input id="salida-usuario" class="tesmor-input" autocomplete="off" autocapitalize="none" autocorrect="off" spellcheck="false"></div>
<div class="tesmor-field mt-4"><label for="salida-clave">Contraseña</label>
<input id="salida-clave" class="tesmor-input" type="password" autocomplete="new-password"></div>`;

/**
 * Signs in whoever leaves. Gives the page where they go on: the sign-in's own for teachers, and where a password isn't all
 * that it asks for.
 */
async function entrarPara(destino: string): Promise<string> {
  const [identifier, password] = [campoPorId('salida-usuario').value.trim(), campoPorId('salida-clave').value];
  if (!identifier || !password) throw new Error('Escribe tu usuario y tu contraseña.');
  try {
    const { userType, hasWebAuthn } = await login('personal', { identifier, password });
    return userType === 'profesor' || hasWebAuthn ? entrarDeNuevo() : destino;
  } catch (error) {
    if (error instanceof PeticionRechazada && error.estado < 400) return entrarDeNuevo();
    throw new Error(mensajeDe(error)); // its words alone: the way to the sign-in would let anybody out
  }
}

/** A minute after somebody has left the question open, students are served again. */
const ABIERTA_MS = 60_000;

async function salir(destino: string): Promise<void> {
  const { valor } = await abrirDialogo({
    titulo: 'Salir del kiosco',
    contenido: campos,
    confirmar: 'Salir',
    cancelar: 'Seguir en el kiosco',
    enfocaCancelar: true, // the next credential is read as always, and not into a field
    cierraEn: ABIERTA_MS,
    alConfirmar: () => entrarPara(destino),
  });
  if (valor) location.href = valor;
}

/** Makes room for the next student's verdict. */
export function dejarDePreguntar(): void {
  if (hayDialogoDelKit() && !Swal.isLoading()) Swal.close();
}

/**
 * Has the browser's "back" ask as the arrow does: it finds a step of this page first. Browsers pass over one that was
 * added before anybody has touched the page: then `desde-el-kiosco.ts` leads here again.
 */
function cuidarElRegreso(): void {
  const estaVigilado = () => history.state?.vigilado === true;
  for (const uso of ['click', 'keydown'])
    addEventListener(uso, () => estaVigilado() || history.pushState({ ...history.state, vigilado: true }, ''), true);
  const preguntar = () => void salir('/admin/sistema-qr.html');
  addEventListener('popstate', () => {
    if (estaVigilado()) return;
    history.forward();
    preguntar();
  });
  if (location.hash) {
    history.replaceState(history.state, '', location.pathname);
    preguntar();
  }
}

export function cuidarLaSalida(): void {
  for (const boton of document.querySelectorAll<HTMLElement>('[data-salida]'))
    boton.addEventListener('click', () => salir(boton.dataset.salida ?? ''));
  cuidarElRegreso();
}
