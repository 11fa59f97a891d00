import { beforeEach, expect, test } from 'vitest';
import { estaAbierto } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { type Activacion, cambiar } from '../estado';

beforeEach(() => {
  abrirClaseDePrueba([alumno(1)]);
  cambiar().claseActiva = false;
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
])('%s: one state, one thing to do', async (_, activacion, titulo, boton) => {
  cambiar().estadoActivacion = activacion;
  await null;
  expect([texto('badge-activacion-titulo'), botones()]).toEqual([titulo, [boton]]);
});

test('an open class can be closed, and one being corrected can be concluded', async () => {
  cambiar().claseActiva = true;
  cambiar().estadoActivacion = { hora_activacion: '10:21:40' };
  await null;
  expect([texto('badge-activacion-tag'), botones()]).toEqual(['En curso · 10:21', ['Cerrar clase']]);
  cambiar().modoEdicion = true;
  await null;
  expect(botones()).toEqual(['Concluir edición']);
});

test('the class before offers its marks, as text, only if it has some', async () => {
  const previa = {
    id: 6,
    materia: '<b>Física</b>',
    inicio: '09:30',
    fin: '10:20',
    registradas: 3,
    desglose: { presentes: 3, ausentes: 0, retardos: 0, justificados: 0 },
  };
  cambiar().clasePreviaConsecutiva = previa;
  await null;
  expect(texto('texto-clase-consecutiva')).toContain('<b>Física</b> (09:30 - 10:20)');
  expect(texto('desglose-clase-consecutiva')).toBe('3 Presentes0 AusentesTotal: 3 registros');
  cambiar().clasePreviaConsecutiva = { ...previa, registradas: 0 };
  await null;
  expect(document.getElementById('banner-clase-consecutiva')?.classList.contains('hidden')).toBe(true);
});

test('students who are at school, but not in the room, are told of until there are none', async () => {
  for (const evasiones of [2, 0]) {
    cambiar().evasiones = evasiones;
    await null;
    expect([texto('radar-evasion-count'), estaAbierto('banner-radar-evasion')]).toEqual([
      `${evasiones}`,
      evasiones > 0,
    ]);
  }
});
