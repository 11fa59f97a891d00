import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { campoDeNumero } from '../comun/campo-numero';
import { campoDeFecha, enPar } from '../comun/campos-de-fecha';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';

const cabeza = encabezado({
  sobre: 'Temporalidad y calificaciones',
  titulo: 'Ciclos escolares',
  texto: 'Administración del ciclo activo, períodos de evaluación y límites de captura',
  volver: AL_PANEL,
  acciones: [{ id: 'nuevo-ciclo', icono: 'add', texto: 'Nuevo ciclo', principal: true }],
});

const detalle = html`
<section id="detalle" class="tesmor-card is-list pb-3" aria-label="Ciclo seleccionado">
<div id="sin-ciclo" class="tesmor-empty">${icono('calendar_month')}<h2>Selecciona un ciclo</h2><p class="text-sm">Haz clic en un ciclo escolar para ver sus períodos y configuración</p></div>
<div id="ciclo" class="hidden">
<div class="flex flex-wrap items-center justify-between gap-3 p-4"><div class="min-w-0 wrap-anywhere"><h2 class="text-lg">Períodos del ciclo</h2><p id="ciclo-nombre" class="font-semibold"></p><p id="ciclo-fechas" class="text-sm text-ink-2"></p></div>
<div class="flex flex-wrap gap-2"><button type="button" id="editar-ciclo" class="tesmor-btn">${icono('edit')}Editar ciclo</button><button type="button" id="agregar-periodo" class="tesmor-btn">${icono('add')}Agregar período</button></div></div>
<div id="periodos"></div>
</div>
</section>`;

const fichaDeCiclo = fichaLateral({
  id: 'ficha-ciclo',
  titulo: 'Nuevo ciclo escolar',
  guardar: 'Guardar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'nombre-del-ciclo',
        nombre: 'nombre',
        etiqueta: 'Nombre del Ciclo *',
        atributos: html`required placeholder="Ej: 2026-2027"`,
      }),
      enPar(campoDeFecha('ciclo-inicio', 'inicio', 'Fecha Inicio *'), campoDeFecha('ciclo-fin', 'fin', 'Fecha Fin *')),
      enPar(
        campoDeFecha('ciclo-inicio-inscripciones', 'inicioInscripciones', 'Inicio Inscripciones'),
        campoDeFecha('ciclo-fin-inscripciones', 'finInscripciones', 'Fin Inscripciones'),
      ),
      campo({
        id: 'ciclo-descripcion',
        nombre: 'descripcion',
        etiqueta: 'Descripción',
        largo: true,
        atributos: html`rows="2" placeholder="Descripción opcional del ciclo escolar"`,
      }),
      enPar(
        campo({
          id: 'ciclo-periodos',
          nombre: 'periodosPlaneados',
          etiqueta: 'Períodos',
          opciones: [
            ['2', '2 - Semestres'],
            ['3', '3 - Cuatrimestres'],
            ['4', '4 - Trimestres'],
            ['5', '5 - Bimestres'],
          ],
        }),
        campo({
          id: 'ciclo-nivel',
          nombre: 'nivel',
          etiqueta: 'Nivel Educativo',
          opciones: [
            ['AMBOS', 'Ambos'],
            ['BACHILLERATO', 'Bachillerato'],
            ['TECNICO', 'Técnico'],
          ],
        }),
      ),
    ]}</div>`,
  ],
});

const fichaDePeriodo = fichaLateral({
  id: 'ficha-periodo',
  titulo: 'Nuevo período',
  guardar: 'Agregar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'periodo-nombre',
        nombre: 'nombre',
        etiqueta: 'Nombre del período *',
        ayuda: 'Revisa los datos: después no se pueden cambiar.',
        atributos: html`required placeholder="Ej: Primer Parcial, Examen Final"`,
      }),
      campo({
        id: 'periodo-tipo',
        nombre: 'tipo',
        etiqueta: 'Tipo de período *',
        opciones: [['', 'Cargando tipos...']],
        atributos: html`required`,
      }),
      campoDeNumero({
        id: 'periodo-numero',
        nombre: 'numero',
        etiqueta: 'Número de período *',
        minimo: 1,
        atributos: html`required`,
      }),
      enPar(
        campoDeFecha('periodo-inicio', 'inicio', 'Fecha de inicio *'),
        campoDeFecha('periodo-fin', 'fin', 'Fecha de fin *'),
      ),
      campoDeFecha('periodo-limite', 'limite', 'Límite de captura'),
      campoDeNumero({
        id: 'periodo-peso',
        nombre: 'peso',
        etiqueta: 'Peso promedio (%)',
        minimo: 0,
        maximo: 100,
        decimales: 1,
        atributos: html`value="100"`,
      }),
    ]}</div>`,
  ],
});

export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19" aria-label="Resumen"></section>
<div class="grid items-start gap-4 lg:grid-cols-2">
<div class="grid gap-4">
<section id="avance" class="min-h-48 rounded-card bg-deep p-4 text-on-deep" aria-label="Ciclo lectivo activo"></section>
${tarjetaDeLista({ titulo: 'Ciclos escolares', contenido: html`<div id="ciclos" class="mt-3"></div>` })}
</div>
${detalle}
</div>
${fichaDeCiclo}
${fichaDePeriodo}`;
