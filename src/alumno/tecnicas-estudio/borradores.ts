// Keeps what a student writes on the device, for that student alone. The fields say `autocomplete="off"`, or browsers
// would bring back what somebody else typed.
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { leerRegistro } from '../../runtime/registro';
import { duenoDeLaSesion } from '../comun/datos/perfil';
import { guardarPropio, leerPropio } from '../comun/datos-propios';

const CAMPOS = {
  feynman: { concept: 'feynman-concept', simple: 'feynman-simple', analogy: 'feynman-analogy' },
  cornell: {
    title: 'cornell-title',
    cues: 'cornell-cues',
    notes: 'cornell-notes-content',
    summary: 'cornell-summary-content',
  },
};

let dueno: string | undefined;

function mantener(borrador: keyof typeof CAMPOS): void {
  const campos = Object.entries(CAMPOS[borrador]).map(
    ([nombre, id]) => [nombre, porId(id) as HTMLInputElement | HTMLTextAreaElement] as const,
  );
  const guardado = leerRegistro(leerPropio(`borrador_${borrador}`, dueno));
  const guardarBorrador = () => {
    const escrito = Object.fromEntries(campos.map(([nombre, { value }]) => [nombre, value]));
    if (!guardarPropio(`borrador_${borrador}`, JSON.stringify(escrito), dueno))
      mostrarNotificacion('No cabe en este dispositivo. Copia tu texto antes de cerrar la página.', 'error');
  };
  for (const [nombre, campo] of campos) {
    const texto = guardado?.[nombre];
    if (typeof texto === 'string' && campo.value === campo.defaultValue) campo.value = texto;
    campo.addEventListener('input', guardarBorrador);
  }
}

/** Brings back what this student wrote, as soon as the device knows who it is. */
export function mantenerBorradores(): void {
  if (dueno) return;
  dueno = duenoDeLaSesion();
  if (!dueno) return;
  mantener('feynman');
  mantener('cornell');
}
