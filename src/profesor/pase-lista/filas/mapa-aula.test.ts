import { expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import type { PresenciaPlantel } from '../../comun/datos/pase-lista';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { conectarControles } from '../controles';
import { cambiar, type PorAlumno } from '../estado';
import { traerHerramientas } from '../herramientas/traer';
import { acomodarAlumnos } from './lista';

test.each<[string, PorAlumno<PresenciaPlantel>, number]>([
  ['says nothing of anybody', {}, 0],
  ['has seen one student of three', { 1: { presencia_plantel: 'EN_PLANTEL' } }, 1],
  ['has seen two', { 1: { presencia_plantel: 'EN_PLANTEL' }, 2: { presencia_plantel: 'EN_PLANTEL' } }, 3],
])('where the gate %s, list and seat map say the same', async (_, presenciaPlantel, dicen) => {
  abrirClaseDePrueba([alumno(1), alumno(2), alumno(3)]);
  conectarControles();
  await traerHerramientas();
  cambiar().presenciaPlantel = presenciaPlantel;
  porId('btn-vista-mapa').click();
  acomodarAlumnos();
  await vi.waitFor(() => expect(porId('lista-alumnos').querySelectorAll('.alumno-row')).toHaveLength(3));
  expect(porId('lista-alumnos').querySelectorAll('.plantel-badge')).toHaveLength(dicen);
  expect(porId('mapa-aula-grid').querySelectorAll('[aria-label*="plantel"]')).toHaveLength(dicen);
});
