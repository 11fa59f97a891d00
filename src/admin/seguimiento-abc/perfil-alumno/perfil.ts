import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { grafica } from '../../../runtime/grafica/grafica';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { alPedirNuevo } from '../../comun/atajos';
import { pedirSeguimiento, type Seguimiento } from '../../comun/datos/riesgo';
import { ALUMNOS_EN_RIESGO } from '../comun/direcciones';
import { abrirNuevaAccion, prepararAcciones } from './acciones';
import { alertas } from './alertas';
import { factores, radar } from './factores';
import { ficha } from './ficha';
import { intervenciones } from './intervenciones';
import { preguntarPorRecalculo } from './recalcular';

const sinAlumno = (title: string) =>
  vacio({
    icon: icono('person'),
    title,
    description: '',
    acciones: html`<a class="tesmor-btn" href=${ALUMNOS_EN_RIESGO}>Ver alumnos en riesgo</a>`,
  });

const historial = (puntos: Seguimiento['historial']) => html`
  <section class="tesmor-card tesmor-chart-card [--chart-height:200px]" aria-labelledby="historial-titulo">
    <header><h2 id="historial-titulo">Historial</h2></header>
    ${grafica({
      tipo: 'lineas',
      nombres: puntos.map(({ fecha }) => fecha),
      series: [{ nombre: 'Score de Riesgo', valores: puntos.map(({ score }) => score), color: '#EF4444' }],
      maximo: 1,
      vacia: 'Sin historial de riesgo disponible.',
    })}
  </section>`;

function dibujar({ perfil, historial: puntos, intervenciones: suyas }: Seguimiento, alRecalcular: () => unknown) {
  escribir('breadcrumb-nombre', perfil.nombre || 'Perfil');
  document.title = `Tesmor - ${perfil.nombre || 'Perfil'}`;
  return html`
    <div class="perfil-de-riesgo">
      ${ficha(perfil, alRecalcular)} ${factores(perfil)} ${alertas(perfil, suyas)} ${intervenciones(suyas)} ${radar(perfil)}
      ${historial(puntos)}
    </div>`;
}

/** Shows a student's risk and what is done about it. */
export async function abrirPerfil(id: string): Promise<void> {
  const lugar = porId('perfil');
  if (!id) {
    render(sinAlumno('Falta elegir un alumno'), lugar);
    await abrirDialogo({ icono: 'warning', titulo: 'No se especificó el ID del alumno.' });
    return;
  }
  const volverAPedir = () => recargar(lugar);
  const alRecalcular = () => preguntarPorRecalculo(id, volverAPedir);
  prepararAcciones(id, volverAPedir);
  let esAlumno = false;
  alPedirNuevo(abrirNuevaAccion, () => esAlumno);
  await cargarEn(
    lugar,
    () => pedirSeguimiento(id),
    (seguimiento) => {
      esAlumno = seguimiento !== undefined;
      return seguimiento ? dibujar(seguimiento, alRecalcular) : sinAlumno('Alumno no encontrado');
    },
  );
}
