import { IDBFactory } from 'fake-indexeddb';
import { expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { estadoDe, state } from '../estado';
import { seguirMarcasAjenas } from './ajenas';

test("a check-in shows at once; an older mark of the teacher's own doesn't replace the one that waits", async () => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  const eventos = new EventTarget();
  vi.stubGlobal('EventSource', function abrir() {
    return Object.assign(eventos, { close() {} });
  });
  const { fecha } = abrirClaseDePrueba([alumno(1, { estado_actual: 'RETARDO' }), alumno(2)]);
  const asistencias = [{ id_alumnado: '1', estado: 'RETARDO' }];
  await ponerMotor().DB.encolarAsistencia({ id_horario_clase: 7, fecha, asistencias });
  seguirMarcasAjenas();
  for (const idAlumnado of ['1', '2']) {
    const data = JSON.stringify({ idAlumnado, estadoFinal: 'PRESENTE' });
    eventos.dispatchEvent(new MessageEvent('asistencia_actualizada', { data }));
  }
  await vi.waitFor(() => expect(state.alumnos.map(estadoDe)).toEqual(['RETARDO', 'PRESENTE']));
});
