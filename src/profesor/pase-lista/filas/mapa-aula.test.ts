import { expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import type { PresenciaPlantel } from '../../comun/datos/pase-lista';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { conectarControles } from '../controles';
import { type PorAlumno, state } from '../estado';
import { traerHerramientas } from '../herramientas/traer';
import { renderizarAlumnos } from './lista';

vi.stubGlobal('VERSION_ICONOS', '1');

test.each<[string, PorAlumno<PresenciaPlantel>, number]>([
  ['says nothing of anybody', {}, 0],
  ['has seen one student', { 1: { presencia_plantel: 'EN_PLANTEL' } }, 2],
])('where the gate %s, list and seat map say the same', async (_, presenciaPlantel, dicen) => {
  abrirClaseDePrueba([alumno(1), alumno(2)]);
  conectarControles();
  await traerHerramientas();
  state.presenciaPlantel = presenciaPlantel;
  porId('btn-vista-mapa').click();
  renderizarAlumnos();
  expect(porId('lista-alumnos').querySelectorAll('.plantel-badge')).toHaveLength(dicen);
  expect(porId('mapa-aula-grid').querySelectorAll('[aria-label*="plantel"]')).toHaveLength(dicen);
});
