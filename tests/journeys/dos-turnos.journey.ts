import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Clase } from '../../local-server/modelo/tipos';
import { cambiarAsignacion } from '../../local-server/tienda/horarios/otro-anio';
import { mismaClase } from '../../local-server/tienda/tienda';
import { listaParaSinRed } from './comun/pase-lista';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

test.use({ serviceWorkers: 'allow' });

const TELEFONO = { width: 360, height: 740 };
const LIBRETA = '/profesor/captura-calificaciones.html';
const MIS_ALUMNOS = '/profesor/alumnos.html';
const MANANA: Clase = { Id_Grado: '5', Id_Grupo: 'A', Id_Turno: 'MAT' };
const TARDE: Clase = { ...MANANA, Id_Turno: 'VES' };

/** Finds a teacher who gives one subject to 5° A of the morning and to 5° A of the evening, and a colleague. */
function escenario({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('docente');
  const cargas = [...tienda.asignaciones.values()];
  const enLosDos = cargas.find(
    (una) =>
      mismaClase(una, MANANA) &&
      cargas.some(
        (otra) => mismaClase(otra, TARDE) && otra.Id_Profesor === una.Id_Profesor && otra.Id_Materia === una.Id_Materia,
      ),
  );
  const docente = tienda.profesores.get(enLosDos?.Id_Profesor ?? '');
  const colega = cuenta.portal === 'profesor' && cuenta.persona;
  if (!enLosDos || !docente || !colega) throw new Error('nobody teaches both shifts');
  const idsDe = (clase: Clase) =>
    tienda
      .alumnosDe(clase)
      .map(({ Id_Alumnado }) => Id_Alumnado)
      .sort((uno, otro) => uno - otro);
  return { tienda, docente, colega, materia: enLosDos.Id_Materia, manana: idsDe(MANANA), tarde: idsDe(TARDE) };
}

const clase = (page: Page, grupo: string, materia: string) =>
  page.locator('.clase-card', { hasText: `Grupo ${grupo}` }).filter({ hasText: materia });
const grupo = (page: Page, turno: string) =>
  page.getByRole('button', { name: 'Quinto Semestre - A' }).filter({ hasText: turno });
const notas = (page: Page) => page.getByRole('textbox', { name: /^Calificación de/ });
const boton = (page: Page, nombre: string) => page.getByRole('button', { name: nombre });

test('who teaches 5° A in the morning and 5° A in the evening has two classes, and hands one of them on', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda, docente, colega, materia, manana, tarde } = escenario(escuela);
  const nombre = tienda.materiaDe(materia);
  const page = await entrarComo(docente.CURP, { viewport: TELEFONO });
  /** Lists the students of whom they or their families read this, those of the lowest id first. */
  const quienesLeen = (texto: string) => {
    const suyos = tienda.avisos.filter(({ Mensaje }) => Mensaje.includes(texto));
    return [...new Set(suyos.map(({ Id_Alumnado }) => Number(Id_Alumnado)))].sort((uno, otro) => uno - otro);
  };
  const calificados = () => quienesLeen(`en ${nombre}, `);

  await test.step('an exam, its marks and the grades of the morning stay in the morning', async () => {
    await page.goto(LIBRETA);
    await clase(page, 'A Matutino', nombre).click();
    await expect(notas(page)).toHaveCount(manana.length);
    await page.getByRole('tab', { name: /Desglose de actividades/ }).click();
    await boton(page, 'Examen parcial').first().click();
    await boton(page, 'Crear actividad').click();
    await boton(page, 'Calificar').click();
    expect(quienesLeen('Examen parcial')).toEqual(manana);
    await boton(page, '100 a todos').click();
    await boton(page, 'Guardar calificaciones').click();
    await boton(page, 'Trasladar notas al parcial').click();
    await boton(page, 'Guardar y publicar en boletas').click();
    await boton(page, 'Aceptar').click();
    expect(calificados()).toEqual(manana);
  });

  await test.step('a day without a network: both lists are there, and a grade reaches its class alone', async () => {
    await clase(page, 'A Vespertino', nombre).click();
    await expect(notas(page).first()).toHaveValue('');
    await listaParaSinRed(page);
    await page.context().setOffline(true);
    await page.goto(MIS_ALUMNOS);
    for (const [turno, suyos] of [
      ['Matutino', manana],
      ['Vespertino', tarde],
    ] as const) {
      await boton(page, 'Elegir grupo').click();
      await grupo(page, turno).click();
      await expect(page.locator('#lista-alumnos tbody tr')).toHaveCount(suyos.length);
      await expect(page.locator('#lista-alumnos')).toContainText(
        tienda.alumnos.get(suyos[0] ?? 0)?.Nombre_Completo ?? '',
      );
    }
    await page.goto(LIBRETA);
    await clase(page, 'A Vespertino', nombre).click();
    await teclear(notas(page).first(), '8');
    await boton(page, 'Guardar y publicar en boletas').click();
    await boton(page, 'Entendido').click();
    await page.context().setOffline(false);
    await expect.poll(() => calificados().length).toBe(manana.length + 1);
    expect(calificados().filter((uno) => !manana.includes(uno))).toEqual([tienda.alumnosDe(TARDE)[0]?.Id_Alumnado]);
  });

  await test.step('the evening goes to a colleague, without anything of the morning', async () => {
    for (const una of tienda.asignacionesDe(docente.Id_Profesor))
      if (mismaClase(una, TARDE))
        cambiarAsignacion(tienda, una, { ...una, Id_Profesor: colega.Id_Profesor }, [una.Id_Grupo]);
    await pasarMinutos(24 * 60);
    const otroDia = await entrarComo(docente.CURP);
    await otroDia.goto(MIS_ALUMNOS);
    await expect(grupo(otroDia, 'Matutino')).toBeVisible();
    await expect(grupo(otroDia, 'Vespertino')).toHaveCount(0);
    const suya = await entrarComo('docente');
    await suya.goto(LIBRETA);
    await clase(suya, 'A Vespertino', nombre).click();
    await expect(notas(suya)).toHaveCount(tarde.length);
    await expect(notas(suya).first()).toHaveValue('8.0');
    await expect(clase(suya, 'A Matutino', nombre)).toHaveCount(0);
    await suya.getByRole('tab', { name: /Desglose de actividades/ }).click();
    await expect(suya.locator('#tarjetas-actividades')).not.toContainText('Examen parcial');
  });
});
