import { html } from 'lit-html';
import { coincide } from '../../../runtime/formato/busqueda';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { escribirMonto, leerMonto } from '../../../runtime/formato/monto';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { insignia } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import { alPedirNuevo } from '../../comun/atajos';
import { prepararCatalogo } from '../../comun/catalogo';
import { type Concepto, eliminarConcepto, guardarConcepto, pedirConceptos } from '../../comun/datos/cobranza/conceptos';
import { explicando } from '../comun/explicar';
import { mostrarCifras } from './cifras';
import { interruptor } from './interruptor';
import { estadoDe, nombreDe, tipoDe } from './nombres';

const columnas: Columna<Concepto>[] = [
  { titulo: 'Código', celda: ({ codigo }) => codigo || '-' },
  {
    papel: 'nombre',
    titulo: 'Concepto',
    celda: (concepto) =>
      html`${nombreDe(concepto)}<span class="block text-sm font-normal text-ink-2">${concepto.descripcion}</span>`,
  },
  { titulo: 'Tipo', celda: tipoDe },
  { papel: 'cifra', titulo: 'Monto', celda: ({ monto }) => formatearMoneda(monto) },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: (concepto) => insignia(estadoDe(concepto), concepto.activo ? 'ok' : undefined),
  },
];

function encuentra(concepto: Concepto, buscado: string): boolean {
  const { codigo, nombre, descripcion, monto } = concepto;
  return coincide(buscado, codigo, nombre, descripcion, tipoDe(concepto), formatearMoneda(monto), estadoDe(concepto));
}

iniciarPantalla(() => {
  mostrarCifras();
  const catalogo = prepararCatalogo<Concepto>('conceptos', {
    pedir: pedirConceptos,
    clave: ({ id }) => id,
    nombre: nombreDe,
    cosas: 'conceptos',
    filtros: 'filtros',
    aqui: { buscar: encuentra },
    alRecibir: mostrarCifras,
    vista: { columnas, mas: interruptor },
    vacio: {
      title: 'No hay conceptos registrados',
      description: 'Crea el primer concepto para comenzar a emitir cargos y registrar cobros escolares.',
      actionText: 'Crear nuevo concepto',
    },
    titulo: (concepto) => (concepto ? 'Editar concepto' : 'Nuevo concepto'),
    campos: ({ monto, tipo, ...otros }) => ({
      ...otros,
      monto: escribirMonto(monto || undefined),
      tipo: tipo || 'COLEGIATURA',
    }),
    async guardar({ codigo = '', nombre = '', descripcion = '', tipo = '', monto, activo }, concepto) {
      const datos = { codigo, nombre, descripcion, tipo, monto: leerMonto(monto) ?? 0, activo: Boolean(activo) };
      await guardarConcepto(datos, concepto?.id);
      return concepto ? 'Concepto actualizado correctamente' : 'Concepto creado correctamente';
    },
    eliminar: (concepto) => ({
      titulo: '¿Eliminar concepto?',
      contenido: html`
        <p>Se eliminará permanentemente el concepto <strong>"${concepto.nombre}"</strong>.</p>
        <p class="mt-2 text-sm text-ink-2">Si tiene cargos o asignaciones por ciclo, no podrá eliminarse.</p>`,
      hacer: () => explicando('eliminar', eliminarConcepto(concepto)),
      hecho: (mensaje) => mensaje || 'Concepto eliminado',
    }),
  });
  alPedirNuevo(() => catalogo.abrir());
});
