import { expect, test, vi } from 'vitest';
import { simularTelefono } from '../../../../runtime/plataforma/simuladores/telefono';
import { cargarPresenciaPlantel } from '../../clase/lista';
import { abrirClaseDePrueba, alumno, escuelaCon } from '../../clase-de-prueba';
import { estadoDe, state } from '../../estado';
import { marcarAlumno } from '../../marcas/marcar';
import { momentos } from '../../momentos';
import { encenderRadar, escucharRadar } from './radar';

test('whom the teacher marks absent although his phone is in the room stays so when the list comes again', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1201)]);
  simularTelefono();
  escucharRadar();
  await encenderRadar();
  const oir = () => window.TesmorBLE?.simulateDetection(1201);
  const marcas = () => state.alumnos.map(estadoDe);
  oir();
  await vi.waitFor(() => expect(marcas()).toEqual(['PRESENTE']));
  marcarAlumno(1201, 'AUSENTE');
  momentos.llegaLaLista.ocurre();
  oir();
  await window.TesmorBLE?.stopRadar();
  expect(marcas()).toEqual(['AUSENTE']);
});

test.each([
  [null, 'PRESENTE'],
  ['AUSENTE', 'AUSENTE'],
] as const)(
  'who is heard before the gate has seen him, and marked %s, is %s once it has and he is heard again',
  async (marca, queda) => {
    const alumnos = [alumno(1201), alumno(1202)];
    const entro = { presencia_plantel: 'EN_PLANTEL' };
    vi.stubGlobal('fetch', escuelaCon(alumnos, { 1202: entro }));
    abrirClaseDePrueba(alumnos);
    await cargarPresenciaPlantel();
    simularTelefono();
    escucharRadar();
    await encenderRadar();
    const oir = () => window.TesmorBLE?.simulateDetection(1201);
    oir();
    await vi.waitFor(() => expect(state.reconocidos[1201]).toEqual({ BLE_PROXIMITY: false }));
    if (marca) marcarAlumno(1201, marca);
    vi.stubGlobal('fetch', escuelaCon(alumnos, { 1201: entro, 1202: entro }));
    await cargarPresenciaPlantel();
    oir();
    await window.TesmorBLE?.stopRadar();
    expect(state.asistenciaModificada).toEqual({ 1201: queda });
  },
);

test.each([
  ['puts it away in the room', -60, []],
  ['leaves with it', -95, ['1201']],
] as const)('a student whose phone has sent for long, and who %s', async (_, rssi, fuera) => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00') });
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1201)]);
  const telefono = simularTelefono();
  escucharRadar();
  await encenderRadar();
  const oir = async (intensidad: number, segundos: number) => {
    for (let pasados = 0; pasados < segundos; pasados += 2) {
      telefono.emitir('BluetoothLe.onScanResult', { rssi: intensidad, localName: 'TQ_1201', manufacturerData: {} });
      await vi.advanceTimersByTimeAsync(2000);
    }
  };
  await oir(-60, 180);
  await oir(rssi, 8);
  await vi.advanceTimersByTimeAsync(60_000);
  await window.TesmorBLE?.stopRadar();
  vi.useRealTimers();
  expect(Object.keys(state.temporizadoresBanio)).toEqual(fuera);
});
