import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Clases, pedirClases } from '../comun/datos/clases';
import { copiaDelHijo, delHijo, idDelHijo, seTrataDe } from '../comun/hijo';
import { tarjetaDeClase } from './clase';
import { tarjetaDelHijo } from './hijo';

const SIN_RED = {
  conCopia: 'Modo offline — Mostrando horario y materias guardados previamente.',
  sinCopia: 'No fue posible cargar las materias. Verifique su conexión o recargue la página.',
};

async function preguntar(): Promise<Clases> {
  const datos = await delHijo(pedirClases(idDelHijo()));
  seTrataDe(datos.hijo.id);
  return datos;
}

const sinClases = () =>
  vacio({
    icon: icono('school'),
    title: 'Sin materias',
    description: 'El plantel aún no ha asignado materias a este grupo.',
  });

const dibujar = (datos: Clases) => html`
  ${tarjetaDelHijo(datos)}
  ${
    datos.clases.length
      ? html`<div id="clases-grid" class="grid items-start gap-4 md:grid-cols-2 xl:grid-cols-3">${datos.clases.map((clase) => tarjetaDeClase(clase, datos.hijo.id))}</div>`
      : html`<div id="empty-clases">${sinClases()}</div>`
  }`;

iniciarPantalla(() =>
  cargarEn(porId('clases'), preguntar, dibujar, () => copiaDelHijo('clases'), {
    seGuarda: ({ clases }) => clases.length > 0,
    sinRed: SIN_RED,
  }),
);
