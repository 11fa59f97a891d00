import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { SIN_HORA } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { idDe } from '../../runtime/registro';
import { traerConCopia } from '../comun/con-copia';
import { clasesGuardadas, guardarClases } from '../comun/copias-de-clases';
import { type ClaseDelDia, pedirClases, textoGradoYGrupo, textoHorario } from '../comun/datos/clases';
import { siHayNegativa } from '../comun/datos/negativa';
import { estado } from './estado';

interface Dia {
  fecha: string;
  clases: ClaseDelDia[];
}

export const horasDe = (clase: ClaseDelDia): string =>
  [clase.inicio, clase.fin].includes(SIN_HORA) ? clase.inicio : textoHorario(clase);

async function traerClases(): Promise<Dia> {
  const fecha = hoy();
  try {
    const { datos, motivo } = await traerConCopia(
      () => pedirClases(fecha).catch(siHayNegativa<ClaseDelDia[]>([])),
      () => clasesGuardadas(fecha),
    );
    if (datos.length && !motivo) void guardarClases(fecha, datos);
    return { fecha, clases: datos };
  } catch (error) {
    throw new Error(`Error al cargar clases. ${mensajeDe(error)}`, { cause: error });
  }
}

type Elegir = (clase: ClaseDelDia, idClase: string, fecha: string) => unknown;

const sinClases = () =>
  vacio({ icon: icono('calendar_month'), title: 'No tienes clases programadas hoy', description: '' });

function tarjeta(clase: ClaseDelDia, fecha: string, elegir: Elegir) {
  const id = idDe(clase.id);
  const elegida = estado.abierta?.idClase === id && estado.abierta.fecha === fecha;
  const porGuardar = estado.hojas.get(`${fecha} ${id}`)?.marcas.size;
  return html`
    <button type="button" class="clase-card ${elegida ? 'selected' : ''}" aria-pressed=${elegida} @click=${() => elegir(clase, id, fecha)}>
      <strong class="wrap-anywhere">${clase.materia}</strong>
      <span class="flex justify-between gap-3"><span>${textoGradoYGrupo(clase)}</span><span class="num">${horasDe(clase)}</span></span>
      ${porGuardar ? html`<span class="tesmor-badge is-warn justify-self-start">${porGuardar} sin guardar</span>` : ''}
    </button>`;
}

/** Shows and gives today's classes, as the server or else the device lists them. */
export async function mostrarClases(elegir: Elegir): Promise<Dia | undefined> {
  let dia: Dia | undefined;
  await cargarEn(porId('clases'), traerClases, (llegado) => {
    dia = llegado;
    return llegado.clases.length ? llegado.clases.map((clase) => tarjeta(clase, llegado.fecha, elegir)) : sinClases();
  });
  return dia;
}
