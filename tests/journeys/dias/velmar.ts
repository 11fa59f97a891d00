import { DEMOSTRACION } from '../../../local-server/tienda/velmar/demostracion';
import { expect } from '../journey';
import { claveDe, type Dia, type Gente, NADA } from './dia';

const tarea = ({ page }: Dia, titulo: string | RegExp) => page.getByRole('article').filter({ hasText: titulo });

async function planear(dia: Dia) {
  const { page } = dia;
  await dia.abrir('/velmar/');
  const titulo = dia.nuevo('Task');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  const formulario = page.getByRole('dialog');
  await formulario.getByLabel('Título').fill(titulo);
  dia.quiere(titulo, 'PENDIENTE');
  const guardar = formulario.getByRole('button', { name: 'Guardar tarea' });
  await guardar.click();
  const planeada = tarea(dia, titulo);
  await expect(planeada.or(page.locator('.tesmor-toast.is-error')).first()).toBeVisible({ timeout: 4000 });
  if (await formulario.isVisible()) await guardar.click(); // no answer came: once more
  await expect(planeada).toBeVisible({ timeout: 4000 });
  dia.guardado(titulo, 'PENDIENTE');
}

/** Presses a button of one of this day's own tasks that are still to be done, if there is any. */
async function pulsar(dia: Dia, boton: string, resultado: string) {
  await dia.abrir('/velmar/');
  const porHacer = { has: dia.page.getByRole('button', { name: 'Completar tarea' }) };
  const textos = await tarea(dia, /Task \d/)
    .filter(porHacer)
    .allTextContents();
  const titulo = textos.flatMap((texto) => texto.match(/Task \d+/) ?? []).find(dia.esSeguro);
  if (!titulo) return planear(dia);
  dia.quiere(titulo, resultado);
  const suya = tarea(dia, new RegExp(`${titulo}(?!\\d)`));
  await suya.getByRole('button', { name: boton }).click();
  await expect(suya.getByRole('button', { name: 'Completar tarea' })).toBeHidden({ timeout: 4000 });
  dia.guardado(titulo, resultado);
}

export const velmar: Gente = {
  cuentas: () => ['velmar'],
  inicio: '/velmar/',
  acciones: {
    'plans a task': planear,
    'finishes a task': (dia) => pulsar(dia, 'Completar tarea', 'COMPLETADA'),
    'deletes a task': (dia) => pulsar(dia, 'Eliminar tarea', NADA),
  },
  enLaEscuela({ velmar }) {
    const todo = new Map<string, unknown>();
    for (const { titulo, estado } of velmar.conCorreo(DEMOSTRACION.email)?.tareas ?? []) {
      const clave = claveDe('velmar', titulo);
      todo.set(clave, todo.has(clave) ? 'two of them' : estado);
    }
    return todo;
  },
};
