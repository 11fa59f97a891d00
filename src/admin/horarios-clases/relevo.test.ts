import { expect, test, vi } from 'vitest';
import { revisar } from './relevo';

const clase = (Id_Horario_Clase: number) => ({
  Id_Horario_Clase,
  Nombre_Materia: 'Biología',
  Dia_Semana: 'Lunes',
  Hora_Inicio: '07:00',
  Hora_Fin: '07:50',
});
const grupo = (Grupo: string, Nuevas: number, [...reemplazadas]: number[], [...restantes]: number[] = []) => ({
  NomGrado: 'Primero',
  Grupo,
  Nuevas,
  Reemplazadas: reemplazadas.map(clase),
  Restantes: restantes.map(clase),
});
const ESTE = { Nombre_Ciclo: '2026-2027', Grupos: [grupo('A', 1, [1]), grupo('B', 0, [2], [3])] };
const PROXIMO = { Nombre_Ciclo: '2027-2028', Grupos: [grupo('A', 1, [])] };
const SEMESTRE = { ...PROXIMO, Nombre_Ciclo: '2027-A' };
const ASESORIA = { ...ESTE, Grupos: [grupo('A', 2, [1], [4, 5, 6, 7])] };

const AUTORIZAR = 'Sí, autorizar e implementar';

const botonDe = (texto: string) =>
  [...document.querySelectorAll<HTMLButtonElement>('.swal2-popup:not(.swal2-hide) button')].find(
    ({ textContent }) => textContent?.trim() === texto,
  );

test.each([
  ['this year', [ESTE, PROXIMO], ['2026-2027', AUTORIZAR], ['2026-2027', '1', '2']],
  ['next year', [ESTE, SEMESTRE, PROXIMO], ['2027-2028', AUTORIZAR], ['2027-2028']],
  ['neither', [ESTE, PROXIMO], ['Revisar más'], undefined],
  ['the only year, looked at again', [ESTE], ['Revisar más'], undefined],
  ['some hours', [ASESORIA], [AUTORIZAR], ['2026-2027', '1']],
  ['a whole week', [ASESORIA], ['Reemplazar toda la semana (quita 4)'], ['2026-2027', '1', '4', '5', '6', '7']],
  ['a server that can’t tell', undefined, [AUTORIZAR], ['']],
])('a file is authorised for %s', async (_, data, botones, destino) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: Boolean(data), data }, { status: data ? 200 : 404 }));
  const elegido = (await revisar([]))();
  for (const texto of botones) (await vi.waitUntil(() => botonDe(texto))).click();
  const { periodoEscolar, ceden = [] } = (await elegido) ?? {};
  expect(periodoEscolar === undefined ? undefined : [periodoEscolar, ...ceden]).toEqual(destino);
});

test.each([
  [
    'what others lose, and where the next year is created',
    [ESTE],
    /Primero A 1 1 Primero B Pierde: Biología, lunes de 07:00 a 07:50 2 1 .*¿Es para otro ciclo\?/,
  ],
  ['what stays', [ASESORIA], /Primero A Se quedan: 4 clases de Biología 5 6/],
])(
  'before a file is authorised the office reads how many classes each group has then, and %s',
  async (_, data, dicho) => {
    vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
    const elegido = (await revisar([]))();
    const revisarMas = await vi.waitUntil(() => botonDe('Revisar más'));
    expect(document.querySelector('.swal2-popup')?.textContent?.replace(/\s+/g, ' ')).toMatch(dicho);
    revisarMas.click();
    expect(await elegido).toBeUndefined();
  },
);
