import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Area } from '../../../area';
import { datos } from '../../../respuestas';
import { conceptoDe, libroDe } from '../../../tienda/cobranza/libro';
import { abrirCatalogo, enteroONada, siNo, texto, textoONada } from './catalogo';
import { exigirRegla, leerCiclo, leerDia, leerMonto } from './leer';

const CONFIGURACION = 'personal:cobranza_configuracion';

/** Codes and names tell records apart, however they are written. */
function exigirUnico<Uno extends object>(todos: Map<number, Uno>, uno: Uno, clave: keyof Uno, campo: keyof Uno) {
  const suyo = normalizarTextoBusqueda(uno[campo]);
  exigirRegla(suyo, 'Faltan datos obligatorios.');
  const otro = [...todos.values()].find(
    (cada) => cada[clave] !== uno[clave] && normalizarTextoBusqueda(cada[campo]) === suyo,
  );
  exigirRegla(!otro, `Ya existe un registro con «${uno[campo]}».`);
}

/** What the school charges for, and how it is paid. What is in use stays, out of use. */
export const catalogosDeCobranza: Area = (escuela) => {
  const { ruta, tienda } = escuela;
  const libro = () => libroDe(tienda);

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
      Monto_Base: (valor) => leerMonto(valor) ?? 0,
      Estado: (valor) => (valor === 'INACTIVO' ? 'INACTIVO' : 'ACTIVO'),
    },
    revisar(concepto) {
      exigirRegla(concepto.Nombre, 'El nombre es requerido.');
      exigirUnico(libro().conceptos, concepto, 'Id_Concepto', 'Codigo');
    },
    textos: {
      creado: 'Concepto creado',
      actualizado: 'Concepto actualizado',
      noExiste: 'Este concepto ya no existe.',
    },
    eliminar({ Id_Concepto, Nombre }) {
      const esSuyo = (uno: { Id_Concepto: number }) => uno.Id_Concepto === Id_Concepto;
      exigirRegla(!libro().cargos.some(esSuyo), `${Nombre} tiene cargos: no se puede eliminar.`);
      exigirRegla(
        ![...libro().conceptosCiclo.values()].some(esSuyo),
        `${Nombre} tiene montos asignados por ciclo: no se puede eliminar.`,
      );
      libro().conceptos.delete(Id_Concepto);
      return 'Concepto eliminado';
    },
  });

  abrirCatalogo(escuela, {
    camino: '/api/cobranza/config/metodos-pago',
    clave: 'Id_Metodo',
    registros: () => libro().metodos,
    leen: [CONFIGURACION],
    escribe: CONFIGURACION,
    campos: {
      Codigo: texto,
      Nombre: texto,
      Descripcion: textoONada,
      Tipo: texto,
      Comision_Porcentaje: leerMonto,
      Requiere_Referencia: siNo,
      Requiere_Comprobante: siNo,
      Orden: (valor) => enteroONada(valor) ?? 0,
      Activo: siNo,
    },
    revisar(metodo) {
      exigirUnico(libro().metodos, metodo, 'Id_Metodo', 'Codigo');
      exigirUnico(libro().metodos, metodo, 'Id_Metodo', 'Nombre');
    },
    textos: { creado: 'Método creado', actualizado: 'Método actualizado', noExiste: 'Este método ya no existe.' },
    listar: (todos) => todos.sort((uno, otro) => uno.Orden - otro.Orden),
    eliminar(metodo) {
      if (libro().pagos.some(({ Id_Metodo }) => Id_Metodo === metodo.Id_Metodo)) {
        metodo.Activo = false;
        return 'El método tiene pagos asociados: quedó inactivo';
      }
      libro().metodos.delete(metodo.Id_Metodo);
      return 'Método eliminado';
    },
  });

  abrirCatalogo(escuela, {
    camino: '/api/cobranza/config/cajas',
    clave: 'Id_Caja',
    registros: () => libro().cajas,
    leen: [CONFIGURACION],
    escribe: CONFIGURACION,
    campos: { Nombre: texto, Ubicacion: textoONada, Activa: siNo },
    revisar: (caja) => exigirUnico(libro().cajas, caja, 'Id_Caja', 'Nombre'),
    textos: { creado: 'Caja creada', actualizado: 'Caja actualizada', noExiste: 'Esta caja ya no existe.' },
    eliminar(caja) {
      if (libro().cortes.some(({ Id_Caja }) => Id_Caja === caja.Id_Caja)) {
        caja.Activa = false;
        return 'La caja tiene cortes asociados: quedó inactiva';
      }
      libro().cajas.delete(caja.Id_Caja);
      return 'Caja eliminada';
    },
  });

  abrirCatalogo(escuela, {
    camino: '/api/cobranza/config/tipos-descuento',
    clave: 'Id_Tipo_Descuento',
    registros: () => libro().tiposDescuento,
    leen: [CONFIGURACION],
    escribe: CONFIGURACION,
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
    revisar(tipo) {
      exigirRegla(tipo.Nombre, 'El nombre es requerido.');
      exigirUnico(libro().tiposDescuento, tipo, 'Id_Tipo_Descuento', 'Codigo');
    },
    textos: { creado: 'Tipo creado', actualizado: 'Tipo actualizado', noExiste: 'Este descuento ya no existe.' },
    eliminar(tipo) {
      if (libro().becas.some(({ Id_Tipo_Descuento }) => Id_Tipo_Descuento === tipo.Id_Tipo_Descuento)) {
        tipo.Activo = false;
        return 'El descuento tiene becas aplicadas: quedó inactivo';
      }
      libro().tiposDescuento.delete(tipo.Id_Tipo_Descuento);
      return 'Tipo de descuento eliminado';
    },
  });

  abrirCatalogo(escuela, {
    camino: '/api/cobranza/config/conceptos-ciclo',
    clave: 'Id',
    registros: () => libro().conceptosCiclo,
    leen: [CONFIGURACION],
    escribe: CONFIGURACION,
    campos: {
      Id_Concepto: Number,
      Id_Ciclo: texto,
      Monto: (valor) => leerMonto(valor) ?? 0,
      Fecha_Vencimiento_Mes: enteroONada,
      Activo: siNo,
    },
    revisar(uno) {
      exigirRegla(conceptoDe(tienda, uno), 'Este concepto ya no existe.');
      const { Id_Ciclo, Nombre_Ciclo } = leerCiclo(tienda, uno.Id_Ciclo);
      const otro = [...libro().conceptosCiclo.values()].find(
        (cada) => cada.Id !== uno.Id && cada.Id_Concepto === uno.Id_Concepto && cada.Id_Ciclo === Id_Ciclo,
      );
      exigirRegla(!otro, `El concepto ya tiene un monto en ${Nombre_Ciclo}.`);
    },
    textos: {
      creado: 'Concepto asignado al ciclo',
      actualizado: 'Concepto-ciclo actualizado',
      noExiste: 'Esta asignación ya no existe.',
    },
    listar: (todos, { id_ciclo }) => todos.filter(({ Id_Ciclo }) => !id_ciclo || Id_Ciclo === id_ciclo),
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
    eliminar(uno) {
      const cobrado = libro().cargos.some(
        ({ Id_Concepto, Id_Ciclo }) => Id_Concepto === uno.Id_Concepto && Id_Ciclo === uno.Id_Ciclo,
      );
      if (cobrado) {
        uno.Activo = false;
        return 'El concepto tiene cargos en este ciclo: quedó inactivo';
      }
      libro().conceptosCiclo.delete(uno.Id);
      return 'Asignación eliminada';
    },
  });

  ruta('GET', '/api/cobranza/metodos-pago', 'personal:cobranza_registro_pago', () =>
    datos([...libro().metodos.values()].filter(({ Activo }) => Activo).sort((uno, otro) => uno.Orden - otro.Orden)),
  );
  ruta('GET', '/api/cobranza/institucion', 'personal:cobranza_registro_pago', () =>
    datos({ Nombre_institucion: tienda.escuela.fullName, Direccion_institucion: tienda.escuela.location }),
  );
};
