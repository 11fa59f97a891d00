// The teachers' copilot, as all of their pages have it. The drawer itself comes when somebody first wants it.
import { conModulo } from '../../runtime/con-modulo';

type Cajon = typeof import('./cajon');

let inicio: Promise<Cajon> | undefined;

/** Once for each page; after a failure anew. */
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
