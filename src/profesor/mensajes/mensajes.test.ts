import { beforeEach, expect, test, vi } from 'vitest';
import { leerMensajeDe } from '../../runtime/datos/mensajes';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import { abrirConversacion, enviarMensajeChat, insertarPlantilla, prepararConversacion } from './conversacion';
import { bandeja, contactoDe, haLlegado } from './estado';
import { cargarHilos } from './hilos';
import pagina from './mensajes.page';

const ANA = { idTutor: '7', idAlumnado: '12' };
const LUIS = { idTutor: '8', idAlumnado: '' };

const HILOS = [
  { Id_Tutor: 7, Id_Alumnado: 12, Tutor_Nombre: 'ROSA', Alumno_Nombre: 'ANA', NomGrado: 'Tercero', Grupo: 'A' },
  { Id_Tutor: 8, Id_Alumnado: 15, Tutor_Nombre: 'HUGO', Alumno_Nombre: 'LUIS' },
];

/** What the server says to a message once it is let. */
let contestar = (_: object) => {};
const enviados: object[] = [];

const caja = () => document.getElementById('chat-input-texto') as HTMLTextAreaElement;
const escribir = (texto: string) => {
  caja().value = texto;
  caja().dispatchEvent(new Event('input'));
};

beforeEach(async () => {
  abrirPagina('https://tesmor.example/profesor/mensajes.html');
  vi.spyOn(console, 'log').mockReturnValue();
  document.body.innerHTML = pagina.body.markup;
  enviados.length = 0;
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    if (!body) return Response.json({ success: true, data: direccion.includes('hilos') ? HILOS : [] });
    enviados.push(JSON.parse(String(body)));
    return Response.json(
      await new Promise<object>((listo) => {
        contestar = listo;
      }),
    );
  });
  prepararConversacion();
  await cargarHilos(abrirConversacion);
});

test('a text belongs to its conversation, however long its sending takes', async () => {
  await abrirConversacion(ANA);
  escribir('Para Rosa');
  const envio = enviarMensajeChat();
  void enviarMensajeChat();
  await abrirConversacion(LUIS);
  expect(caja().value).toBe('');
  escribir('Para Hugo');
  contestar({ success: true });
  await envio;
  expect(caja().value).toBe('Para Hugo');
  expect(enviados).toEqual([{ id_tutor: 7, id_alumnado: '12', mensaje: 'Para Rosa', tipo_mensaje: 'DIRECTO' }]);

  const negado = enviarMensajeChat();
  contestar({ success: false, message: 'El tutor ya no está activo.' });
  await negado;
  expect(notificaciones()).toContain('El tutor ya no está activo.');
  expect(caja().value).toBe('Para Hugo');
  await abrirConversacion(ANA);
  expect(caja().value).toBe('');
});

test('the same words once more are not taken for those that arrived before', async () => {
  const recibidos: object[] = [];
  let hayRed = true;
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    if (body && !hayRed) throw new TypeError('Failed to fetch');
    if (body) recibidos.push({ Remitente: 'Profesor', Mensaje: JSON.parse(String(body)).mensaje });
    return Response.json({ success: true, data: direccion.includes('hilos') ? HILOS : [...recibidos] });
  });
  await abrirConversacion(ANA);
  escribir('Sí');
  await enviarMensajeChat();
  expect(caja().value).toBe('');
  hayRed = false;
  escribir('Sí');
  await enviarMensajeChat();
  expect(caja().value).toBe('Sí');
  expect(recibidos).toHaveLength(1);
});

test.each([
  ['desempeno', /participación en clase de ANA\.$/],
  ['  Nos vemos el lunes ', /^Nos vemos el lunes$/],
  ['constructor', /^constructor$/],
])('"%s" puts its text into the box', async (nombre, texto) => {
  await abrirConversacion(ANA);
  escribir('a medias');
  insertarPlantilla('');
  expect(caja().value).toBe('a medias');
  insertarPlantilla(nombre);
  expect(caja().value).toMatch(texto);
});

test('a summons goes once its day and hour are written', async () => {
  await abrirConversacion(ANA);
  insertarPlantilla('CITATORIO');
  for (const dato of ['jueves 15', '11:00']) {
    await enviarMensajeChat();
    caja().form?.requestSubmit();
    expect(enviados).toEqual([]);
    caja().setRangeText(dato);
    caja().dispatchEvent(new Event('input'));
  }
  caja().form?.requestSubmit();
  expect(enviados).toMatchObject([{ mensaje: expect.stringContaining('el día jueves 15 a las 11:00 para') }]);
});

test('a conversation about no student in particular is named after a child of the guardian', () => {
  expect([ANA, LUIS, { idTutor: '8', idAlumnado: '99' }].map((una) => contactoDe(una).alumno)).toEqual([
    'ANA',
    'LUIS',
    'Alumno',
  ]);
  expect(bandeja.hilos).toHaveLength(2);
});

const MINUTO = 60_000;

test.each([
  ['that left an hour ago', '2026-10-13 10:20', 60, 0, true],
  ['whose request has just left', '2026-10-13 10:20', 0, 0, true],
  ['of which the conversation has the same words from the day before', '2026-10-12T10:20:30', 60, 0, false],
  ['of which the conversation had the same words from half a minute before', '2026-10-13T10:20:15', 60, 1, false],
  ['that may be on its way yet', '2026-10-12T10:20:30', 0, 0, undefined],
])(
  'what an earlier page was sending is looked for in the conversation: a message %s',
  (_, Fecha_Envio, minutos, repetido, llego) => {
    const cuando = new Date(2026, 9, 13, 10, 20, 45).getTime();
    vi.useFakeTimers({ now: cuando + minutos * MINUTO });
    const escritos = [leerMensajeDe('Profesor')({ Remitente: 'Profesor', Mensaje: 'Gracias', Fecha_Envio })];
    expect(haLlegado({ texto: 'Gracias', clave: '', cuando, repetido }, escritos)).toBe(llego);
    vi.useRealTimers();
  },
);
