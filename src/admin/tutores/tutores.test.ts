import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { pedirTutor } from '../comun/datos/tutores';
import { eliminar, prepararCuenta } from './cuenta';
import { desvincular } from './desvincular';
import { pantalla } from './marcado';
import { exportarPadron } from './padron';
import { prepararVinculo } from './vincular';

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);

const ALUMNOS = [
  { Id_Alumnado: 1, Nro_de_Control: 'A1', Nombre_Completo: 'RÍOS VEGA URIEL' },
  { Id_Alumnado: 2, Nro_de_Control: 'A2', Nombre_Completo: 'LUNA PAZ ITZEL' },
  { Id_Alumnado: 3, Nro_de_Control: 'A3', Nombre_Completo: 'LUNA SOTO EVA' },
];
const TUTORA = { Id: 7, Nombre: 'ROSA', ApPaterno: 'LUNA', Email: 'rosa@ejemplo.com', Telefono: '(55) 1234 5678' };

/** Guardian as the school has her. */
let tutora: Partial<typeof TUTORA>;
/** Students whom the school has linked to the guardian. */
let hijos: object[];
/** Changes that the page has sent. */
let cambios: [direccion: string, cuerpo: Record<string, unknown>][];

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/tutores.html');
  document.body.innerHTML = pantalla.markup;
  cambios = [];
  hijos = [];
  tutora = TUTORA;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { body }: { body?: string }) => {
    if (body) cambios.push([direccion, JSON.parse(body)]);
    if (body && direccion.endsWith('/vincular')) hijos.push(JSON.parse(body));
    const termino = new URL(direccion, location.href).searchParams.get('termino')?.toUpperCase();
    const hallados = ALUMNOS.filter(({ Nombre_Completo }) => termino && Nombre_Completo.includes(termino));
    return Response.json({ success: true, data: termino ? hallados : { ...tutora, alumnos: hijos } });
  });
});

function escribirEn(id: string, texto: string) {
  campoPorId(id).value = texto;
  campoPorId(id).dispatchEvent(new Event('input', { bubbles: true }));
}

const pulsarEnter = (id: string) =>
  campoPorId(id).dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));

async function elegir(caja: string, texto: string) {
  escribirEn(`${caja}-buscar`, texto);
  pulsarEnter(`${caja}-buscar`);
  await esperar(() => expect(porId(`${caja}-elegido`).textContent).toContain(texto));
}

const enviar = (formulario: string) => porId(formulario, HTMLFormElement).requestSubmit();

test('who types another name over the chosen student links nobody before choosing again', async () => {
  await prepararVinculo(vi.fn()).abrir(() => pedirTutor('7'));
  porId('vincular-parentesco', HTMLSelectElement).value = 'Madre';
  await elegir('vinculo', 'URIEL');
  escribirEn('vinculo-buscar', 'LUNA');
  expect(porId('vinculo-elegido').textContent).toBe('');
  pulsarEnter('vinculo-buscar');
  await esperar(() => expect(porId('vinculo-hallados').querySelectorAll('button')).toHaveLength(2));
  enviar('modal-vincular-datos');
  await esperar(() => expect(porId('modal-vincular-datos').textContent).toContain('Elige a quién'));
  expect(cambios).toEqual([]);

  await elegir('vinculo', 'ITZEL');
  enviar('modal-vincular-datos');
  await esperar(() => expect(cambios).toHaveLength(1));
  expect(cambios[0]?.[1]).toMatchObject({ id_alumnado: '2', parentesco: 'Madre' });
});

test('who links a child reads whose account it is, and who else is seen there', async () => {
  hijos = [{ id_alumnado: '1', Nombre: 'RÍOS VEGA URIEL' }];
  await prepararVinculo(vi.fn()).abrir(() => pedirTutor('7'));
  expect(porId('vincular-tutor').textContent).toBe('ROSA LUNA, (55) 1234 5678. Ya puede ver a RÍOS VEGA URIEL.');
});

test('a child who is chosen when the guardian is saved goes along, and one who is only typed holds the save back', async () => {
  await prepararCuenta(vi.fn()).nueva();
  const datos = { nombre: 'Rosa', 'apellido-paterno': 'Luna', email: 'rosa@ejemplo.com', telefono: '55 1234 5678' };
  for (const [cual, valor] of Object.entries(datos)) escribirEn(`tutor-${cual}`, valor);
  escribirEn('tutor-password', ' Luna 2026 ');
  botonPorId('btn-toggle-password').click();
  botonPorId('btn-abrir-seccion-vincular').click();
  escribirEn('nuevo-hijo-buscar', 'LUNA');
  enviar('modal-tutor-datos');
  await esperar(() => expect(porId('modal-tutor-datos').textContent).toContain('Elige a quién'));
  expect(cambios).toEqual([]);

  await elegir('nuevo-hijo', 'ITZEL');
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios).toHaveLength(1));
  expect(cambios[0]).toMatchObject([
    expect.stringMatching(/\/api\/tutores$/),
    { telefono: '5512345678', password: ' Luna 2026 ', alumnos: [{ id_alumnado: '2' }] },
  ]);
});

test('an account is saved with its telephone as it was, and with whom a colleague and this person linked, once', async () => {
  await prepararCuenta(vi.fn()).editar('7');
  hijos = [{ id_alumnado: '1' }];
  botonPorId('btn-abrir-seccion-vincular').click();
  await elegir('nuevo-hijo', 'EVA');
  botonPorId('btn-confirmar-agregar-alumno').click();
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios).toHaveLength(2));
  expect(cambios).toMatchObject([
    [expect.stringMatching(/\/7\/vincular$/), { id_alumnado: '3' }],
    [
      expect.stringMatching(/\/7$/),
      { telefono: '(55) 1234 5678', alumnos: [{ id_alumnado: '1' }, { id_alumnado: '3' }] },
    ],
  ]);
});

test('a telephone is corrected though the record never had a surname, which a new account needs; neither needs an e-mail', async () => {
  tutora = { Id: 7, Nombre: 'ROSA', Telefono: '5512345678' };
  const cuenta = prepararCuenta(vi.fn());
  await cuenta.editar('7');
  escribirEn('tutor-telefono', '');
  enviar('modal-tutor-datos');
  await esperar(() => expect(porId('tutor-telefono-error').textContent).toBe('Falta este dato.'));
  escribirEn('tutor-telefono', '5533334444');
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios).toMatchObject([[expect.anything(), { telefono: '5533334444', email: '' }]]));

  await cuenta.nueva();
  escribirEn('tutor-nombre', 'Eva');
  escribirEn('tutor-telefono', '5533335555');
  enviar('modal-tutor-datos');
  await esperar(() => expect(porId('tutor-apellido-paterno-error').textContent).toBe('Falta este dato.'));
  expect(cambios).toHaveLength(1);
  escribirEn('tutor-apellido-paterno', 'Sosa');
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios[1]).toMatchObject([expect.anything(), { nombre: 'EVA', email: '' }]));
});

test('a guardian without a telephone is saved with zeros; half a number is refused', async () => {
  await prepararCuenta(vi.fn()).nueva();
  escribirEn('tutor-nombre', 'Rosa');
  escribirEn('tutor-apellido-paterno', 'Luna');
  escribirEn('tutor-telefono', '0445512345');
  enviar('modal-tutor-datos');
  await esperar(() => expect(porId('tutor-telefono-error').textContent).toContain('10 digitos'));
  escribirEn('tutor-telefono', '0000000000');
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios).toMatchObject([[expect.anything(), { telefono: '0000000000' }]]));
});

test('a guardian whose telephone reads "no tiene" is corrected without inventing one', async () => {
  tutora = { ...TUTORA, Telefono: 'no tiene' };
  await prepararCuenta(vi.fn()).editar('7');
  enviar('modal-tutor-datos');
  await esperar(() => expect(cambios).toMatchObject([[expect.anything(), { telefono: '' }]]));
});

test("the roster names each child's class as people do", async () => {
  hijos = [{ ...ALUMNOS[0], Grado: 'Quinto Semestre', Grupo: 'A', Turno: 'Matutino', Parentesco: 'Madre' }];
  const hoja = vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:hoja');
  await exportarPadron([await pedirTutor('7')]);
  const [archivo] = hoja.mock.calls[0] ?? [];
  expect(await (archivo as Blob).text()).toContain('RÍOS VEGA URIEL (A1 - Quinto Semestre A Matutino - Madre)');
});

test('the questions before somebody is deleted or unlinked say who it is, and who is concerned', async () => {
  hijos = ALUMNOS.slice(0, 2).map(({ Id_Alumnado, Nombre_Completo }) => ({ IdAlumnado: Id_Alumnado, Nombre_Completo }));
  const tutora = await pedirTutor('7');
  const pregunta = () => document.querySelector('.swal2-popup')?.textContent;
  void eliminar('7', vi.fn());
  await esperar(() => expect(pregunta()).toMatch(/ROSA LUNA.* 2 alumnos: RÍOS VEGA URIEL y LUNA PAZ ITZEL/));
  const [uriel] = tutora.hijos;
  if (uriel) void desvincular(tutora, uriel);
  await esperar(() => expect(pregunta()).toMatch(/RÍOS VEGA URIEL con ROSA LUNA/));
});
