// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { alumnoDe, cicloDelAlumno, controlDelAlumno, idDelAlumno } from '../src/alumno/comun/perfil-guardado';
import { pedirPerfil } from '../src/alumno/configuracion/datos';
import { pedirDatos } from '../src/alumno/credencial-qr/datos';
import { pedirClases } from '../src/profesor/comun/datos/clases';
import { pedirLista } from '../src/profesor/comun/datos/listas';
import { claseActiva, claseDelDia } from '../src/profesor/pantalla-qr/clase';
import { pedirClasesActivas } from '../src/profesor/pantalla-qr/datos';
import { nombreDePersona, rolDePersona } from '../src/runtime/sesion/persona';
import { abrirPrueba } from './servidor-de-prueba';

const fecha = '2026-10-13';
const servidor = await abrirPrueba();
const docente = servidor.como('docente', 'profesor');
const alumno = servidor.como('alumno', 'alumno');
const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
const idHorarioClase = String(clases[1].Id_Horario_Clase);
await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase });

/** What screens understand of the server's answers. */
const LECTURAS: Record<string, [quien: typeof docente | typeof alumno, leer: () => Promise<unknown>]> = {
  "the roll call's classes": [docente, () => pedirClases(fecha)],
  "the roll call's students": [docente, () => pedirLista({ idClase: idHorarioClase, fecha })],
  "the QR centre's classes": [docente, async () => (await pedirClases(fecha)).map(claseDelDia)],
  "the QR centre's open classes": [docente, async () => (await pedirClasesActivas()).map(claseActiva)],
  'who the teacher is': [
    docente,
    async () => {
      const { profesor } = await docente.pedir('GET', '/api/auth-profesor/verify');
      return [nombreDePersona(profesor), rolDePersona(profesor)];
    },
  ],
  "a student's account": [alumno, pedirPerfil],
  "a student's credential": [
    alumno,
    async () => {
      const datos = alumnoDe((await pedirDatos()) ?? {});
      return [idDelAlumno, controlDelAlumno, cicloDelAlumno, nombreDePersona].map((leer) => leer(datos));
    },
  ],
  'a student whose school has no record for the credential': [
    alumno,
    async () => {
      const datos = alumnoDe(await alumno.pedir('GET', '/api/user'));
      return [idDelAlumno, controlDelAlumno, nombreDePersona].map((leer) => leer(datos));
    },
  ],
};

beforeEach(() => void vi.spyOn(console, 'log').mockReturnValue());

test.each(Object.keys(LECTURAS))('%s: one name for each value will do, whichever it is', async (lectura) => {
  const [quien, leer] = LECTURAS[lectura] ?? [docente, async () => undefined];
  vi.stubGlobal('fetch', async (direccion: string) => {
    const { estado: status, galletas: _, ...datos } = await quien.pedir('GET', direccion);
    return Response.json(datos, { status });
  });
  servidor.escritura.conTodos();
  const conTodos = await leer();
  expect(conTodos).toBeTruthy();
  for (const turno of [0, 1, 2, 3, 4, 5]) {
    servidor.escritura.conUnNombre(turno);
    expect.soft(conTodos, `turn ${turno}`).toMatchObject((await leer()) as object);
  }
});
