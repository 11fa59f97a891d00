import { expect, test, vi } from 'vitest';
import { botonPorId, campoPorId, porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { pantalla } from '../marcado';
import { prepararAjustes } from './ajustes';

test.each([
  [{ EjecucionAutomatica: true }, 'Activo', ''],
  [{}, 'Sin programar', 'Ejecución automática'],
  [{ EjecucionAutomatica: true, ProcesarPlantel: false, ProcesarClases: false }, 'Sin tareas', 'Procesar plantel'],
  [{ EjecucionAutomatica: true, EnviarNotificaciones: false }, 'Activo', 'Enviar notificaciones'],
  [{ EstadoRobot: false }, 'Inactivo', ''],
])('with %o the robot reads "%s", and offers the switch that is missing: "%s"', async (ajustes, dicho, falta) => {
  abrirPagina('https://tesmor.example/admin/configuracion-sistema.html');
  document.body.innerHTML = pantalla.markup;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: { EstadoRobot: true, ...ajustes } }));
  await prepararAjustes(vi.fn()).cargar();
  expect(porId('estado-robot').textContent).toBe(dicho);
  const aviso = porId('falta-al-robot');
  expect(aviso.textContent).toContain(falta && `«${falta}»`);
  const apagadas = () => [...document.querySelectorAll('#ajustes-robot [type=checkbox]:not(:checked)')];
  const antes = apagadas();
  aviso.querySelector('button')?.click();
  const [encendida] = antes.filter((una) => !apagadas().includes(una)) as HTMLInputElement[];
  expect(encendida?.labels?.[0]?.textContent ?? '').toContain(falta);
});

test('the switch stays where it was pressed whatever answers late, and so does what is chosen during a save', async () => {
  abrirPagina('https://tesmor.example/admin/configuracion-sistema.html');
  document.body.innerHTML = pantalla.markup;
  const robot = { EstadoRobot: true, IntervaloMinutos: 60, HoraEjecucionDiaria: '08:00' };
  const enCamino: (() => void)[] = [];
  vi.stubGlobal('fetch', async (_: string, { body = '{}' }: { body?: string }) => {
    const { estado, estadoRobot = estado, intervaloMinutos } = JSON.parse(body);
    robot.EstadoRobot = estadoRobot ?? robot.EstadoRobot;
    robot.IntervaloMinutos = intervaloMinutos ?? robot.IntervaloMinutos;
    const respuesta = Response.json({ success: true, data: robot });
    await new Promise<void>((llegar) => enCamino.push(llegar));
    return respuesta;
  });
  const pedidas = (cuantas: number) => vi.waitFor(() => expect(enCamino).toHaveLength(cuantas));
  const llega = async (cual = 0) => {
    enCamino.splice(cual, 1)[0]?.();
    await new Promise((listo) => setTimeout(listo));
  };
  const intervalo = porId('robot-intervalo', HTMLSelectElement);

  const ajustes = prepararAjustes(vi.fn());
  void ajustes.cargar();
  await pedidas(1);
  await llega();
  void ajustes.cargar();
  await pedidas(1);
  campoPorId('encender-robot').click();
  await pedidas(2);
  await llega(1);
  await llega();
  expect(campoPorId('encender-robot').checked).toBe(false);
  await pedidas(1);
  await llega();

  intervalo.value = '120';
  botonPorId('guardar-robot').click();
  await pedidas(1);
  await llega();
  await pedidas(1);
  expect(robot).toMatchObject({ EstadoRobot: false, IntervaloMinutos: 120 });
  intervalo.value = '180';
  await llega();
  await pedidas(1);
  await llega();
  expect(intervalo.value).toBe('180');
});
