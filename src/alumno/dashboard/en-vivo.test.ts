import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { type ClaseDelAlumno, diaDeSemana } from '../comun/datos/horario';
import pagina from './dashboard.page';
import { aprender, claseActiva } from './dibujo';
import { actualizarEstadoClaseActiva, oirEnVivo } from './en-vivo';
import { diaDe } from './estado';

test('what is heard of other groups holds up no answer about the own class', async () => {
  abrirPagina('https://tesmor.example/alumnos/dashboard.html');
  document.body.innerHTML = pagina.body.markup;
  const hoy = new Date();
  const clase: ClaseDelAlumno = {
    id: '7',
    dia: diaDeSemana(hoy),
    inicio: '00:00',
    fin: '23:59',
    materia: 'Historia',
    profesor: '',
    aula: '',
    marca: '',
    pase: 'ACTIVA',
    activada: '',
  };
  aprender({ semana: { clases: [clase], plantel: [] }, dia: diaDe(hoy) });
  let contestar: (estado: object) => void = () => {};
  const checkStatus = () => new Promise((listo) => (contestar = listo));
  Object.assign(window, { TesmorStudentAttendance: { checkStatus } });

  const pregunta = actualizarEstadoClaseActiva();
  oirEnVivo('8', { pase: 'ACTIVA' });
  contestar({ success: true, registrado: true, estado: 'PRESENTE', hora: '10:20' });
  await pregunta;
  expect(claseActiva()).toMatchObject({ marca: 'PRESENTE', hora: '10:20' });
});
