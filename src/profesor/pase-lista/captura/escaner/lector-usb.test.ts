import { expect, test, vi } from 'vitest';
import { cargarAlumnos } from '../../clase/lista';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { conectarControles } from '../../controles';
import { cambiar, state } from '../../estado';
import { traerHerramientas } from '../../herramientas/traer';
import { momentos } from '../../momentos';
import '../../../../runtime/inicio/lectura-temprana.entry';

const leer = (codigo: string) => {
  for (const key of [...codigo, 'Enter'])
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
};

test('credentials that are read before the page listens, before the list is there and before the class is active, count then', async () => {
  const alumnos = [1, 2, 3].map((id) => alumno(id, { matricula: `A-10${id}` }));
  const data = { alumnos, estado_activacion: { clase_activa: true } };
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  abrirClaseDePrueba([]);
  await traerHerramientas();
  leer('A-101');
  conectarControles();
  leer('EYj0iJOIquXvx1rpvfaIlcjHiJOImIj9'); // {"t":"ALU_TOTP","a":"2"}, with Caps Lock
  await cargarAlumnos();
  await vi.waitFor(() => expect(state.asistenciaModificada).toEqual({ 1: 'PRESENTE', 2: 'PRESENTE' }));

  cambiar().activandoClase = true;
  leer('A-103');
  cambiar().activandoClase = false;
  momentos.seAbreLaClase.ocurre({ enSilencio: false });
  await vi.waitFor(() => expect(state.asistenciaModificada).toHaveProperty('3', 'PRESENTE'));
});
