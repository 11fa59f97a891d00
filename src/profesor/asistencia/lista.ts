import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import type { Icono } from '../../estilos/iconos';
import { vacio } from '../../runtime/avisos/vacio';
import { tiraDeCifras } from '../../runtime/cifras';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { traerConCopia } from '../comun/con-copia';
import { alumnosGuardados, guardarAlumnos } from '../comun/copias-de-clases';
import { pedirAlumnos } from '../comun/datos/listas';
import type { EstadoMarcado } from '../comun/datos/pase-lista';
import { capturasDe, enPaseDeLista, marcasDe } from '../comun/marcas';
import { contar, estadoDe, type Hoja, marcarTodos, type Renglon } from './estado';

const MARCAS: [marca: EstadoMarcado, clase: string, dibujo: Icono, palabra: string][] = [
  ['PRESENTE', 'btn-presente', 'check', 'Presente'],
  ['AUSENTE', 'btn-ausente', 'close', 'Ausente'],
  ['RETARDO', 'btn-retardo', 'schedule', 'Retardo'],
  ['TEMPORAL', 'btn-banio', 'pause', 'Ausente temporal'],
];

/** Stores who is in the class on the device, where the roll call finds it too. */
export const guardarCopia = ({ idClase, fecha, renglones }: Hoja): void => {
  const alumnos = renglones.map(({ alumno, estado }) => ({ ...alumno, estado: estado && enPaseDeLista(estado) }));
  void guardarAlumnos({ idClase, fecha }, alumnos);
};

async function traerAlumnos(hoja: Hoja): Promise<void> {
  try {
    const { datos, motivo } = await traerConCopia(
      () => pedirAlumnos(hoja),
      () => alumnosGuardados(hoja),
    );
    const enCola = marcasDe(await capturasDe(hoja));
    hoja.renglones = datos.map((alumno) => ({
      alumno,
      estado: enCola[alumno.id] ?? alumno.estado,
    }));
    if (!motivo) guardarCopia(hoja);
  } catch (error) {
    throw new Error(`Error al cargar alumnos. ${mensajeDe(error)}`, { cause: error });
  }
}

function fila(hoja: Hoja, renglon: Renglon, lugar: number, alMarcar: () => void) {
  const { id, nombre } = renglon.alumno;
  const estado = estadoDe(hoja, renglon);
  const marcar = (marca: EstadoMarcado) => {
    hoja.marcas.set(id, marca);
    alMarcar();
  };
  const boton = ([marca, clase, dibujo, palabra]: (typeof MARCAS)[number]) => {
    const soloIcono = marca === 'TEMPORAL'; // its button is narrower than the other three
    return html`
      <button type="button" class="asist-btn ${clase} ${marca === estado ? 'active' : ''}" data-estado=${soloIcono ? nothing : marca}
        aria-pressed=${marca === estado} title=${palabra} @click=${() => marcar(marca)}>${icono(dibujo)}<span class=${soloIcono ? 'sr-only' : ''}>${palabra}</span></button>`;
  };
  return html`
    <div class="alumno-row ${estado ? 'marcado' : ''}">
      <span class="key">${lugar}</span>
      <div class="alumno"><span class="alumno-nombre">${nombre}</span><div class="badges-presencia-container">${id}</div></div>
      <div class="tesmor-marks" role="group" aria-label=${nombre}>${MARCAS.map(boton)}</div>
      <input class="tesmor-input" placeholder="Observaciones..." aria-label="Observaciones de ${nombre}" .value=${hoja.observaciones.get(id) ?? ''}
        @input=${({ target }: Event) => hoja.observaciones.set(id, (target as HTMLInputElement).value)}>
    </div>`;
}

/** Shows who is in the class, with a place for each one's mark. `alMarcar` draws what follows from a mark. */
export function mostrarAlumnos(hoja: Hoja, alMarcar: () => void): Promise<void> {
  const lugar = porId('lista-alumnos');
  const aTodos = (texto: string, dibujo: Icono, marca: EstadoMarcado) => html`
    <button type="button" class="tesmor-btn" @click=${() => {
      marcarTodos(hoja, marca);
      alMarcar();
    }}>${icono(dibujo)}${texto}</button>`;
  const buscar = ({ target }: Event) => {
    hoja.buscado = (target as HTMLInputElement).value;
    redibujar(lugar);
  };

  function dibujar() {
    const { presentes, ausentes, temporales, asistencia } = contar(hoja);
    const filas = hoja.renglones
      .map((renglon, indice) => ({ renglon, numero: indice + 1 }))
      .filter(({ renglon: { alumno } }) => coincide(hoja.buscado, alumno.nombre, alumno.id));
    return html`
      ${tiraDeCifras([
        { leyenda: 'Presentes', valor: presentes },
        { leyenda: 'Ausentes', valor: ausentes },
        { leyenda: 'Temporales', valor: temporales },
        { leyenda: 'Asistencia', valor: asistencia, unidad: '%' },
      ])}
      <div class="my-3 flex flex-wrap gap-2">
        ${aTodos('Marcar todos presentes', 'done_all', 'PRESENTE')}${aTodos('Marcar todos ausentes', 'close', 'AUSENTE')}
        <input type="search" class="tesmor-input min-w-48 flex-1" placeholder="Buscar alumno..." aria-label="Buscar alumno" .value=${hoja.buscado} @input=${buscar}>
      </div>
      <div class="tesmor-register -mx-4 border-t border-line">${repeat(
        filas,
        ({ renglon }) => renglon.alumno.id,
        ({ renglon, numero }) => fila(hoja, renglon, numero, alMarcar),
      )}</div>
      ${filas.length ? '' : vacio({ icon: icono('search'), title: 'Ningún alumno que mostrar', description: '' })}`;
  }

  return cargarEn(lugar, () => traerAlumnos(hoja), dibujar);
}
