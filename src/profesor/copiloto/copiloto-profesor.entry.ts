// Publishes the teachers' copilot on each of their pages. Its drawer is loaded when somebody first opens it. A class may
// read along: what the assistant has to tell of students at risk waits behind its button.
import { avisarEnBotones } from '../../assistant/comun/botones';
import { hayPorDecir } from '../../assistant/comun/por-decir';
import { quedoAbierto } from '../../assistant/comun/quedo-abierto';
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

async function avisar(): Promise<void> {
  if (quedoAbierto() || (await hayPorDecir())) avisarEnBotones(true);
}
avisar().catch((error) => console.warn('[Copiloto] No se sabe si hay alertas:', error));
