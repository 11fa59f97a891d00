import { campo, casilla } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { fichaLateral } from '../../../pages/ficha';
import { barraDeFiltros, desplegable } from '../../../pages/filtros';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { pestanas } from '../../../pages/pestanas';
import { campoDeNumero } from '../../comun/campo-numero';
import { campoDeFecha, enPar } from '../../comun/campos-de-fecha';
import { tarjetaDeLista } from '../../comun/tarjeta';
import { campoDeMonto, campoDePorcentaje } from '../comun/campo-monto';
import { eleccion } from '../comun/eleccion';
import { A_FINANZAS, paginaDeCobranza } from '../comun/pagina';
import { TIPOS_DE_DESCUENTO, TIPOS_DE_METODO } from './textos';

interface Pestana {
  catalogo: string;
  titulo: string;
  texto: string;
  boton: string;
  filtros?: Markup;
}

const pestana = ({ catalogo, titulo, texto, boton, filtros }: Pestana) => ({
  id: `tab-${catalogo}`,
  idBoton: `ver-${catalogo}`,
  texto: titulo,
  contenido: tarjetaDeLista({
    titulo,
    texto,
    botones: html`<button type="button" id="nuevo-${catalogo}" class="tesmor-btn is-primary">${icono('add')}${boton}</button>`,
    contenido: html`${filtros}<div id="${catalogo}" class="mt-3"></div>`,
  }),
});

const ficha = (id: string, titulo: string, campos: Markup[]) =>
  fichaLateral({
    id,
    titulo,
    guardar: 'Guardar',
    campos: [html`<div class="grid gap-4">${campos}</div>`],
  });

const texto = (de: string, nombre: string, etiqueta: string, ejemplo: string, atributos?: Markup) =>
  campo({
    id: `${de}-${nombre}`,
    nombre,
    etiqueta,
    atributos: html`autocomplete="off" placeholder="${ejemplo}"${atributos && html` ${atributos}`}`,
  });

const OBLIGATORIO = html`required`;
const CODIGO = html`required maxlength="20"`;

const metodo = ficha('modal-metodo', 'Nuevo método de pago', [
  enPar(
    texto('metodo', 'codigo', 'Código *', 'EFECT', CODIGO),
    campoDeNumero({ id: 'metodo-orden', nombre: 'orden', etiqueta: 'Orden', atributos: html`value="0"` }),
  ),
  texto('metodo', 'nombre', 'Nombre *', 'Efectivo', OBLIGATORIO),
  texto('metodo', 'descripcion', 'Descripción', 'Pago en efectivo en ventanilla'),
  enPar(
    campo({
      id: 'metodo-tipo',
      nombre: 'tipo',
      etiqueta: 'Tipo *',
      opciones: TIPOS_DE_METODO,
      atributos: OBLIGATORIO,
    }),
    campoDePorcentaje({ id: 'metodo-comision', nombre: 'comision', etiqueta: 'Comisión %' }),
  ),
  casilla({ id: 'metodo-referencia', nombre: 'pideReferencia', etiqueta: 'Requiere referencia' }),
  casilla({ id: 'metodo-comprobante', nombre: 'pideComprobante', etiqueta: 'Requiere comprobante' }),
  casilla({ id: 'metodo-activo', nombre: 'activo', etiqueta: 'Activo', marcada: true }),
]);

const caja = ficha('modal-caja', 'Nueva caja', [
  texto('caja', 'nombre', 'Nombre *', 'Caja Principal', OBLIGATORIO),
  texto('caja', 'ubicacion', 'Ubicación', 'Recepción'),
  casilla({ id: 'caja-activa', nombre: 'activa', etiqueta: 'Caja activa', marcada: true }),
]);

const descuento = ficha('modal-descuento', 'Nuevo tipo de descuento', [
  enPar(
    texto('descuento', 'codigo', 'Código *', 'BEC-DEP', CODIGO),
    campo({
      id: 'descuento-tipo',
      nombre: 'tipo',
      etiqueta: 'Tipo *',
      opciones: TIPOS_DE_DESCUENTO,
      atributos: OBLIGATORIO,
    }),
  ),
  texto('descuento', 'nombre', 'Nombre *', 'Beca Deportiva', OBLIGATORIO),
  campo({
    id: 'descuento-descripcion',
    nombre: 'descripcion',
    etiqueta: 'Descripción',
    largo: true,
    atributos: html`rows="2" placeholder="Descripción del descuento..."`,
  }),
  casilla({ id: 'descuento-es-porcentaje', nombre: 'esPorcentaje', etiqueta: 'Es porcentaje', marcada: true }),
  enPar(
    campoDePorcentaje({ id: 'descuento-porcentaje', nombre: 'porcentaje', etiqueta: 'Porcentaje %' }),
    campoDeMonto({ id: 'descuento-monto', nombre: 'montoFijo', etiqueta: 'Monto fijo $' }),
  ),
  enPar(
    campoDeFecha('descuento-inicio', 'inicio', 'Vigencia inicio'),
    campoDeFecha('descuento-fin', 'fin', 'Vigencia fin'),
  ),
  html`<fieldset><legend class="text-sm font-semibold">Aplica a</legend>${[
    casilla({ id: 'descuento-inscripcion', nombre: 'enInscripcion', etiqueta: 'Inscripción' }),
    casilla({ id: 'descuento-colegiaturas', nombre: 'enColegiaturas', etiqueta: 'Colegiaturas', marcada: true }),
    casilla({ id: 'descuento-otros', nombre: 'enOtros', etiqueta: 'Otros' }),
  ]}</fieldset>`,
  casilla({ id: 'descuento-aprobacion', nombre: 'pideAprobacion', etiqueta: 'Req. Aprobación', marcada: true }),
  casilla({ id: 'descuento-activo', nombre: 'activo', etiqueta: 'Activo', marcada: true }),
]);

const monto = ficha('modal-concepto-ciclo', 'Asignar concepto a ciclo', [
  eleccion('monto', 'concepto'),
  eleccion('monto', 'ciclo'),
  campoDeMonto({
    id: 'monto-monto',
    nombre: 'monto',
    etiqueta: 'Monto para este ciclo *',
    atributos: OBLIGATORIO,
  }),
  campoDeNumero({
    id: 'monto-dia',
    nombre: 'diaDeVencimiento',
    etiqueta: 'Día vencimiento (mes)',
    minimo: 1,
    maximo: 31,
    atributos: html`placeholder="Ej: 15"`,
  }),
  casilla({ id: 'monto-activo', nombre: 'activo', etiqueta: 'Activo', marcada: true }),
]);

export default paginaDeCobranza({
  modulo: 'configuracion',
  title: 'Tesmor - Cobranza',
  contenido: html`
${encabezado({
  titulo: 'Configuración de cobranza',
  texto: 'Administra métodos de pago, cajas receptoras, tipos de descuento y convenios',
  insignia: { texto: 'Catálogos del sistema' },
  volver: A_FINANZAS,
})}
${pestanas('Catálogos de cobranza', [
  pestana({
    catalogo: 'metodos-pago',
    titulo: 'Métodos de pago',
    texto: 'Configura los Métodos de pago disponibles para los cobros',
    boton: 'Nuevo método',
  }),
  pestana({
    catalogo: 'cajas',
    titulo: 'Cajas',
    texto: 'Administra las cajas registradoras del plantel',
    boton: 'Nueva caja',
  }),
  pestana({
    catalogo: 'tipos-descuento',
    titulo: 'Becas / Descuentos',
    texto: 'Configura los tipos de becas y descuentos disponibles',
    boton: 'Nuevo tipo',
  }),
  pestana({
    catalogo: 'conceptos-ciclo',
    titulo: 'Conceptos por ciclo',
    texto: 'Asigna montos específicos a Conceptos por Ciclo escolar',
    boton: 'Asignar concepto',
    filtros: barraDeFiltros('filtros-ciclo', [
      desplegable({ nombre: 'ciclo', todos: 'Todos los ciclos', catalogo: 'ciclos' }),
    ]),
  }),
])}
${metodo}
${caja}
${descuento}
${monto}`,
});
