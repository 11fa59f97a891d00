import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { fichaLateral } from '../../../pages/ficha';
import { barraDeFiltros, buscador, desplegable, masFiltros } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { campoDeFecha, enPar } from '../../comun/campos-de-fecha';
import { campoDeMonto } from '../comun/campo-monto';
import { eleccion } from '../comun/eleccion';
import { A_FINANZAS, paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  sobre: 'Facturación y cobro',
  titulo: 'Cargos',
  texto: 'Consulta, filtra y registra cargos ordinarios y retroactivos a cuentas de alumnos',
  volver: A_FINANZAS,
  acciones: [{ id: 'nuevo-cargo', icono: 'add', texto: 'Cargo retroactivo', principal: true }],
});

const ESTADOS = [
  ['PENDIENTE', 'Pendiente'],
  ['PARCIAL', 'Parcial'],
  ['PAGADO', 'Pagado'],
  ['CANCELADO', 'Cancelado'],
  ['VENCIDO', 'Vencido'],
] as const;

const filtros = barraDeFiltros('filtros', [
  buscador({ nombre: 'alumno', ejemplo: 'Nombre o Nro. de control', leyenda: 'Buscar alumno' }),
  masFiltros([
    desplegable({ nombre: 'ciclo', todos: 'Todos los ciclos', catalogo: 'ciclos' }),
    desplegable({ nombre: 'concepto', todos: 'Todos los conceptos', catalogo: 'conceptos' }),
    desplegable({ nombre: 'estado', todos: 'Todos los estados', opciones: ESTADOS }),
  ]),
]);

const retroactivo = fichaLateral({
  id: 'retroactivo',
  titulo: 'Registrar Cargo retroactivo',
  guardar: 'Registrar cargo',
  campos: [
    html`<p class="mb-4 text-sm text-ink-2">Permite registrar un cargo que no se generó en su momento</p>
<div class="grid gap-4"><div><div class="relative">${campo({
      id: 'retroactivo-alumno',
      nombre: 'alumno',
      etiqueta: 'Alumno *',
      atributos: html`autocomplete="off" placeholder="Buscar por nombre o Nro. de control..."`,
    })}<div id="retroactivo-hallados" class="tesmor-card hidden absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
<p id="retroactivo-elegido" class="mt-1 text-sm font-semibold text-ok-ink" role="status"></p></div>${[
      eleccion('retroactivo', 'concepto'),
      eleccion('retroactivo', 'ciclo'),
      campoDeMonto({
        id: 'retroactivo-monto',
        nombre: 'monto',
        etiqueta: 'Monto (dejar vacío para usar el del concepto)',
      }),
    ]}${enPar(
      campoDeFecha('retroactivo-fecha', 'fecha', 'Fecha de cargo'),
      campoDeFecha('retroactivo-vence', 'vence', 'Fecha vencimiento'),
    )}${campo({
      id: 'retroactivo-descripcion',
      nombre: 'descripcion',
      etiqueta: 'Descripción / Motivo',
      largo: true,
      atributos: html`rows="2" placeholder="Ej: Cargo retroactivo de mensualidad enero 2026"`,
    })}</div>`,
  ],
});

const edicion = fichaLateral({
  id: 'edicion',
  titulo: 'Editar cargo',
  guardar: 'Guardar cambios',
  campos: [
    html`<p class="text-sm text-ink-2">Solo se pueden Editar cargos en estado PENDIENTE</p>
<div id="edicion-cargo" class="my-4"></div>
<div class="grid gap-4">${[
      campoDeMonto({ id: 'edicion-monto', nombre: 'monto', etiqueta: 'Monto original', mayorQueCero: true }),
      campoDeFecha('edicion-vence', 'vence', 'Fecha de vencimiento'),
      campo({
        id: 'edicion-observaciones',
        nombre: 'observaciones',
        etiqueta: 'Observaciones',
        largo: true,
        atributos: html`rows="2" placeholder="Motivo de la edición..."`,
      }),
    ]}</div>`,
  ],
});

export default paginaDeCobranza({
  modulo: 'cargos',
  title: 'Tesmor - Gestión de cargos',
  contenido: html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19 narrow:min-h-12.5" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Cargos">
${filtros}
<div id="cargos"></div>
</section>
${retroactivo}
${edicion}`,
});
