import { expect, test } from 'vitest';
import { nombreDe } from '../../acceso/sesiones';
import { abrirPrueba } from '../../servidor-de-prueba';
import { avisosDe } from '../../tienda/avisos/avisos';

test('a group has one tutor: a colleague takes it only on purpose, and then sees it alone', async () => {
  const servidor = await abrirPrueba();
  const [docente, colega] = [servidor.como('docente', 'profesor'), servidor.como('docente.nuevo', 'profesor')];
  const { data: suyos } = await docente.pedir('GET', '/api/tutorados/mis-grupos');
  const { Id_Grado: idGrado, Id_Grupo: idGrupo, Id_Turno: idTurno } = suyos[0];
  const tomar = (forzarReasignacion: boolean) =>
    colega.pedir('POST', '/api/tutorados/seleccionar-grupo', { idGrado, idGrupo, idTurno, forzarReasignacion });
  expect(await tomar(false)).toMatchObject({ estado: 409, message: expect.stringContaining('ya tiene tutor') });
  expect(await tomar(true)).toMatchObject({ success: true });
  for (const { tienda, cuenta } of [docente, servidor.como('direccion', 'personal')])
    expect(avisosDe(tienda, cuenta)[0]?.Mensaje).toContain(`${nombreDe(colega.cuenta)} tomó el grupo`);

  const metricas = `/api/tutorados/metricas?${new URLSearchParams({ idGrado, idGrupo, idTurno })}`;
  expect((await docente.pedir('GET', metricas)).estado).toBe(403);
  const { kpis, alumnos, graficaRiesgoDonut } = (await colega.pedir('GET', metricas)).data;
  expect(alumnos).toHaveLength(kpis.totalAlumnos);
  expect(graficaRiesgoDonut.data.reduce((suma: number, uno: number) => suma + uno)).toBe(kpis.totalAlumnos);
});
