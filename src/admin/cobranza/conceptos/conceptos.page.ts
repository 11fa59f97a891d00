import { campo, casilla } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { fichaLateral } from '../../../pages/ficha';
import { barraDeFiltros, buscador } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { enPar } from '../../comun/campos-de-fecha';
import { campoDeMonto } from '../comun/campo-monto';
import { A_FINANZAS, paginaDeCobranza } from '../comun/pagina';
import { TIPOS } from './tipos';

const cabeza = encabezado({
  titulo: 'Conceptos de cobro',
  texto: 'Catálogo de colegiaturas, inscripciones, servicios y aranceles escolares',
  insignia: { texto: 'Catálogo financiero' },
  volver: A_FINANZAS,
  acciones: [{ id: 'nuevo-conceptos', icono: 'add', texto: 'Nuevo concepto', principal: true }],
});

const ficha = fichaLateral({
  id: 'ficha-conceptos',
  titulo: 'Nuevo concepto',
  guardar: 'Guardar',
  campos: [
    html`<div class="grid gap-4">${[
      enPar(
        campo({
          id: 'concepto-codigo',
          nombre: 'codigo',
          etiqueta: 'Código *',
          atributos: html`required data-falta="El código es requerido" maxlength="20" autocomplete="off" placeholder="COL-2024"`,
        }),
        campoDeMonto({ id: 'concepto-monto', nombre: 'monto', etiqueta: 'Monto *', mayorQueCero: true }),
      ),
      campo({
        id: 'concepto-nombre',
        nombre: 'nombre',
        etiqueta: 'Nombre del concepto *',
        atributos: html`required data-falta="El nombre es requerido" autocomplete="off" placeholder="Ej: Colegiatura Enero"`,
      }),
      campo({
        id: 'concepto-descripcion',
        nombre: 'descripcion',
        etiqueta: 'Descripción',
        largo: true,
        atributos: html`rows="2" placeholder="Descripción opcional del concepto..."`,
      }),
      campo({ id: 'concepto-tipo', nombre: 'tipo', etiqueta: 'Tipo *', opciones: TIPOS, atributos: html`required` }),
      casilla({ id: 'concepto-activo', nombre: 'activo', etiqueta: 'Concepto activo', marcada: true }),
    ]}</div>`,
  ],
});

export default paginaDeCobranza({
  modulo: 'conceptos',
  title: 'Tesmor - Conceptos de cobro',
  contenido: html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19 narrow:min-h-12.5" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Conceptos">
${barraDeFiltros('filtros', [buscador({ nombre: 'buscar', ejemplo: 'Buscar concepto...' })])}
<div id="conceptos"></div>
</section>
${ficha}`,
});
