import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

test('of a class that is saved again, only the family of a changed grade hears', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const { tienda, cuenta } = docente;
  const [clase] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const [uno, otro] = clase ? tienda.alumnosDe(clase) : [];
  if (!clase || !uno || !otro) throw new Error('the class is empty');
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
  const cual = { idMateria, idGrado, idGrupo, idPeriodo: tienda.periodoActivo()?.Id_Periodo };
  const avisados = async (...notas: number[]) => {
    const antes = tienda.avisos.length;
    const calificaciones = [uno, otro].map(({ Id_Alumnado }, lugar) => ({
      idAlumnado: Id_Alumnado,
      calificacionFinal: notas[lugar],
    }));
    await docente.pedir('POST', '/api/calificaciones/captura', { ...cual, calificaciones });
    await docente.pedir('POST', '/api/calificaciones/consolidar-periodo', cual);
    const nuevos = tienda.avisos.slice(0, tienda.avisos.length - antes).filter(({ portal }) => portal === 'alumno');
    return nuevos.map(({ destinatario }) => destinatario);
  };
  expect(await avisados(8, 9)).toEqual([otro.Id_Alumnado, uno.Id_Alumnado]);
  expect(await avisados(8, 9.5)).toEqual([otro.Id_Alumnado]);
});
