import { html, type TemplateResult } from 'lit-html';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { type Alumno, buscarAlumnos } from '../comun/datos/registro-alumno';
import { prepararBusqueda } from '../comun/registro/busqueda';
import { prepararClave, prepararGuia } from '../comun/registro/curp';
import { prepararIdentidad } from '../comun/registro/identidad';
import { prepararLogo } from '../comun/registro/logo';
import { seguirCon, volverABuscar } from '../comun/registro/pasos';
import { tarjeta } from '../comun/registro/tarjeta';
import { ofrecerEntrada, prepararContacto } from './contacto';

const alumnoEncontrado = (alumno: Alumno, alElegir: () => void): TemplateResult =>
  tarjeta(
    {
      nombre: alumno.nombre,
      detalle: html`
        ${alumno.control && html`<span class="block text-sm">No. de control: <span class="num">${alumno.control}</span></span>`}
        ${alumno.grado && html`<span class="block text-sm text-ink-2">${alumno.grado} "${alumno.grupo}" (${alumno.turno})</span>`}`,
      estado: alumno.yaRegistrado ? 'Ya registrado' : undefined,
    },
    alElegir,
  );

iniciarSinSesion(() => {
  let elegido: Alumno | undefined;
  const mostrarClave = prepararClave();
  const pedirCurp = prepararIdentidad({ buscar: buscarAlumnos, alSaberla: elegir });

  function elegir(alumno: Alumno): void {
    if (alumno.yaRegistrado) void ofrecerEntrada(alumno);
    else if (alumno.curp) {
      elegido = alumno;
      seguirCon(alumno);
      mostrarClave(alumno.curp);
      campoPorId('email').focus();
    } else pedirCurp(alumno);
  }

  prepararLogo();
  prepararGuia();
  prepararContacto(() => elegido);
  botonPorId('btn-change-student').addEventListener('click', volverABuscar);
  prepararBusqueda({
    buscar: buscarAlumnos,
    tarjeta: (alumno) => alumnoEncontrado(alumno, () => elegir(alumno)),
    parametros: ['busqueda', 'q', 'curp'],
  });
});
