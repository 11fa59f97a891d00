import type { Page } from '@playwright/test';
import type { EstadoMarca } from '../../local-server/modelo/asistencia';
import { sumarDias } from '../../local-server/reloj';
import { activarClase, guardarMarcas } from '../../local-server/tienda/asistencia/clases';
import {
  eliminarJustificacion,
  registrarJustificacion,
  resolverJustificacion,
} from '../../local-server/tienda/asistencia/justificaciones';
import { salirDelAula } from '../../local-server/tienda/asistencia/movimientos';
import { registrarEnClase } from '../../local-server/tienda/asistencia/registros';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import { leerCifra } from './comun/cifras';
import { abrirClase } from './comun/pase-lista';
import { pararReloj } from './comun/reloj';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

// Two minutes after one class has ended and the next begun.
test.use({ ahora: '2026-10-13T10:22:00' });

const INICIO = '/alumnos/dashboard.html';
const clase = (page: Page) => page.getByRole('region', { name: 'Clase actual' });
const semana = (page: Page) => page.getByRole('region', { name: 'Horario de clases' });
const avisar = (page: Page) => clase(page).locator('#btn-avisar-docente');
const asistencias = (page: Page) => page.locator('#resumen-asistencia .figure').first();

test('the roll call begins, and the student sees at once how it goes for them', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('En curso • Termina en 48 min');
  await expect(avisar(page)).toBeInViewport({ ratio: 1 });
  await expect(clase(page).getByRole('button', { name: 'Escanear QR del aula' })).toBeInViewport({ ratio: 1 });
  await comprobarAccesibilidad(page);

  activarClase(tienda, leccion);
  await expect(clase(page)).toContainText(/^.*\S+ pasando lista \(En vivo\)/s);
  await expect(semana(page).getByText('Clase activa')).toBeVisible();
  await expect(avisar(page)).toBeHidden();
  const antes = await leerCifra(asistencias(page));

  guardarMarcas(tienda, leccion, tienda.reloj.hoy(), [{ alumno: persona, estado: 'PRESENTE' }]);
  await expect(clase(page)).toContainText('¡Asistencia confirmada a las 10:22 hrs!');
  await expect(asistencias(page)).toHaveText(String(antes + 1));
  await page.clock.fastForward(1200);
  await expect(page.getByRole('dialog')).toContainText('Tu asistencia en tu clase fue registrada a las 10:22.');
});

test('who has read the code reads the hour at which he came, also after "Todos presentes"', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  registrarEnClase(tienda, persona, leccion, escuela.reloj.ahora());
  const [page, docente] = [await entrarComo('alumno'), await entrarComo('docente')];
  await abrirClase(docente);
  await pasarMinutos(4);
  await docente.getByRole('button', { name: 'Todos presentes' }).click();
  await expect(docente.getByText('Guardado', { exact: true })).toBeVisible();
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('¡Asistencia confirmada a las 10:22 hrs!');
});

test("a correction of last week's list, an excuse and a way to the toilet confirm nobody's presence; figures follow them", async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  const hoy = tienda.reloj.hoy();
  const marcar = (estado: EstadoMarca, fecha = hoy) =>
    guardarMarcas(tienda, leccion, fecha, [{ alumno: persona, estado }]);
  const page = await entrarComo('alumno');
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('Pendiente de pase de lista');
  await expect(asistencias(page)).not.toHaveText('—');
  const confirmadas: string[] = [];
  await page.exposeFunction('anotar', (marca: string) => confirmadas.push(marca));
  await page.evaluate(() =>
    window.TesmorStudentAttendance?.on('confirmed', ({ estado }) => Reflect.get(window, 'anotar')(estado)),
  );
  const faltas = page.locator('#resumen-asistencia .figure').nth(2);
  const justificadas = page.locator('#resumen-asistencia .pie b');
  const [antes, excusas] = [await leerCifra(faltas), await leerCifra(justificadas)];

  marcar('AUSENTE', sumarDias(hoy, -7));
  await expect(faltas).toHaveText(String(antes + 1));
  const dia = { Fecha_Inicio: sumarDias(hoy, -7), Fecha_Fin: sumarDias(hoy, -7) };
  const motivo = { Tipo: 'Médica', Motivo: 'Consulta', comprobante: null, Usuario_Registro: 'Control' };
  registrarJustificacion(tienda, persona, { ...dia, ...motivo });
  const [enviada] = tienda.justificaciones;
  const [director] = tienda.usuarios.values();
  if (!enviada || !director) throw new Error('nobody asks, or nobody decides');
  resolverJustificacion(tienda, enviada, 'Aprobada', director);
  await expect(faltas).toHaveText(String(antes));
  await expect(justificadas).toHaveText(String(excusas + 1));
  eliminarJustificacion(tienda, enviada);
  await expect(justificadas).toHaveText(String(excusas));
  marcar('PRESENTE', sumarDias(hoy, -7));
  await expect(faltas).toHaveText(String(antes));
  marcar('JUSTIFICADO');
  await expect(justificadas).toHaveText(String(excusas + 1));
  salirDelAula(tienda, leccion, hoy, persona, { motivo: 'Sanitario', tolerado: 10 });
  await expect(clase(page)).toContainText('En permiso de sanitario (activo)');
  marcar('AUSENTE');
  await expect(clase(page)).toContainText('Falta registrada');
  marcar('RETARDO');
  await expect(clase(page)).toContainText('Retardo registrado');
  await expect.poll(() => confirmadas).toEqual(['RETARDO']);
});

test('the group calls its teacher once, whoever presses', async ({ entrarComo, escuela }) => {
  const { tienda } = alumnoEnClase(escuela);
  const [page, otra] = [await entrarComo('alumno'), await entrarComo('alumno')];
  const llamar = async (desde: Page) => {
    await avisar(desde).click();
    await desde.getByRole('button', { name: 'Sí, avisar ahora' }).click();
  };
  for (const una of [page, otra]) await una.goto(INICIO);
  await expect(avisar(page)).toBeVisible();
  await page.context().setOffline(true);
  await llamar(page);
  await expect(page.getByRole('dialog', { name: 'Error de conexión' })).toBeVisible();
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await page.context().setOffline(false);
  await expect(avisar(page)).toBeEnabled();

  await llamar(page);
  await expect(page.getByRole('dialog', { name: 'Aviso enviado' })).toBeVisible();
  expect(tienda.avisos.filter(({ Titulo }) => Titulo === 'Alumnos esperando en el aula')).toHaveLength(1);
  await page.clock.fastForward(1000);
  await expect(avisar(page)).toHaveText(/^Aviso enviado \(11\ds\)$/);
  await expect(
    semana(page)
      .getByRole('button', { name: /^Avisar/ })
      .first(),
  ).toBeDisabled();

  await llamar(otra);
  await expect(otra.getByRole('dialog', { name: 'Aviso ya emitido' })).toBeVisible();
  await otra.getByRole('button', { name: 'Aceptar' }).click();
  await expect(avisar(otra)).toHaveText(/^Aviso enviado \(5\ds\)$/);
  await page.clock.fastForward(119_000);
  await expect(avisar(page)).toHaveText('Avisar al docente');
  await expect(avisar(page)).toBeEnabled();
});

test('by Bluetooth the student is marked present; an absence is no confirmation', async ({ entrarComo, escuela }) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  const marcar = (estado: 'AUSENTE' | 'PRESENTE') =>
    guardarMarcas(tienda, leccion, tienda.reloj.hoy(), [{ alumno: persona, estado }]);
  marcar('AUSENTE');
  const page = await entrarComo('alumno');
  const telefono = await ponerEnTelefono(page);
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('Falta registrada');
  const antes = await leerCifra(asistencias(page));
  const transmitir = clase(page).getByRole('button', { name: 'Transmitir por Bluetooth' });
  const panel = page.getByRole('dialog', { name: 'Transmitiendo presencia Bluetooth' });

  await transmitir.click();
  await expect(panel).toContainText(`TQ_${persona.Nro_de_Control}`);
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();
  expect(telefono.llamadas.at(-1)?.operacion).toBe('BluetoothLe.stopAdvertising');

  await transmitir.click();
  await page.clock.fastForward(1800);
  await expect(panel).toContainText('Transmitiendo...');
  await pararReloj(page); // the confirmation shows for a second only
  marcar('PRESENTE');
  const alCabo = async () => {
    await page.clock.runFor(300);
    return panel.innerText();
  };
  await expect.poll(alCabo).toContain('¡Confirmado por el docente!');
  await page.clock.resume();
  await page.clock.fastForward(1200);
  await expect(panel).toBeHidden();
  const materia = tienda.materiaDe(tienda.asignacionDe(leccion).Id_Materia);
  await expect(page.getByRole('dialog', { name: '¡Presencia confirmada!' })).toContainText(
    `${materia} fue registrada a las 10:22`,
  );
  await expect(asistencias(page)).toHaveText(String(antes + 1));
});

test('a browser cannot transmit, and says what does', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(INICIO);
  await clase(page).getByRole('button', { name: 'Transmitir por Bluetooth' }).click();
  const aviso = page.getByRole('dialog', { name: 'Llave biométrica requerida' });
  await expect(aviso).toContainText('En el navegador, escanea el código QR del aula.');
});

test('in the phone app, too, the open page notices that the roll has begun', async ({ entrarComo, escuela }) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const page = await entrarComo('alumno');
  await ponerEnTelefono(page);
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('Esperando pase de lista del docente');
  activarClase(tienda, leccion);
  await page.clock.fastForward(30_000);
  await expect(clase(page)).not.toContainText('Esperando pase de lista del docente');
});

test('a phone whose Bluetooth and NFC are off says so at once', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await ponerEnTelefono(page, {
    respuestas: { 'TesmorNfc.isSupported': { supported: true, enabled: false } },
    fallas: { 'BluetoothLe.startAdvertising': 'Bluetooth apagado' },
  });
  await page.goto(INICIO);
  for (const [boton, aviso, remedio] of [
    ['Transmitir por Bluetooth', 'Bluetooth no disponible', 'Enciende el Bluetooth e inténtalo de nuevo.'],
    ['Pase por NFC', 'NFC no disponible', 'El NFC de tu teléfono está apagado.'],
  ] as const) {
    await clase(page).getByRole('button', { name: boton }).click();
    const dicho = page.getByRole('dialog', { name: aviso });
    await expect(dicho).toContainText(remedio);
    await dicho.getByRole('button', { name: 'Entendido' }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
});

test('a phone that no teacher hears offers the code; nobody is called for a class of another day', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = alumnoEnClase(escuela);
  const page = await entrarComo('alumno');
  await ponerEnTelefono(page);
  await page.goto(INICIO);
  await semana(page).getByRole('button', { name: 'Viernes' }).click();
  await semana(page)
    .getByRole('button', { name: /^Asistencia/ })
    .first()
    .click();
  await page.getByRole('button', { name: 'Bluetooth', exact: true }).click();
  const panel = page.getByRole('dialog', { name: 'Transmitiendo presencia Bluetooth' });
  await expect(panel).toBeVisible();
  await page.clock.runFor(136_000);
  await expect(panel).toBeHidden();
  await page
    .getByRole('dialog', { name: 'Tiempo de espera agotado' })
    .getByRole('button', { name: 'Escanear QR' })
    .click();
  await page.waitForURL('/alumnos/escaner.html?idClase=*');
  expect(tienda.avisos.filter(({ Tipo }) => Tipo === 'ALUMNOS_EN_AULA')).toEqual([]);
});

test('a page that stays open follows the day, and the next one', async ({ entrarComo, escuela, pasarMinutos }) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  guardarMarcas(tienda, leccion, tienda.reloj.hoy(), [{ alumno: persona, estado: 'PRESENTE' }]);
  const page = await entrarComo('alumno');
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('¡Asistencia confirmada');
  await pasarMinutos(49);
  await expect(clase(page)).toContainText('11:10 a 12:00');
  await expect(clase(page)).toContainText('¡Asistencia confirmada a las 11:13 hrs!');
  await semana(page).getByRole('button', { name: 'Viernes' }).click();
  await pasarMinutos(22 * 60);
  await expect(semana(page).getByRole('button', { name: 'Miércoles' })).toHaveAttribute('aria-pressed', 'true');
  await expect(clase(page)).toContainText('08:40 a 09:30');
  await expect(semana(page).getByText('Asistió', { exact: true })).toHaveCount(1); // the first lesson of Wednesday
});

test('without a network the device tells what it knows, and praises nobody for what it does not', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  guardarMarcas(tienda, leccion, tienda.reloj.hoy(), [{ alumno: persona, estado: 'PRESENTE' }]);
  const page = await entrarComo('alumno');
  await ponerEnTelefono(page);
  await page.goto(INICIO);
  await expect(semana(page)).toContainText('Asistió');
  await expect(asistencias(page)).not.toHaveText('—');
  await expect(page.locator('#lista-calificaciones')).toContainText('Nota final');
  await page.evaluate(() => {
    for (const [clave, valor] of Object.entries(localStorage))
      if (valor.startsWith('{"guardada"'))
        localStorage.setItem(
          clave,
          valor.replace(/\d+/, (momento: string) => String(Number(momento) - 7 * 86_400_000)),
        );
  });
  escuela.estorbar(({ camino }) => (camino.startsWith('/api/') ? { perder: 'peticion' } : undefined));
  await page.reload();
  await expect(clase(page)).toContainText('• Offline');
  await expect(page.getByRole('main')).not.toContainText(/Asistencia confirmada|Asistió\b(?! *$)/);
  await expect(page.locator('#lista-calificaciones')).toContainText(/Ves los datos del .*Nota final/s);
  await expect(asistencias(page)).not.toHaveText('—');
  await clase(page).getByRole('button', { name: 'Transmitir por Bluetooth' }).click();
  await expect(page.getByRole('dialog', { name: 'Transmitiendo presencia Bluetooth' })).toBeVisible();

  await page.evaluate(() => {
    for (const clave of Object.keys(localStorage))
      if (/^tesmor_alumno_(horario|asistencia|calificaciones)_/.test(clave)) localStorage.removeItem(clave);
  });
  await page.reload();
  await expect(clase(page)).toContainText('No fue posible cargar tus clases');
  await expect(page.getByRole('main')).not.toContainText(/Excelente|Óptimo|100 ?%/);
  await expect(page.getByRole('link', { name: 'Empezar encuesta' })).toBeHidden();
});

test('on the first morning of a period nobody is judged by the one before', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno');
  for (const [PorcentajeAsistencia, cifra, juicio] of [
    [60, '60%', 'Riesgo (<80%)'],
    [null, '—', 'SEP 80% mín.'],
  ] as const) {
    const cuerpo = { success: true, resumen: { PorcentajeAsistencia } };
    escuela.fallar({ metodo: 'GET', ruta: '/api/alumno/dashboard/resumen-asistencia', estado: 200, cuerpo });
    await page.goto(INICIO);
    await expect(page.locator('#stat-asistencia')).toHaveText(cifra);
    await expect(page.locator('#norma-asistencia')).toHaveText(juicio);
  }
});

test('who is only signed out reads so, with the way back, and not that there is no network', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(INICIO);
  await expect(clase(page)).toContainText('En curso');
  await terminarEnServidor(page, escuela);
  for (const que of ['Matemáticas III', 'No fue posible cargar tus clases']) {
    await page.reload();
    await expect(clase(page)).toContainText(que);
    await expect(clase(page).getByText('Sesión terminada')).toHaveCount(1);
    await expect(clase(page)).not.toContainText(/Offline|conexión/);
    await page.evaluate(() => {
      for (const clave of Object.keys(localStorage))
        if (clave.startsWith('tesmor_alumno_horario_')) localStorage.removeItem(clave);
    });
  }
  await clase(page).getByRole('link', { name: 'Iniciar sesión' }).click();
  await expect(page).toHaveURL(/\/alumnos\/login\.html/);
});

test('a card whose answer never comes holds nothing up', async ({ entrarComo }) => {
  const page = await entrarComo('alumno');
  await ponerEnTelefono(page);
  await page.route('**/dashboard/calificaciones', () => {});
  const llegaElHistorial = await retener(page, '**/dashboard/historial-asistencia');
  await page.goto(INICIO);
  await expect(asistencias(page)).not.toHaveText('—');
  await expect(page.getByRole('region', { name: 'Avisos y calendario escolar' })).toContainText(
    /Evaluaciones parciales/,
  );
  await expect(page.getByRole('region', { name: 'Mi perfil vocacional' })).toContainText('Ciencia y tecnología');

  const registros = page.getByRole('region', { name: 'Historial reciente de asistencia' });
  await registros.getByRole('button', { name: 'Plantel' }).click();
  await llegaElHistorial();
  await expect(registros.getByRole('article').first()).toContainText('Torniquete');
  await expect(registros).not.toContainText('Matemáticas');
  await registros.getByRole('button', { name: 'Todos' }).click();
  await expect(registros).toContainText('Matemáticas');

  await clase(page).getByRole('button', { name: 'Pase por NFC' }).click();
  const panel = page.getByRole('dialog', { name: 'Listo para acercar tu teléfono' });
  await panel.getByRole('button', { name: 'Cancelar pase NFC' }).click();
  await expect(panel).toBeHidden();
  await expect(page.getByRole('status', { name: 'Cargando calificaciones...' })).toBeAttached();
});

test('the first visit begins with a tour, which a slip of the finger does not end', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(INICIO);
  const visto = () => page.evaluate(() => localStorage.getItem('tesmor_alumno_tour_completed'));
  await page.evaluate(() => localStorage.removeItem('tesmor_alumno_tour_completed'));
  await page.reload();
  const paso = page.locator('.driver-popover');
  await expect(paso).toContainText('¡Bienvenido a Tesmor!');
  await comprobarAccesibilidad(page);
  page.once('dialog', (pregunta) => pregunta.dismiss());
  await page.keyboard.press('Escape');
  for (const titulo of [
    'Semáforo Tesmor (EWS)',
    'Asistencia en tiempo real',
    'Tu horario del día',
    '¿Dudas? Pregúntale a la IA',
  ]) {
    await paso.getByRole('button', { name: 'Siguiente →' }).click();
    await expect(paso).toContainText(titulo);
  }
  await paso.getByRole('button', { name: '← Atrás' }).click();
  await expect(paso).toContainText('Tu horario del día');
  expect(await visto()).toBeNull();
  page.once('dialog', (pregunta) => pregunta.accept());
  await paso.getByRole('button', { name: 'Cerrar' }).click();
  await expect(paso).toBeHidden();
  expect(await visto()).toBe('true');
});
