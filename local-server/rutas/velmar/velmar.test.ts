import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { DEMOSTRACION } from '../../tienda/velmar/demostracion';
import { GALLETA_VELMAR } from './ruta';

const ALTA = {
  nombre: 'Bruno Díaz',
  email: 'bruno@velmar.example',
  password: 'abcd',
  edad: 16,
  ocupacion: 'Estudiante',
  aceptoTerminos: true,
  versionTerminos: '1.0',
};

type Metodo = 'GET' | 'POST' | 'PUT' | 'DELETE';

const servidor = await abrirPrueba();

async function abrir() {
  servidor.reloj.poner('2026-10-13T10:20:00');
  servidor.velmar.reiniciar();
  const como = (token: string) => (metodo: Metodo, camino: string, cuerpo?: object) =>
    servidor.pedir(metodo, `/api/velmar${camino}`, cuerpo, { authorization: `Bearer ${token}` });
  const registrado = await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA);
  const { token } = await servidor.pedir('POST', '/api/velmar/auth/login', {
    email: DEMOSTRACION.email,
    password: servidor.clave,
  });
  return { como, registrado, bruno: como(registrado.token), valeria: como(token) };
}

test('a new account has its token, its cookie and its own record of acceptance, which nobody else reads', async () => {
  const { registrado, bruno, como } = await abrir();
  expect(registrado.data).toMatchObject({ nombre: 'Bruno Díaz', edad: 16, aceptoTerminos: true });
  expect(registrado.data).not.toHaveProperty('password');
  expect(registrado.galletas[GALLETA_VELMAR]).toBe(registrado.token);
  const aceptacion = { correo: ALTA.email, fechaAceptacion: '2026-10-13', direccionIp: '127.0.0.1' };
  expect((await bruno('GET', '/terminos/estado')).data.ultimaAceptacion).toMatchObject(aceptacion);
  const deOtro = await servidor.pedir('GET', `/api/velmar/terminos/estado?email=${ALTA.email}`);
  expect(deOtro.data).toMatchObject({ ultimaAceptacion: null, historial: [], ipActual: '127.0.0.1' });

  expect((await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA)).estado).toBe(409);
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  const delPortal = servidor.sesiones.abrir(tienda.escuela.id, cuenta).accessToken;
  expect((await como(delPortal)('GET', '/perfil')).estado).toBe(401);
});

test('whoever guesses at a password waits after the fifth, at whichever school; its owner is in again a minute later', async () => {
  await abrir();
  const entrar = async (password: string, escuela: string) =>
    (await servidor.pedir('POST', '/api/velmar/auth/login', { ...ALTA, password }, { 'x-tenant-id': escuela })).estado;
  for (const adivinada of ['aaaa', 'bbbb', 'cccc', 'dddd', 'eeee'])
    expect(await entrar(adivinada, 'orvic318')).toBe(401);
  expect(await entrar(ALTA.password, 'tolmera')).toBe(429);
  servidor.reloj.avanzar(61_000);
  expect(await entrar(ALTA.password, 'tolmera')).toBe(200);

  for (const adivinada of ['aaaa', 'bbbb', 'cccc', 'dddd', 'eeee']) await entrar(adivinada, 'orvic318');
  await abrir();
  expect(await entrar(ALTA.password, 'tolmera'), 'after a new beginning').toBe(200);
});

test('the demo account has a month around today, and a day in the middle of it', async () => {
  const { valeria } = await abrir();
  const mes = (await valeria('GET', '/tareas?mes=10&anio=2026')).data;
  expect(new Set(mes.map(({ fechaProgramada }: { fechaProgramada: string }) => fechaProgramada)).size).toBe(31);
  const hoy = (await valeria('GET', '/tareas?fecha=2026-10-13')).data;
  const { kpis } = (await valeria('GET', '/dashboard')).data;
  expect(kpis).toMatchObject({ hoyTotal: hoy.length, hoyCompletadas: 0, minutosEnfoqueHoy: 0 });
  expect(kpis.minutosEnfoqueTotal).toBeGreaterThan(600);
});

test('a new task is open whatever the request says, and gains what its session has gained', async () => {
  const { bruno, valeria } = await abrir();
  const creada = await bruno('POST', '/tareas', { idTarea: -17, titulo: 'Leer', estado: 'COMPLETADA' });
  const { idTarea } = creada.data;
  expect(idTarea).toBeGreaterThan(0);
  expect(creada.data).toMatchObject({ titulo: 'Leer', estado: 'PENDIENTE', fechaProgramada: '2026-10-13' });
  expect((await bruno('POST', '/tareas', { fechaProgramada: '2026-02-30' })).estado).toBe(422);

  const { idSesion } = (await bruno('POST', '/sesiones', { idTarea })).data;
  const informar = (segundosTotalesInvertidos: number, completarTarea?: boolean) =>
    bruno('PUT', `/sesiones/${idSesion}`, { segundosTotalesInvertidos, completarTarea });
  await informar(600);
  await informar(600);
  await informar(900, true);
  const [tarea] = (await bruno('GET', '/tareas')).data;
  expect(tarea).toMatchObject({ minutosRealesAcumulados: 15, estado: 'COMPLETADA' });

  expect((await valeria('PUT', `/tareas/${idTarea}`, { titulo: 'Ajena' })).estado).toBe(404);
  expect((await valeria('DELETE', `/tareas/${idTarea}`)).estado).toBe(404);
});

test('a fixed task whose clock began by itself on two devices counts once, and whoever starts one on purpose adds to it', async () => {
  const { bruno } = await abrir();
  const clase = { titulo: 'Clase', tipoTarea: 'FIJA', horaInicio: '09:00', horaFin: '10:00' };
  const { idTarea } = (await bruno('POST', '/tareas', clase)).data;
  const contar = async (minutos: number, autoActivadaFija?: boolean) => {
    const { idSesion } = (await bruno('POST', '/sesiones', { idTarea, autoActivadaFija })).data;
    await bruno('PUT', `/sesiones/${idSesion}`, { segundosTotalesInvertidos: minutos * 60 });
    return (await bruno('GET', '/tareas')).data[0].minutosRealesAcumulados;
  };
  expect(await contar(20, true)).toBe(20);
  expect(await contar(40, true)).toBe(60); // after a pause
  expect(await contar(60, true)).toBe(60);
  expect(await contar(15)).toBe(75);
});

test('who deletes the account leaves nothing, and may begin anew', async () => {
  const { bruno } = await abrir();
  await bruno('POST', '/tareas', { titulo: 'Leer' });
  await bruno('DELETE', '/perfil');
  expect((await bruno('GET', '/perfil')).estado).toBe(401);
  const { token } = await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA);
  const nueva = await servidor.pedir('GET', '/api/velmar/tareas', undefined, { authorization: `Bearer ${token}` });
  expect(nueva.data).toEqual([]);
});

test('a thought becomes one task, whichever device asks, and is open again without it', async () => {
  const { bruno } = await abrir();
  const { idPendiente } = (await bruno('POST', '/buzon', { pensamiento: 'Llamar al banco' })).data;
  const { tareaCreada, pendiente } = (await bruno('POST', `/buzon/${idPendiente}/convertir`, { tipoTarea: 'FLEX' }))
    .data;
  expect(tareaCreada).toMatchObject({ titulo: 'Llamar al banco', minutosEstimados: 15 });
  expect(pendiente).toMatchObject({ estado: 'CONVERTIDO_TAREA', idTareaConvertida: tareaCreada.idTarea });

  const { idTarea } = tareaCreada;
  const onceMore = await bruno('POST', `/buzon/${idPendiente}/convertir`, { tipoTarea: 'FLEX' });
  expect(onceMore.data.tareaCreada).toMatchObject({ idTarea });
  const offline = { titulo: 'Llamar al banco', idPendienteOrigen: idPendiente };
  expect((await bruno('POST', '/tareas', offline)).data).toMatchObject({ idTarea });

  await bruno('DELETE', `/tareas/${idTarea}`);
  const { items } = (await bruno('GET', '/buzon?estado=PENDIENTES')).data;
  expect(items).toEqual([expect.objectContaining({ idPendiente, estado: 'ACTIVO', idTareaConvertida: null })]);

  const another = (await bruno('POST', '/tareas', offline)).data;
  expect((await bruno('POST', '/tareas', offline)).data).toEqual(another);
  expect((await bruno('GET', '/buzon?estado=PENDIENTES')).data.items).toEqual([]);
});

test('reminders come once, and once more for who has not said by noon how they feel', async () => {
  const { bruno } = await abrir();
  await bruno('POST', '/tareas', { titulo: 'Dentista', tipoTarea: 'FIJA', horaInicio: '10:30' });
  const nuevas = async () => {
    const { alertasNuevas } = (await bruno('GET', '/recordatorios')).data;
    return alertasNuevas.map(({ tipoRecordatorio }: { tipoRecordatorio: string }) => tipoRecordatorio);
  };
  expect(await nuevas()).toEqual(['PREVIO_FIJA']);
  expect(await nuevas()).toEqual([]);
  servidor.reloj.poner('2026-10-13T10:40:00');
  expect(await nuevas()).toEqual(['AUTO_INICIO_FIJA']);
  servidor.reloj.poner('2026-10-13T12:05:00');
  expect(await nuevas()).toEqual(['CHECKIN_ANIMO_24X7']);
  expect(await nuevas()).toEqual([]);
});

test.each([
  ['America/Tijuana', '2026-11-10', '14:05', '2026-11-11', 0],
  ['America/Cancun', '2026-11-10', '17:05', '2026-11-11', 0],
  ['America/Mexico_City', '2026-11-10', '16:05', '2026-11-11', 1],
  ['Nueva/Luna', '2026-11-10', '16:05', '2026-11-11', 1],
])('who says to be in %s is answered by the clock there', async (zona, hoy, hora, manana, enCurso) => {
  const { bruno } = await abrir();
  servidor.reloj.poner(`${hoy}T16:05:00`);
  const clase = { titulo: 'Clase', tipoTarea: 'FIJA', fechaProgramada: hoy, horaInicio: '16:00', horaFin: '17:00' };
  await bruno('POST', '/tareas', clase);
  const { horaLocalHHMM, resumenHoy } = (await bruno('GET', `/recordatorios?zonaHoraria=${zona}`)).data;
  expect([horaLocalHHMM, resumenHoy.tareasFijasEnHoraActual.length]).toEqual([hora, enCurso]);
  const dictado = { textoDictado: 'Comprar cartulina mañana' };
  const { tareaSugerida } = (await bruno('POST', `/ia/analizar-tarea?zonaHoraria=${zona}`, dictado)).data;
  expect(tareaSugerida.fechaProgramada).toBe(manana);
});

test('the coach makes one routine, also when the device has made it already', async () => {
  const { bruno } = await abrir();
  const { rutinaGenerada, respuesta } = (await bruno('POST', '/personalizacion/chat', { generarRutina: true })).data;
  expect(rutinaGenerada.tareasCreadas).toHaveLength(3);
  expect(respuesta.mensaje).not.toContain('sin conexión');
  expect(respuesta.metadatos.preguntasSugeridas).not.toHaveLength(0);
  const repetida = { mensaje: 'Genera mi rutina', skipRutinaSync: true };
  const { mensajesChat } = (await bruno('POST', '/personalizacion/chat', repetida)).data;
  expect(mensajesChat.map(({ idMensaje }: { idMensaje: number }) => idMensaje > 0)).toEqual([true, true, true, true]);
  expect((await bruno('GET', '/tareas')).data).toHaveLength(3);
});

test('a project answers with all its figures, and lets its tasks go', async () => {
  const { bruno } = await abrir();
  const { proyecto } = (await bruno('POST', '/proyectos', { nombre: 'Panadería Luna', tipo: 'EMPRESA' })).data;
  await bruno('POST', '/tareas', { titulo: 'Comprar harina para Panadería Luna' });
  const camino = `/proyectos/${proyecto.idProyecto}`;
  const anotado = (await bruno('POST', `${camino}/bitacora`, { titulo: 'Primer horneado', minutosDedicados: 90 })).data;
  expect(anotado.proyecto.metricas).toMatchObject({ minutosTotalesDedicados: 90, tareasPendientes: 1 });
  await bruno('DELETE', camino);
  expect((await bruno('GET', '/tareas')).data[0]).toMatchObject({ idProyecto: null, idProyectoReconocido: null });
});

test('the assistant does what it is told, takes it back, and deletes only what was confirmed', async () => {
  const { valeria } = await abrir();
  const titulos = async () =>
    (await valeria('GET', '/tareas?fecha=2026-10-13')).data.map(({ titulo }: { titulo: string }) => titulo);
  const antes = await titulos();
  const mandar = async (comando: string) => (await valeria('POST', '/quellin/command', { comando })).data;

  const creada = await mandar('Crea una tarea fija hoy de 16:00 a 17:00 revisar arquitectura cloud');
  expect(await titulos()).toEqual([...antes, 'Revisar arquitectura cloud']);
  await valeria('POST', `/quellin/undo/${creada.idAccionDeshacer}`);
  expect(await titulos()).toEqual(antes);

  const pedida = await mandar('Elimina practicar guitarra de hoy');
  expect(pedida).toMatchObject({ requiereConfirmacionL3: true, puedeDeshacerUltima: false });
  expect(await titulos()).toEqual(antes);
  const { idAccion } = (await valeria('POST', `/quellin/confirm/${pedida.accionPendienteL3.idAccion}`)).data;
  expect(await titulos()).not.toContain('Practicar guitarra');
  await valeria('POST', `/quellin/undo/${idAccion}`);
  expect((await titulos()).sort()).toEqual(antes.sort());

  await mandar('Reprograma las tareas vencidas para hoy');
  expect(await titulos()).toHaveLength(antes.length + 1);
  await mandar('Guarda en el buzón revisar métricas de retención mensual');
  expect((await valeria('GET', '/buzon')).data.items[0].pensamiento).toBe('revisar métricas de retención mensual');
  for (const comando of [
    'Dame el resumen táctico de hoy',
    '¿Cómo está mi semáforo de equilibrio?',
    'Consulta el radar escolar Tesmor ORVIC 318',
  ])
    expect((await mandar(comando)).respuestaVoz).toMatch(/\d/);
  const { accionesRecientes } = (await valeria('GET', '/quellin/status')).data;
  expect(accionesRecientes).toHaveLength(7);
});

test('the assistant goes by the day that was named, and by today for what is overdue', async () => {
  const { bruno } = await abrir();
  const { idTarea } = (await bruno('POST', '/tareas', { titulo: 'Leer a Rulfo', fechaProgramada: '2026-10-16' })).data;
  await bruno('POST', '/tareas', { titulo: 'Pagar la luz', fechaProgramada: '2026-10-12' });
  const clase = { titulo: 'Clase', fechaProgramada: '2026-10-12', tipoTarea: 'FIJA', horaInicio: '16:00' };
  await bruno('POST', '/tareas', clase);
  const mandar = async (comando: string) =>
    (await bruno('POST', '/quellin/command', { comando, fechaReferencia: '2026-10-19' })).data;
  const dias = async () => {
    const tareas: { titulo: string; fechaProgramada: string }[] = (await bruno('GET', '/tareas')).data;
    return Object.fromEntries(tareas.map(({ titulo, fechaProgramada }) => [titulo, fechaProgramada.slice(-2)]));
  };

  await mandar('Reprograma las tareas vencidas para hoy');
  expect(await dias()).toEqual({ 'Leer a Rulfo': '16', 'Pagar la luz': '13', Clase: '12' });
  for (const [dia, numero] of Object.entries({
    mañana: '14',
    'pasado mañana': '15',
    sábado: '17',
  })) {
    await mandar(`Mueve leer a Rulfo al ${dia}`);
    expect(await dias()).toMatchObject({ 'Leer a Rulfo': numero });
  }
  expect((await mandar('Mueve leer a Rulfo')).puedeDeshacerUltima).toBe(false);
  await mandar('Crea una tarea mañana de 9 a 10 de la mañana regar');
  expect(await dias()).toMatchObject({ Regar: '14' });

  const { accionPendienteL3 } = await mandar('Elimina leer a Rulfo');
  await bruno('PUT', `/tareas/${idTarea}`, { titulo: 'Leer a Juan Rulfo' });
  await bruno('POST', `/quellin/confirm/${accionPendienteL3.idAccion}`);
  expect(Object.keys(await dias())).toEqual(['Pagar la luz', 'Clase', 'Regar']);

  await bruno('POST', '/quellin/memories', { contenido: 'Prefiero juntas después de las 11:00' });
  const recuerdos = async (q: string) => (await bruno('GET', `/quellin/memories?q=${q}`)).data;
  expect((await recuerdos('juntas'))[0]).toMatchObject({ similitud: 1 });
  expect((await recuerdos(''))[0]).not.toHaveProperty('similitud');
});

test('a linked calendar brings its events once', async () => {
  const { bruno } = await abrir();
  const { url } = (await bruno('GET', '/google-calendar/auth-url')).data;
  const { pathname, search } = new URL(url);
  expect((await bruno('POST', '/google-calendar/sincronizar')).estado).toBe(409);
  await servidor.pedir('GET', `${pathname}${search}&permitido=1`);
  expect((await bruno('GET', '/google-calendar/estado')).data.data).toMatchObject({ conectado: true });
  for (const _ of [1, 2]) expect((await bruno('POST', '/google-calendar/sincronizar')).data.sincronizados).toBe(3);
  expect((await bruno('GET', '/tareas')).data).toHaveLength(3);
});
