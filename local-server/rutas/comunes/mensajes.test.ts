import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { idPersona } from '../../tienda/avisos/avisos';
import { trasladar } from '../../tienda/personas/padron';
import { darDeBaja, terminar } from '../../tienda/personas/plantilla';

async function abrirConversacion() {
  const servidor = await abrirPrueba();
  const [docente, tutor] = [servidor.como('docente', 'profesor'), servidor.como('tutor', 'tutor')];
  const { tienda } = docente;
  const hijo = servidor.como('alumno', 'alumno').cuenta.persona;
  const [profesor, madre] = [docente.cuenta.persona, tutor.cuenta.persona];
  if (!('Id_Alumnado' in hijo) || !('Id_Profesor' in profesor) || !('Email' in madre)) throw new Error('wrong people');
  const { Id_Alumnado: id } = hijo;
  return {
    tienda,
    hijo,
    profesor,
    madre,
    /** Tells who gets a letter from the other one: the mother by either of the teacher's pages, and the teacher. */
    async llegan() {
      const carta = { id_tutor: madre.Id, id_alumnado: id, asunto: 'Tareas', mensaje: 'Falta una' };
      const deElla = { idProfesor: profesor.Id_Profesor, idAlumnado: id, mensaje: 'Gracias' };
      const respuestas = [
        await docente.pedir('POST', '/api/profesor-mensajes', carta),
        await docente.pedir('POST', '/api/profesor-asistencia/enviar-mensaje-tutor', carta),
        await tutor.pedir('POST', '/api/tutor/mensajes', deElla),
      ];
      const { data = [] } = await tutor.pedir('GET', `/api/tutor/profesores?idAlumnado=${id}`);
      const seOfrece = data.some(({ Id_Profesor }: typeof profesor) => Id_Profesor === profesor.Id_Profesor);
      return [...respuestas.map(({ success }) => success), seOfrece];
    },
  };
}

type Abierta = Awaited<ReturnType<typeof abrirConversacion>>;

test.each<[string, irse: (una: Abierta) => void]>([
  ['the child has left', ({ tienda, hijo }) => trasladar(tienda, hijo, { Estado_Alu: 'Inactivo' })],
  [
    'the teacher, who was the tutor of the group, has left',
    ({ tienda, profesor }) => {
      for (const una of tienda.asignacionesDe(profesor.Id_Profesor)) terminar(tienda, una);
      darDeBaja(tienda, profesor);
    },
  ],
  [
    'the school has closed her account',
    ({ madre }) => {
      madre.Activo = false;
    },
  ],
])('a teacher and a mother write to each other until %s', async (_, irse) => {
  const abierta = await abrirConversacion();
  expect(await abierta.llegan()).toEqual([true, true, true, true]);
  irse(abierta);
  expect(await abierta.llegan()).toEqual([false, false, false, false]);
});

test('a mother who marks all notices as read still has the letters to read, and the teacher sees it', async () => {
  const servidor = await abrirPrueba();
  const [docente, tutor] = [servidor.como('docente', 'profesor'), servidor.como('tutor', 'tutor')];
  const [id_tutor, id_alumnado] = [tutor, servidor.como('alumno', 'alumno')].map(({ cuenta }) => idPersona(cuenta));
  for (const mensaje of ['La espero el lunes.', 'Mejor el martes.'])
    await docente.pedir('POST', '/api/profesor-mensajes', { id_tutor, id_alumnado, mensaje });
  await tutor.pedir('PUT', '/api/notifications/read-all');
  expect((await tutor.pedir('GET', '/api/tutor/mensajes/hilos')).hilos).toMatchObject([{ MensajesNoLeidos: 2 }]);
  const direccion = `/api/profesor-mensajes/conversacion/${id_tutor}?idAlumnado=${id_alumnado}`;
  expect((await docente.pedir('GET', direccion)).data).toMatchObject([{ Leido: false }, { Leido: false }]);
});
