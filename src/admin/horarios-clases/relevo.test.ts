import { expect, test, vi } from 'vitest';
import { revisar } from './relevo';

const clase = (Id_Horario_Clase: number, Grupo: string) => ({
  Id_Horario_Clase,
  NomGrado: 'Primero',
  Grupo,
  Materia: 'Biología',
  Dia_Semana: 'Lunes',
  Hora_Inicio: '07:00',
  Hora_Fin: '07:50',
});
const ESTE = { Nombre_Ciclo: '2026-2027', Propias: [clase(1, 'A')], Ajenas: [clase(2, 'B')], Se_Puede_Agregar: false };
const PROXIMO = { Nombre_Ciclo: '2027-2028', Propias: [], Ajenas: [], Se_Puede_Agregar: true };
const TARDE = { ...ESTE, Ajenas: [], Se_Puede_Agregar: true };

const AUTORIZAR = 'Sí, autorizar e implementar';

const botonDe = (texto: string) =>
  [...document.querySelectorAll<HTMLButtonElement>('.swal2-popup:not(.swal2-hide) button')].find(
    ({ textContent }) => textContent?.trim() === texto,
  );

test.each([
  ['this year', [ESTE, PROXIMO], ['2026-2027', AUTORIZAR], { periodoEscolar: '2026-2027', ceden: ['1', '2'] }],
  ['next year', [ESTE, PROXIMO], ['2027-2028', AUTORIZAR], { periodoEscolar: '2027-2028', ceden: [] }],
  ['neither', [ESTE, PROXIMO], ['Revisar más'], undefined],
  ['the only year, looked at again', [ESTE], ['Revisar más'], undefined],
  ['further hours', [TARDE], [AUTORIZAR], { periodoEscolar: '2026-2027', ceden: [] }],
  ['a new week on other hours', [TARDE], ['Reemplazar su horario'], { periodoEscolar: '2026-2027', ceden: ['1'] }],
  ['a server that can’t tell', undefined, [AUTORIZAR], { periodoEscolar: '', ceden: [] }],
])('a file is authorised for %s', async (_, data, botones, destino) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: Boolean(data), data }, { status: data ? 200 : 404 }));
  const elegido = (await revisar([]))();
  for (const texto of botones) {
    const boton = await vi.waitUntil(() => botonDe(texto));
    if (texto === AUTORIZAR && destino?.ceden.length === 2)
      expect(document.querySelector('.swal2-popup')?.textContent).toMatch(
        /2026-2027.*vale desde ahora.*Otros grupos pierden.*lunes de 07:00/s,
      );
    boton.click();
  }
  expect(await elegido).toEqual(destino);
});

test.each([
  ['says where the next year is created, while there is none', [ESTE], true],
  ['leaves that out where the next year could be chosen', [ESTE, PROXIMO], false],
])('who replaces this year’s week %s', async (_, data, loDice) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  const elegido = (await revisar([]))();
  const pulsar = async (texto: string) => (await vi.waitUntil(() => botonDe(texto))).click();
  if (!loDice) await pulsar('2026-2027');
  await vi.waitUntil(() => botonDe(AUTORIZAR));
  expect(document.querySelector('.swal2-popup')?.textContent?.includes('créalo antes en Ciclos escolares')).toBe(
    loDice,
  );
  await pulsar('Revisar más');
  expect(await elegido).toBeUndefined();
});
