import { DEMOSTRACION } from '../../../local-server/tienda/velmar/demostracion';
import { expect } from '../journey';
import { CUALQUIERA, claveDe, type Dia, type Gente, NADA } from './dia';

const tarea = ({ page }: Dia, titulo: string | RegExp) => page.getByRole('article').filter({ hasText: titulo });

const minutosDe = (titulo: string) => `minutes of ${titulo}`;

async function ver(dia: Dia, vista: 'Agenda' | 'Buzón') {
  const { page } = dia;
  const boton = page.getByRole('navigation').getByRole('button', { name: new RegExp(`^${vista}`) });
  await dia.abrir('/velmar/', boton);
  await boton.click();
}

async function planear(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Agenda');
  const titulo = dia.nuevo('Task');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  const formulario = page.getByRole('dialog');
  await formulario.getByLabel('Título').fill(titulo);
  dia.quiere(titulo, 'PENDIENTE');
  const guardar = formulario.getByRole('button', { name: 'Guardar tarea' });
  const aparece = () => dia.llega(expect(tarea(dia, titulo)).toBeVisible({ timeout: 4000 }));
  await guardar.click();
  await aparece().catch(async () => {
    await guardar.click(); // no answer came: the person tries again
    await aparece();
  });
  dia.guardado(titulo, 'PENDIENTE');
}

/** Finds a task of this day that is still to be done. */
async function porHacer(dia: Dia) {
  await ver(dia, 'Agenda');
  const textos = await tarea(dia, /Task \d/)
    .filter({ has: dia.page.getByRole('button', { name: 'Completar tarea' }) })
    .allTextContents();
  const titulo = textos.flatMap((texto) => texto.match(/Task \d+/) ?? []).find(dia.esSeguro);
  return titulo && { titulo, suya: tarea(dia, new RegExp(`${titulo}(?!\\d)`)) };
}

async function pulsar(dia: Dia, boton: string, resultado: string) {
  const elegida = await porHacer(dia);
  if (!elegida) return planear(dia);
  const { titulo, suya } = elegida;
  dia.quiere(titulo, resultado);
  if (resultado === NADA) dia.quiere(minutosDe(titulo), CUALQUIERA); // its minutes may go with it or not
  await suya.getByRole('button', { name: boton }).click();
  await dia.llega(expect(suya.getByRole('button', { name: 'Completar tarea' })).toBeHidden({ timeout: 4000 }));
  dia.guardado(titulo, resultado);
}

async function trabajar(dia: Dia) {
  const elegida = await porHacer(dia);
  if (!elegida) return planear(dia);
  const { titulo, suya } = elegida;
  dia.quiere(titulo, 'COMPLETADA');
  dia.quiere(minutosDe(titulo), CUALQUIERA);
  await suya.getByRole('button', { name: 'Enfocar' }).click();
  const terminar = dia.page.getByRole('button', { name: 'Ya terminé la tarea' });
  await dia.llega(expect(terminar).toBeVisible({ timeout: 4000 }));
  const minutos = dia.azar.entero(2, 9);
  await dia.pasarMinutos(minutos);
  await terminar.click();
  await expect(dia.page.getByText('¡Tarea completada!')).toBeVisible({ timeout: 4000 });
  if (await dia.estaLleno()) return; // a full device may not have noted it down, and says so later
  dia.guardado(titulo, 'COMPLETADA');
  dia.guardado(minutosDe(titulo), minutos);
}

async function desahogarse(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Buzón');
  const pensamiento = dia.nuevo('Thought');
  const caja = page.getByLabel('¿Qué tienes pendiente?');
  await caja.fill(pensamiento);
  dia.quiere(pensamiento, 'ACTIVO');
  await page.getByRole('button', { name: 'Guardar en buzón de pendientes' }).click();
  await dia.llega(expect(caja).toHaveValue('', { timeout: 4000 }));
  dia.guardado(pensamiento, 'ACTIVO');
}

async function resolver(dia: Dia) {
  await ver(dia, 'Buzón');
  const boton = dia.page.getByRole('button', { name: /^Marcar como resuelto: Thought/ }).first();
  if (!(await boton.isVisible())) return desahogarse(dia);
  const pensamiento = (await boton.getAttribute('aria-label'))?.replace('Marcar como resuelto: ', '') ?? '';
  dia.quiere(pensamiento, 'RESUELTO');
  await boton.click();
  await expect(dia.page.getByRole('button', { name: `Marcar como resuelto: ${pensamiento}` })).toBeHidden({
    timeout: 4000,
  });
  dia.guardado(pensamiento, 'RESUELTO');
}

export const velmar: Gente = {
  cuentas: () => ['velmar'],
  inicio: '/velmar/',
  acciones: {
    'plans a task': planear,
    'finishes a task': (dia) => pulsar(dia, 'Completar tarea', 'COMPLETADA'),
    'deletes a task': (dia) => pulsar(dia, 'Eliminar tarea', NADA),
    'works on a task by the clock': trabajar,
    'writes a thought down': desahogarse,
    'resolves a thought': resolver,
  },
  enLaEscuela({ velmar }) {
    const { tareas = [], buzon = [] } = velmar.conCorreo(DEMOSTRACION.email) ?? {};
    const todo = new Map<string, unknown>();
    const cosas = [
      ...tareas.map(({ titulo, estado }) => ({ que: titulo, estado })),
      ...buzon.map(({ pensamiento, estado }) => ({ que: pensamiento, estado })),
    ];
    for (const { que, estado } of cosas) {
      const clave = claveDe('velmar', que);
      todo.set(clave, todo.has(clave) ? 'two of them' : estado);
    }
    for (const { titulo, minutosRealesAcumulados } of tareas)
      if (minutosRealesAcumulados) todo.set(claveDe('velmar', minutosDe(titulo)), minutosRealesAcumulados);
    return todo;
  },
};
