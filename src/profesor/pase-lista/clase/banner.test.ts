import { beforeEach, expect, test } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { type Activacion, state } from '../estado';
import { actualizarBannerActivacion, actualizarBannerClaseConsecutiva } from './banner';

beforeEach(() => {
  abrirClaseDePrueba([alumno(1)]);
  state.claseActiva = false;
});

const texto = (id: string) => document.getElementById(id)?.textContent?.trim();
const botones = () =>
  [...document.querySelectorAll<HTMLButtonElement>('#banner-activacion-clase button:not(.hidden)')].map(
    ({ textContent, disabled }) => `${textContent?.trim()}${disabled ? ' (no)' : ''}`,
  );

test.each<[string, Activacion | null, string, string]>([
  ['no record', null, 'Activación de clase requerida', 'Activar clase'],
  ['another day', { motivo_bloqueo: 'FECHA_DISTINTA' }, 'Activación de clase requerida', 'Activar clase'],
  ['its time', { puede_activar: true, es_en_curso: true }, 'Clase en curso pendiente de activación', 'Activar clase'],
  [
    'past its time',
    { puede_activar: true, es_extemporaneo: true },
    'Activación extemporánea disponible',
    'Activar clase',
  ],
  [
    'too early',
    { motivo_bloqueo: 'ANTICIPADO', ventana_inicio: '10:10:00' },
    'Clase programada',
    'Disponible 10:10 (no)',
  ],
  ['too early, no hour known', { motivo_bloqueo: 'ANTICIPADO' }, 'Clase programada', 'Disponible 10 min antes (no)'],
  ['closed', { clase_cerrada: true }, 'Clase concluida', 'Editar clase'],
  ['closed by itself', { motivo_bloqueo: 'CERRADA_AUTO' }, 'Clase concluida (Cierre automático)', 'Editar clase'],
])('%s: one state, one thing to do', (_, activacion, titulo, boton) => {
  state.estadoActivacion = activacion;
  actualizarBannerActivacion();
  expect([texto('badge-activacion-titulo'), botones()]).toEqual([titulo, [boton]]);
});

test('an open class can be closed, and one being corrected can be concluded', () => {
  state.claseActiva = true;
  state.estadoActivacion = { hora_activacion: '10:21:40' };
  actualizarBannerActivacion();
  expect([texto('badge-activacion-tag'), botones()]).toEqual(['En curso · 10:21', ['Cerrar clase']]);
  state.modoEdicion = true;
  actualizarBannerActivacion();
  expect(botones()).toEqual(['Concluir edición']);
});

test('the class before offers its marks, as text, only if it has some', () => {
  const previa = {
    id: 6,
    materia: '<b>Física</b>',
    inicio: '09:30',
    fin: '10:20',
    registradas: 3,
    desglose: { presentes: 3, ausentes: 0, retardos: 0, justificados: 0 },
  };
  actualizarBannerClaseConsecutiva(previa);
  expect(texto('texto-clase-consecutiva')).toContain('<b>Física</b> (09:30 - 10:20)');
  expect(texto('desglose-clase-consecutiva')).toBe('3 Presentes0 AusentesTotal: 3 registros');
  actualizarBannerClaseConsecutiva({ ...previa, registradas: 0 });
  expect(document.getElementById('banner-clase-consecutiva')?.classList.contains('hidden')).toBe(true);
});
