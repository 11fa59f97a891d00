import { expect, test } from 'vitest';
import { GALLETA_VELMAR } from './rutas/velmar/ruta';
import { abrirPrueba } from './servidor-de-prueba';
import { DEMOSTRACION } from './tienda/velmar/demostracion';

const { como, pedir, velmar, bandeja, clave } = await abrirPrueba();

const admin = como('admin', 'personal');
const docente = como('docente', 'profesor');
const tutor = como('tutor', 'tutor');
const { tienda } = admin;

/** The guardian's child, and the teacher whom both sides write about it. */
function conversacion() {
  const idTutor = tutor.cuenta.portal === 'tutor' ? tutor.cuenta.persona.Id : 0;
  const idProfesor = docente.cuenta.portal === 'profesor' ? docente.cuenta.persona.Id_Profesor : '';
  const [hijo] = tienda.hijosDe(idTutor);
  return { idTutor, idProfesor, idAlumnado: hijo?.Id_Alumnado };
}
const { idTutor, idProfesor, idAlumnado } = conversacion();

const conClave = (idempotencyKey: string) => ({ 'idempotency-key': idempotencyKey });
const carta = (mensaje: string) => ({ idProfesor, idAlumnado, mensaje });
const cartas = (texto: string) => tienda.mensajes.filter(({ Mensaje }) => Mensaje === texto).length;

const { token } = await pedir('POST', '/api/velmar/auth/login', { email: DEMOSTRACION.email, password: clave });

let envios = 1;

type Cabeceras = Record<string, string>;
const CAMBIOS: Record<string, { hacer: (cabeceras: Cabeceras) => Promise<unknown>; hechos: () => number }> = {
  "a guardian's letter": {
    hacer: (cabeceras) => tutor.pedir('POST', '/api/tutor/mensajes', carta('Gracias'), cabeceras),
    hechos: () => cartas('Gracias'),
  },
  "a teacher's letter": {
    hacer: (cabeceras) =>
      docente.pedir(
        'POST',
        '/api/profesor-mensajes',
        { id_tutor: idTutor, id_alumnado: idAlumnado, mensaje: 'De nada' },
        cabeceras,
      ),
    hechos: () => cartas('De nada'),
  },
  'an entry that a phone sends again later': {
    hacer: (cabeceras) =>
      docente.pedir(
        'POST',
        '/api/profesor-bitacora',
        { id_alumnado: idAlumnado, descripcion: 'Ayudó', timestamp_captura: 1, timestamp_envio: ++envios },
        cabeceras,
      ),
    hechos: () => tienda.bitacora.length,
  },
  'an event of the calendar': {
    hacer: (cabeceras) =>
      admin.pedir(
        'POST',
        '/api/calendario-escolar/eventos',
        { ...tienda.eventosCalendario[0], Titulo: 'Simulacro' },
        cabeceras,
      ),
    hechos: () => tienda.eventosCalendario.length,
  },
  "a task of Velmar's": {
    hacer: (cabeceras) =>
      pedir('POST', '/api/velmar/tareas', { titulo: 'Leer' }, { ...cabeceras, authorization: `Bearer ${token}` }),
    hechos: () => velmar.conCorreo(DEMOSTRACION.email)?.tareas.length ?? 0,
  },
  'what somebody asks who has no account': {
    hacer: (cabeceras) =>
      pedir('POST', '/api/leads', { NombreInstitucion: 'Técnica 9', NombreContacto: 'Rosa' }, cabeceras),
    hechos: () => bandeja.mensajes.length,
  },
};

test.each(Object.entries(CAMBIOS))('%s is made once for each key, and gets its answer again', async (_, cambio) => {
  const { hacer, hechos } = cambio;
  const antes = hechos();
  const contestado = await hacer(conClave('una'));
  expect(contestado).toMatchObject({ estado: 200, success: true });
  expect(await hacer(conClave('una'))).toEqual(contestado);
  expect(hechos()).toBe(antes + 1);
  await hacer(conClave('otra'));
  await hacer({});
  expect(hechos()).toBe(antes + 3);
});

test('who signs up is in, although the first answer got lost', async () => {
  const alta = { nombre: 'Bruno', email: 'bruno@velmar.example', password: 'abcd', aceptoTerminos: true };
  const registrar = () => pedir('POST', '/api/velmar/auth/registro', alta, conClave('alta'));
  const { galletas } = await registrar();
  expect(galletas[GALLETA_VELMAR]).toBeTruthy();
  expect((await registrar()).galletas).toEqual(galletas);
});

test('a key that others share by mistake keeps nothing from being made', async () => {
  const escribir = (texto: string, quien = tutor) =>
    quien.pedir('POST', '/api/tutor/mensajes', carta(texto), conClave('la misma'));
  await escribir('Uno');
  await escribir('Dos');
  expect([cartas('Uno'), cartas('Dos')]).toEqual([1, 1]);
  expect((await escribir('Uno', docente)).estado).toBe(403);
});

test('what was refused may be tried again with its key', async () => {
  const borrar = () =>
    admin.pedir('DELETE', `/api/calendario-escolar/eventos/${evento}`, undefined, conClave('borrar'));
  const evento = 987_654;
  expect((await borrar()).estado).toBe(404);
  const [modelo] = tienda.eventosCalendario;
  if (modelo) tienda.eventosCalendario.push({ ...modelo, Id_Evento: evento });
  expect((await borrar()).estado).toBe(200);
  expect((await borrar()).estado).toBe(200); // it is gone, as was asked
});

test('what is still being answered is waited for', async () => {
  const preguntar = () => tutor.pedir('POST', '/api/chat', { message: '¿Cuánto debo?' }, conClave('chat'));
  const [una, otra] = await Promise.all([preguntar(), preguntar()]);
  expect(otra).toEqual(una);
  expect((await tutor.pedir('GET', '/api/chat/history')).history).toHaveLength(1);
});
