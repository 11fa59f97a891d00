/*
 * Opens the treasury's catalogues as web routes: each call to abrirCatalogo describes one of them,
 * and the shared code answers listing, saving and deleting from that description. A body passes
 * through the readers in campos, then the unicos check, then revisar, and only then reaches the
 * map that registros gives. A deletion first asks enUso; a record in use goes to retirar, which
 * refuses for concepts and switches the record off in the other catalogues. The last two routes
 * only read, and serve the cash desk.
 */
import type { Area } from '../../../area';
import { datos, Rechazo } from '../../../respuestas';
import { conceptoDe, libroDe } from '../../../tienda/cobranza/libro';
import { exigirRegla } from '../../leer';
import { abrirCatalogo, enteroONada, siNo, texto, textoONada } from './catalogo';
import { leerCiclo, leerDia, leerMonto } from './leer';

const CONFIGURACION = 'personal:cobranza_configuracion';
/**
 * Spread into a catalogue whose reading and writing both need the configuration permission; the
 * others spell out wider reading lists.
 */
const AL_CONFIGURAR = { leen: [CONFIGURACION], escribe: CONFIGURACION } as const;

/** Catalogues of the treasury: concepts, prices, ways to pay, desks, discounts. */
export const catalogosDeCobranza: Area = (escuela) => {
  const { ruta, tienda } = escuela;
  // A function and not a value, so each request asks for the ledger again instead of keeping the
  // one found when the routes were opened.
  const libro = () => libroDe(tienda);
  // The spread makes a new array, so sorting leaves the map as it was. Methods with the same Orden
  // keep the order of the map.
  const metodosEnOrden = () => [...libro().metodos.values()].sort((uno, otro) => uno.Orden - otro.Orden);

  abrirCatalogo(escuela, {
    camino: '/api/cobranza/conceptos',
    clave: 'Id_Concepto',
    registros: () => libro().conceptos,
    leen: ['personal:cobranza_conceptos', 'personal:cobranza_cargos', 'personal:cobranza_cargos_lote', CONFIGURACION],
    escribe: 'personal:cobranza_conceptos',
    campos: {
      Codigo: texto,
      Nombre: texto,
      Descripcion: texto,
      Tipo: texto,
      // A missing amount is stored as 0 on creation. In an update that leaves the field out this
      // reader isn't called and the old amount stays.
      Monto_Base: (valor) => leerMonto(valor) ?? 0,
      // Only the exact text 'INACTIVO' switches a concept off; anything else in the field, even
      // 'inactivo', is stored as 'ACTIVO'.
      Estado: (valor) => (valor === 'INACTIVO' ? 'INACTIVO' : 'ACTIVO'),
    },
    unicos: ['Codigo'],
    // The unicos check also refuses empty values, but it covers only Codigo here, so the name
    // needs a check of its own.
    revisar: ({ Nombre }) => exigirRegla(Nombre, 'El nombre es requerido.'),
    textos: {
      creado: 'Concepto creado',
      actualizado: 'Concepto actualizado',
      eliminado: 'Concepto eliminado',
      noExiste: 'Este concepto ya no existe.',
    },
    // A charge counts in whatever state it is, and so does an amount set for a cycle, even an
    // inactive one.
    enUso: ({ Id_Concepto }) =>
      [...libro().cargos, ...libro().conceptosCiclo.values()].some((uno) => uno.Id_Concepto === Id_Concepto),
    // Throwing leaves the concept untouched: the route neither deletes it nor reports success.
    retirar({ Nombre }) {
      throw new Rechazo('CONFLICTO', `${Nombre} tiene cargos o montos asignados por ciclo: no se puede eliminar.`);
    },
  });

  abrirCatalogo(escuela, {
    ...AL_CONFIGURAR,
    camino: '/api/cobranza/config/metodos-pago',
    clave: 'Id_Metodo',
    registros: () => libro().metodos,
    campos: {
      Codigo: texto,
      Nombre: texto,
      Descripcion: textoONada,
      Tipo: texto,
      Comision_Porcentaje: leerMonto,
      Requiere_Referencia: siNo,
      Requiere_Comprobante: siNo,
      // enteroONada turns 0 into null as well as unreadable text, and ?? 0 brings both back to 0,
      // so the sort has a number to subtract.
      Orden: (valor) => enteroONada(valor) ?? 0,
      Activo: siNo,
    },
    unicos: ['Codigo', 'Nombre'],
    textos: {
      creado: 'Método creado',
      actualizado: 'Método actualizado',
      eliminado: 'Método eliminado',
      noExiste: 'Este método ya no existe.',
    },
    listar: metodosEnOrden,
    enUso: ({ Id_Metodo }) => libro().pagos.some((pago) => pago.Id_Metodo === Id_Metodo),
    // Changes the very record that the map holds, so no set is needed. Past payments still find
    // their method, while the cash desk's list leaves it out.
    retirar(metodo) {
      metodo.Activo = false;
      return 'El método tiene pagos asociados: quedó inactivo';
    },
  });

  abrirCatalogo(escuela, {
    leen: [CONFIGURACION, 'personal:cobranza_corte_caja'],
    escribe: CONFIGURACION,
    camino: '/api/cobranza/config/cajas',
    clave: 'Id_Caja',
    registros: () => libro().cajas,
    campos: { Nombre: texto, Ubicacion: textoONada, Activa: siNo },
    unicos: ['Nombre'],
    textos: {
      creado: 'Caja creada',
      actualizado: 'Caja actualizada',
      eliminado: 'Caja eliminada',
      noExiste: 'Esta caja ya no existe.',
    },
    enUso: ({ Id_Caja }) => libro().cortes.some((corte) => corte.Id_Caja === Id_Caja),
    retirar(caja) {
      caja.Activa = false;
      return 'La caja tiene cortes asociados: quedó inactiva';
    },
  });

  abrirCatalogo(escuela, {
    ...AL_CONFIGURAR,
    camino: '/api/cobranza/config/tipos-descuento',
    clave: 'Id_Tipo_Descuento',
    registros: () => libro().tiposDescuento,
    campos: {
      Codigo: texto,
      Tipo: texto,
      Nombre: texto,
      Descripcion: textoONada,
      Es_Porcentaje: siNo,
      Porcentaje: leerMonto,
      Monto_Fijo: leerMonto,
      Fecha_Vigencia_Inicio: leerDia,
      Fecha_Vigencia_Fin: leerDia,
      Aplica_Inscripcion: siNo,
      Aplica_Colegiaturas: siNo,
      Aplica_Otros: siNo,
      Requiere_Aprobacion: siNo,
      Activo: siNo,
    },
    unicos: ['Codigo'],
    revisar: ({ Nombre }) => exigirRegla(Nombre, 'El nombre es requerido.'),
    textos: {
      creado: 'Tipo creado',
      actualizado: 'Tipo actualizado',
      eliminado: 'Tipo de descuento eliminado',
      noExiste: 'Este descuento ya no existe.',
    },
    enUso: ({ Id_Tipo_Descuento }) => libro().becas.some((beca) => beca.Id_Tipo_Descuento === Id_Tipo_Descuento),
    retirar(tipo) {
      tipo.Activo = false;
      return 'El descuento tiene becas aplicadas: quedó inactivo';
    },
  });

  abrirCatalogo(escuela, {
    leen: [CONFIGURACION, 'personal:cobranza_cargos', 'personal:cobranza_cargos_lote'],
    escribe: CONFIGURACION,
    camino: '/api/cobranza/config/conceptos-ciclo',
    clave: 'Id',
    registros: () => libro().conceptosCiclo,
    campos: {
      Id_Concepto: Number,
      Id_Ciclo: texto,
      Monto: (valor) => leerMonto(valor) ?? 0,
      Fecha_Vencimiento_Mes: enteroONada,
      Activo: siNo,
    },
    unicos: [],
    // The rule is about a pair of fields, which unicos can't express. Comparing Id lets a record
    // be saved over itself: a second record for the same concept and cycle is refused, a new Monto
    // on the first is not.
    revisar({ Id, Id_Concepto, Id_Ciclo }) {
      exigirRegla(conceptoDe(tienda, { Id_Concepto }), 'Este concepto ya no existe.');
      const { Nombre_Ciclo } = leerCiclo(tienda, Id_Ciclo);
      const otro = [...libro().conceptosCiclo.values()].find(
        (uno) => uno.Id !== Id && uno.Id_Concepto === Id_Concepto && uno.Id_Ciclo === Id_Ciclo,
      );
      exigirRegla(!otro, `El concepto ya tiene un monto en ${Nombre_Ciclo}.`);
    },
    textos: {
      creado: 'Concepto asignado al ciclo',
      actualizado: 'Concepto-ciclo actualizado',
      eliminado: 'Asignación eliminada',
      noExiste: 'Esta asignación ya no existe.',
    },
    // A query without id_ciclo, or with an empty one, lists the assignments of all cycles.
    listar: (todos, { id_ciclo }) => todos.filter(({ Id_Ciclo }) => !id_ciclo || Id_Ciclo === id_ciclo),
    // Builds a new object, so the names that are looked up for display never enter the stored
    // record. They are undefined if the concept or cycle isn't found.
    ver(uno) {
      const concepto = conceptoDe(tienda, uno);
      return {
        ...uno,
        Concepto_Nombre: concepto?.Nombre,
        Concepto_Codigo: concepto?.Codigo,
        Monto_Base: concepto?.Monto_Base,
        Ciclo_Nombre: tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === uno.Id_Ciclo)?.Nombre_Ciclo,
      };
    },
    // Both fields must match: charges for the same concept in another cycle don't keep this
    // assignment from being deleted.
    enUso: ({ Id_Concepto, Id_Ciclo }) =>
      libro().cargos.some((cargo) => cargo.Id_Concepto === Id_Concepto && cargo.Id_Ciclo === Id_Ciclo),
    retirar(uno) {
      uno.Activo = false;
      return 'El concepto tiene cargos en este ciclo: quedó inactivo';
    },
  });

  const enCaja = ['personal:cobranza_registro_pago', 'personal:cobranza_corte_caja'] as const;
  // Unlike the configuration list, this one leaves out inactive methods, in the same order.
  ruta('GET', '/api/cobranza/metodos-pago', enCaja, () => datos(metodosEnOrden().filter(({ Activo }) => Activo)));
  ruta('GET', '/api/cobranza/institucion', 'personal:cobranza_registro_pago', () =>
    datos({ Nombre_institucion: tienda.escuela.fullName, Direccion_institucion: tienda.escuela.location }),
  );
};
