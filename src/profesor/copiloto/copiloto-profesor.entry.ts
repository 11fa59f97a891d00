// Publishes the teachers' copilot on each of their pages. Its drawer is loaded when somebody first opens it.
import { conModulo } from '../../runtime/con-modulo';

type Cajon = typeof import('./cajon');

let inicio: Promise<Cajon> | undefined;

/** Loads the drawer once. After a failure the next call tries again. */
function iniciar(): Promise<Cajon> {
  inicio ??= import('./cajon')
    .then(async (cajon) => {
      await cajon.preparar();
      return cajon;
    })
    .catch((error) => {
      inicio = undefined;
      throw error;
    });
  return inicio;
}

const isOpen = () => document.getElementById('copiloto-modal')?.classList.contains('hidden') === false;

const open = conModulo(iniciar, ({ abrir }) => abrir());
const close = async () => {
  if (isOpen()) (await iniciar()).cerrar();
};

window.TesmorCopilotoProfesor = { open, close, toggle: () => (isOpen() ? close() : open()), isOpen };
window.initCopilotoProfesor = conModulo(iniciar, () => {});
