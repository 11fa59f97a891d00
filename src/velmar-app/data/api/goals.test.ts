import { beforeEach, expect, test, vi } from 'vitest';
import {
  defaultLifeProfile,
  type LifeProfile,
  type LifeProfileBundle,
  type PillarGoal,
} from '../../engine/life-profile';
import { flushOutboxNow } from '../flush';
import { changeRecords, emptyRecords, readRecords } from '../records';
import { enviarMensajeChatIA, guardarPerfilVida, leerPerfilVidaLocal, obtenerPerfilVida } from './goals';

const pillar = (clave: string, tituloSmart = 'Leer 20 páginas') => ({ clave, tituloSmart }) as PillarGoal;
const goalsWith = (fields: Partial<LifeProfile>): LifeProfileBundle => {
  const { perfil, ...rest } = defaultLifeProfile();
  return { ...rest, perfil: { ...perfil, ...fields } };
};

const goOffline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
function connect(answers: Record<string, unknown>) {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  const server = vi.fn(async (_: string, { method = 'GET' }: RequestInit) =>
    Response.json({ success: true, data: answers[method] }),
  );
  vi.stubGlobal('fetch', server);
  return server;
}

const waiting = async () => (await readRecords()).outbox.map(({ type, payload }) => [type, payload]);

beforeEach(() => changeRecords((records) => void Object.assign(records, emptyRecords())));

test('a phone that never got the goals shows none, and sends only what was touched', async () => {
  goOffline();
  await guardarPerfilVida({ haceEjercicio: false });
  const here = await leerPerfilVidaLocal();
  expect(here.missing).toContain('aún no han llegado');
  expect(here.perfil).toEqual({ idUsuario: 1, haceEjercicio: false, fechaActualizacion: expect.any(String) });
  expect(await waiting()).toEqual([['SAVE_PERFIL_VIDA', { haceEjercicio: false }]]);

  connect({ GET: goalsWith({ objetivosCortoPlazo: 'Graduarme', haceEjercicio: true }) });
  const { perfil, missing } = await obtenerPerfilVida();
  expect([missing, perfil.objetivosCortoPlazo, perfil.haceEjercicio]).toEqual([null, 'Graduarme', false]);
});

test('a saved pillar takes along the others, as the server knows them now', async () => {
  const server = connect({ GET: goalsWith({ pilares5am: [pillar('ALMA')] }), PUT: goalsWith({}).perfil });
  await guardarPerfilVida({ pilares5am: [pillar('SALUD')] });
  const sent = JSON.parse(String(server.mock.lastCall?.[1].body));
  expect(Object.keys(sent)).toEqual(['pilares5am']);
  expect(sent.pilares5am.map(({ clave }: PillarGoal) => clave)).toEqual(['ALMA', 'SALUD']);
});

test('pillars that are saved one after the other without a network all wait', async () => {
  goOffline();
  await guardarPerfilVida({ pilares5am: [pillar('SALUD')] });
  await guardarPerfilVida({ pilares5am: [pillar('ALMA')] });
  expect(await waiting()).toMatchObject([
    ['SAVE_PERFIL_VIDA', { pilares5am: [{ clave: 'SALUD' }, { clave: 'ALMA' }] }],
  ]);
});

test('a pillar that was saved without a network leaves those alone that another device has saved since', async () => {
  connect({ GET: goalsWith({ pilares5am: [pillar('ALMA', 'Meditar')] }) });
  await obtenerPerfilVida();
  goOffline();
  await guardarPerfilVida({ pilares5am: [pillar('SALUD', 'Correr')] });
  const there = [pillar('ALMA', 'Agradecer cada noche'), pillar('CORAZON', 'Llamar a mi abuela')];
  const server = connect({ GET: goalsWith({ pilares5am: there }), PUT: goalsWith({}).perfil });
  await flushOutboxNow();
  const { pilares5am } = JSON.parse(String(server.mock.lastCall?.[1].body));
  expect(pilares5am.map(({ tituloSmart }: PillarGoal) => tituloSmart)).toEqual([
    'Agradecer cada noche',
    'Correr',
    'Llamar a mi abuela',
  ]);
});

test('the coach answers without a network; what was said stays when the server is read before it hears of it', async () => {
  goOffline();
  await enviarMensajeChatIA({ mensaje: 'Quiero correr un maratón' });
  const { rutinaGenerada } = await enviarMensajeChatIA({ generarRutina: true, fechaReferencia: '2026-10-13' });
  expect(rutinaGenerada?.tareasCreadas.map(({ categoria }) => categoria)).toEqual(['BIENESTAR']);
  expect(await waiting()).toMatchObject([
    ['CHAT_IA', { mensaje: 'Quiero correr un maratón' }],
    ['CREATE_TAREA', { categoria: 'BIENESTAR' }],
    ['CHAT_IA', { generarRutina: false, skipRutinaSync: true }],
  ]);

  const server = connect({ GET: goalsWith({ objetivosCortoPlazo: 'Graduarme' }) });
  const { perfil, mensajesChat } = await obtenerPerfilVida();
  expect(perfil.objetivosCortoPlazo).toBe('Quiero correr un maratón');
  expect(mensajesChat.map(({ rol }) => rol)).toEqual(['ASSISTANT', 'USER', 'ASSISTANT', 'ASSISTANT']);
  await guardarPerfilVida({ objetivosCortoPlazo: 'Descansar' });
  expect(server).toHaveBeenCalledTimes(1); // it must not hear the newer goal first
});
