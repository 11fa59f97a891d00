import { beforeEach, expect, test, vi } from 'vitest';
import { campoPorId, estaAbierto, porId } from '../../runtime/elementos';
import { prepararBuscadorDePersonas } from './buscador-alumno';

interface Persona {
  nombre: string;
  numero: string;
}

const persona = (numero: string, nombre = `García ${numero}`): Persona => ({ numero, nombre });
const EXACTA = persona('260001');
const OTRA = persona('2600011');

/** Prepares the search, with these people at the school. Gives who was chosen, and what sends the form. */
function preparar(personas: Persona[]) {
  const elegidas: string[] = [];
  prepararBuscadorDePersonas<Persona>({
    caja: 'caja',
    hallados: 'hallados',
    siNoHayNadie: 'Nadie',
    clave: ({ numero }) => numero,
    detalle: ({ numero }) => numero,
    buscar: (texto) =>
      new Promise((listo) => {
        const hallados = personas.filter(({ nombre, numero }) => `${nombre} ${numero}`.includes(texto));
        setTimeout(listo, 500, hallados);
      }),
    alElegir: ({ numero }) => elegidas.push(numero),
    seguir: () => campoPorId('sigue').focus(),
  });
  return elegidas;
}

function escribir(texto: string) {
  campoPorId('caja').focus();
  campoPorId('caja').value = texto;
  campoPorId('caja').dispatchEvent(new Event('input'));
}

const pulsar = (key: string) =>
  campoPorId('caja').dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = `<form id="datos"><input id="caja"><div id="hallados" class="hidden"></div>
    <input id="sigue"><input id="otro"><button>Guardar</button></form>`;
});

test.each([
  ['Enter', 'García 260001', [EXACTA], '260001', 'sigue'],
  ['Enter', 'García', [EXACTA], '260001', 'sigue'],
  ['Enter', '260001', [OTRA, EXACTA], '260001', 'sigue'],
  ['Enter', 'García', [OTRA, EXACTA], undefined, 'caja'],
  ['Tab', '260001', [OTRA, EXACTA], '260001', 'otro'],
  ['Tab', 'García', [EXACTA], undefined, 'otro'],
  ['Enter, Tab', 'García', [EXACTA], '260001', 'otro'],
])('%s after "%s": who is chosen, and where the person goes on', async (teclas, texto, personas, elegida, foco) => {
  const elegidas = preparar(personas);
  escribir(texto);
  if (teclas.includes('Enter')) pulsar('Enter');
  if (teclas.includes('Tab')) campoPorId('otro').focus();
  await vi.runAllTimersAsync();
  expect([elegidas, document.activeElement?.id]).toEqual([elegida ? [elegida] : [], foco]);
  expect(estaAbierto('hallados')).toBe(!elegida && foco === 'caja');
  campoPorId('caja').focus();
  await vi.runAllTimersAsync();
  expect(estaAbierto('hallados')).toBe(!elegida);
});

test('a form that is sent waits until it is known whose number was typed', async () => {
  const elegidas = preparar([OTRA, EXACTA]);
  const enviadas: string[][] = [];
  porId('datos').addEventListener('submit', (evento) => {
    evento.preventDefault();
    enviadas.push([...elegidas]);
  });
  escribir('260001');
  campoPorId('otro').focus();
  porId('datos', HTMLFormElement).requestSubmit();
  porId('datos', HTMLFormElement).requestSubmit();
  await vi.advanceTimersByTimeAsync(400);
  expect([enviadas, porId('datos').textContent]).toEqual([[], expect.stringContaining('Buscando...')]);
  await vi.runAllTimersAsync();
  expect(enviadas).toEqual([['260001']]);
});

test('Escape closes what was found, which stays closed, and nothing else', async () => {
  preparar([OTRA, EXACTA]);
  escribir('García');
  await vi.runAllTimersAsync();
  campoPorId('caja').click(); // looks again
  expect([pulsar('Escape'), estaAbierto('hallados')]).toEqual([false, false]);
  await vi.runAllTimersAsync();
  expect(estaAbierto('hallados')).toBe(false);
  expect(pulsar('Escape')).toBe(true);
});

test.each([
  [10, 10, undefined],
  [11, 10, 'Hay más de 10 coincidencias: escribe más.'],
])('of %i who are called García %i are shown, and whether there are others', async (cuantos, caben, dice) => {
  preparar(Array.from({ length: cuantos }, (_, lugar) => persona(`${lugar}`)));
  escribir('García');
  await vi.runAllTimersAsync();
  expect(porId('hallados').querySelectorAll('li')).toHaveLength(caben);
  expect(porId('hallados').querySelector('[role="status"]')?.textContent).toBe(dice);
});

test('a press that was planned before the answer to one more letter came chooses nobody else', async () => {
  preparar([EXACTA, OTRA, persona('99', 'García Luna')]);
  const hallados = () => porId('hallados').querySelector('ul');
  escribir('García');
  await vi.advanceTimersByTimeAsync(1000);
  expect(hallados()?.style.pointerEvents).toBe('');
  escribir('García L');
  await vi.advanceTimersByTimeAsync(1000);
  expect([hallados()?.textContent, hallados()?.style.pointerEvents]).toEqual([expect.stringContaining('Luna'), 'none']);
  campoPorId('otro').focus();
  escribir('García');
  await vi.advanceTimersByTimeAsync(1000);
  expect(hallados()?.style.pointerEvents).toBe(''); // it was closed: nobody aimed at anything
});
