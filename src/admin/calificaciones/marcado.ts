import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { campoDeNumero } from '../comun/campo-numero';
import { campoDeFecha, enPar } from '../comun/campos-de-fecha';
import { franja } from '../comun/franja';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';

const cabeza = encabezado({
  sobre: 'Acreditación y rendimiento',
  titulo: 'Calificaciones',
  texto: 'Monitoreo del rendimiento académico, índice de reprobación y control de períodos',
  volver: AL_PANEL,
  acciones: [{ id: 'nuevo-periodo', icono: 'add', texto: 'Nuevo período', principal: true }],
});

const acreditacion = franja({
  sobre: 'Acreditación institucional',
  titulo: 'Acreditación académica y tasa de aprobación',
  texto: 'Correlación directa entre regularidad de asistencia y desempeño en evaluaciones',
  cifra: { id: 'titular', valor: 'Sincronizado', detalle: 'Cierre de notas abierto' },
  oscura: true,
});

const ficha = fichaLateral({
  id: 'ficha-periodo',
  titulo: 'Nuevo período',
  guardar: 'Crear período',
  campos: [
    html`<div class="grid gap-4">${[
      html`<p class="text-sm text-ink-2">Ciclo escolar: <strong id="periodo-ciclo" role="status"></strong></p>`,
      campo({
        id: 'periodo-nombre',
        nombre: 'nombre',
        etiqueta: 'Nombre *',
        ayuda: 'Revisa los datos: después no se pueden cambiar.',
        atributos: html`required placeholder="Ej: Primer Parcial"`,
      }),
      campoDeNumero({
        id: 'periodo-numero',
        nombre: 'numero',
        etiqueta: 'Número de período *',
        minimo: 1,
        maximo: 10,
        atributos: html`required value="1"`,
      }),
      enPar(
        campoDeFecha('periodo-inicio', 'inicio', 'Fecha de inicio *'),
        campoDeFecha('periodo-fin', 'fin', 'Fecha de fin *'),
      ),
      campoDeFecha('periodo-limite', 'limite', 'Fecha límite de captura'),
    ]}</div>`,
  ],
});

export const pantalla = html`
${cabeza}
${acreditacion}
<section id="cifras" class="mb-4 min-h-19" aria-label="Resumen"></section>
${tarjetaDeLista({ titulo: 'Períodos de evaluación', contenido: html`<div id="periodos" class="tesmor-long mt-3"></div>` })}
<div class="mt-4 grid gap-4 lg:grid-cols-2">
${tarjetaDeGrafica({ id: 'mejores-promedios', titulo: 'Mejores promedios por materia' })}
${tarjetaDeGrafica({ id: 'mas-reprobados', titulo: 'Materias con más reprobados' })}
</div>
${ficha}`;
