import { html, type TemplateResult } from 'lit-html';
import { DOMINIO_SIN_CORREO } from '../../../../runtime/ajustes';
import { enumerar } from '../../../../runtime/formato/texto';
import { icono } from '../../../../runtime/icono';
import { insignia } from '../../../../runtime/insignia';
import type { Columna } from '../../../../runtime/listas/tabla';
import type { EstadoDeFila, Fila } from '../../../comun/datos/importacion';
import { type CampoEditable, fallaDelTutor, nombreDelTutor } from './revision';

interface Correcciones {
  corregir: (fila: Fila, campo: CampoEditable) => unknown;
  /** Class that the student gets as things stand, as far as it is known. */
  clase: (fila: Fila) => { nombre: string; incompleta: boolean };
  cambiarClase: (fila: Fila) => unknown;
}

const ESTADOS: Record<EstadoDeFila, TemplateResult> = {
  VALIDO: insignia('Listo', 'ok'),
  REPARADO_IA: insignia('Reparado', 'warn'),
  EXISTENTE: insignia('En BD', 'info'),
  DISCREPANCIA: insignia('Conflicto', 'bad'),
};

function cuentaDelTutor(fila: Fila) {
  const { existe, esNuevo } = fila.tutor;
  if (fallaDelTutor(fila)) return insignia('No se registra', 'bad');
  if (existe) return insignia('Vincula a cuenta', 'info');
  return esNuevo ? insignia('Cuenta Nueva', 'ok') : insignia('Tutor', undefined, 'family_restroom');
}

const dato = (dibujo: 'call' | 'mail', valor?: string) =>
  valor ? html`<span class="flex items-center gap-1 text-xs text-ink-2">${icono(dibujo)}${valor}</span>` : '';

function celdaDelTutor(fila: Fila) {
  const { datos, tutor } = fila;
  if (!(tutor.detectado || datos.NomTutor || datos.Tutor_Nombre || datos.Tutor_Telefono)) return 'Sin datos de tutor';
  const correo = tutor.email || datos.Tutor_Email;
  return html`<div class="grid justify-items-start gap-1 wrap-anywhere">
    <span>${nombreDelTutor(fila) || 'Tutor'} (${tutor.parentesco || datos.Parentesco || 'Tutor'})</span>
    ${dato('call', tutor.telefono || datos.Tutor_Telefono)}
    ${correo?.endsWith(`@${DOMINIO_SIN_CORREO}`) ? '' : dato('mail', correo)}
    ${cuentaDelTutor(fila)}
  </div>`;
}

function diagnostico(fila: Fila) {
  const { reparaciones, conflictos, inscrito, razon } = fila;
  const falla = fallaDelTutor(fila);
  const comunes = falla ? '' : enumerar(fila.contactosComunes);
  const lineas = [
    ...reparaciones.map(({ accion, valorReparado }) => [icono('wand_stars'), `IA: ${accion} (${valorReparado})`]),
    ...conflictos.map(({ mensaje }) => [icono('warning'), mensaje]),
    ...(falla ? [[icono('warning'), `El tutor no se registra: ${falla}.`]] : []),
    ...(comunes ? [[icono('warning'), `No se toma ${comunes}: la lista lo da también a otras familias.`]] : []),
    ...(inscrito ? [[icono('info'), razon]] : []),
  ];
  if (!lineas.length) return 'Sin observaciones';
  return html`<ul class="grid gap-1 wrap-anywhere">${lineas.map((linea) => html`<li class="flex gap-1">${linea}</li>`)}</ul>`;
}

interface Dato {
  titulo: string;
  valor: string;
  falta?: boolean;
  ayuda?: string;
}

/** Draws a datum that can be corrected in its place. */
const editable = ({ titulo, valor, falta = false, ayuda }: Dato, alCorregir: () => unknown) =>
  html`<button type="button" class="import-celda ${falta ? 'is-missing' : ''}"
    title=${ayuda ?? 'Doble clic para editar'} aria-label="${titulo}: ${valor || 'falta'}"
    @click=${alCorregir}>${valor || '—'}${ayuda ? '' : icono('edit')}</button>`;

/** Columns of a list under review. What identifies a student, and the class, can be corrected in its place. */
export function columnasDeRevision({ corregir, clase, cambiarClase }: Correcciones): Columna<Fila>[] {
  const columna = (campo: CampoEditable, titulo: string, exigido = false, ayuda?: string): Columna<Fila> => ({
    titulo,
    celda(fila) {
      const valor = fila.datos[campo] ?? '';
      return editable({ titulo, valor, falta: exigido && !valor, ...(ayuda && { ayuda }) }, () =>
        corregir(fila, campo),
      );
    },
  });
  const celdaDeClase = (fila: Fila) => {
    const { nombre, incompleta } = clase(fila);
    return editable({ titulo: 'Grupo', valor: nombre, falta: incompleta }, () => cambiarClase(fila));
  };
  return [
    { papel: 'orden', titulo: '#', celda: ({ fila }) => fila },
    columna('Nro_de_Control', 'No. Control', true),
    { papel: 'nombre', ...columna('Nombre_Completo', 'Nombre Completo', true) },
    columna('curp', 'CURP'),
    columna('Sexo', 'Sexo', false, 'Doble clic para cambiar (H/M)'),
    { titulo: 'Grupo', celda: celdaDeClase },
    { titulo: 'Tutor Detectado & Acceso', celda: celdaDelTutor },
    { titulo: 'Diagnóstico IA / Acciones', celda: diagnostico },
    { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => ESTADOS[estado] },
  ];
}
