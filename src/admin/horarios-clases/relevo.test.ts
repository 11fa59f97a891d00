import { expect, test, vi } from 'vitest';
import { botonDelDialogo } from '../../runtime/pagina-de-prueba';
import { revisar } from './relevo';

const clase = (Id_Horario_Clase: number) => ({
  Id_Horario_Clase,
  Nombre_Materia: 'Biología',
  Dia_Semana: 'Lunes',
  Hora_Inicio: `0${Id_Horario_Clase}:00`,
  Hora_Fin: `0${Id_Horario_Clase}:50`,
});
const nombreDe = (id: number) => `Biología, lunes de 0${id}:00 a 0${id}:50`;
const grupo = (Grupo: string, Nuevas: number, [...reemplazadas]: number[], [...restantes]: number[] = []) => ({
  NomGrado: 'Primero',
  Grupo,
  Nuevas,
  Reemplazadas: reemplazadas.map(clase),
  Restantes: restantes.map(clase),
});
const ciclo = (Id_Ciclo: string, Fecha_Inicio: string, ...Grupos: ReturnType<typeof grupo>[]) => ({
  ...{ Id_Ciclo, Nombre_Ciclo: '2026-2027', Fecha_Inicio, Fecha_Fin: '2028-07-14', Grupos },
});
const ESTE = ciclo('C1', '2026-08-24', grupo('A', 1, [1]), grupo('B', 0, [2], [3]));
const PROXIMO = ciclo('C2', '2027-08-23', grupo('A', 1, []));
const ASESORIA = ciclo('C1', '2026-08-24', grupo('A', 2, [1], [4, 5, 6, 7]), grupo('B', 0, [2], [3]));

const AUTORIZAR = 'Sí, autorizar e implementar';

const leido = () => document.querySelector('.swal2-popup:not(.swal2-hide)')?.textContent?.replace(/\s+/g, ' ');

test.each([
  ['this year', [ESTE, PROXIMO], ['del 24 de agosto de 2026', AUTORIZAR], ['C1', '1', '2']],
  ['next year, which has the same name', [ESTE, PROXIMO], ['del 23 de agosto de 2027', AUTORIZAR], ['C2']],
  ['neither', [ESTE, PROXIMO], ['Revisar más'], undefined],
  ['the only year, looked at again', [ESTE], ['Revisar más'], undefined],
  ['some hours', [ASESORIA], ['Solo una parte', AUTORIZAR], ['C1', '1', '2']],
  ['a whole week', [ASESORIA], ['La semana completa', AUTORIZAR], ['C1', '1', '2', '4', '5', '6', '7']],
  ['who knows what, looked at again', [ASESORIA], ['Revisar más'], undefined],
  ['a server that can’t tell', undefined, [AUTORIZAR], ['']],
])('a file is authorised for %s', async (_, data, botones, destino) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: Boolean(data), data }, { status: data ? 200 : 404 }));
  const elegido = (await revisar([]))();
  for (const texto of botones) (await vi.waitUntil(() => botonDelDialogo(texto))).click();
  const { idCiclo, ceden = [] } = (await elegido) ?? {};
  expect(idCiclo === undefined ? undefined : [idCiclo, ...ceden]).toEqual(destino);
});

const SEIS = ciclo('C1', '2026-08-24', ...[...'ABCDEF'].map((letra) => grupo(letra, 30, [1], [2, 3, 4, 5, 6])));

test.each([
  [
    'of a class that has one more',
    ciclo('C1', '2026-08-24', grupo('A', 1, [], [2])),
    [
      `En Primero A ya hay también: ${nombreDe(2)} `,
      'completaqueda 1 clase, sin la otra ',
      'partequedan 2 clases, con la otraRevisar',
    ],
    ['La semana completa', 'Primero A 1 1'],
  ],
  [
    'of a class that has many more, and takes some from another',
    ASESORIA,
    [
      `${[4, 5, 6].map(nombreDe).join('; ')} y ${nombreDe(7)}`,
      'quedan 2 clases, sin las otras 4',
      'quedan 6 clases, con las otras 4',
    ],
    ['Solo una parte', `Primero A 5 6 Primero B Pierde: ${nombreDe(2)} 2 1 `],
  ],
  [
    'of six classes',
    SEIS,
    [
      `Primero D y 2 más ya hay también: ${[2, 3, 4].map(nombreDe).join('; ')} y 2 más`,
      'quedan 180 clases, sin las otras 30',
    ],
    ['La semana completa', 'Primero F 6 30'],
  ],
])(
  'whoever hands in the week %s reads what each answer leaves',
  async (_, relevo, dicho, [respuesta = '', despues]) => {
    vi.stubGlobal('fetch', async () => Response.json({ success: true, data: [relevo] }));
    const elegido = (await revisar([]))();
    const boton = await vi.waitUntil(() => botonDelDialogo(respuesta));
    for (const texto of dicho) expect(leido()).toContain(texto);
    boton.click();
    await vi.waitUntil(() => botonDelDialogo(AUTORIZAR));
    expect(leido()).toContain(despues);
    botonDelDialogo('Revisar más')?.click();
    expect(await elegido).toBeUndefined();
  },
);
