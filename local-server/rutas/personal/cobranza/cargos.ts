/*
 * Lists, creates, edits and deletes charges, and charges whole groups of students in one go. A
 * charge exists in two forms here: the stored `Cargo` in the ledger, and the `Saldo` from
 * `cargosDe`, which also tells what is still owed. Filters, state checks and the search for
 * duplicates use the `Saldo`, while edits and deletions go to the `Cargo`. The lot routes share
 * `leerLote`, so the preview and the real run pick their students by the same rules.
 */
import { coincide } from '../../../../src/runtime/formato/busqueda';
import type { Area } from '../../../area';
import type { Cargo } from '../../../modelo/cobranza';
import { datos, exito } from '../../../respuestas';
import {
  borrarCargo,
  cobrarLote,
  cobrarYAvisar,
  conBeca,
  corregirCargo,
  type Lote,
  periodoQueLeFalta,
  precioDe,
  repartirLote,
} from '../../../tienda/cobranza/cargos';
import { cargosDe, conceptoDe, libroDe, type Saldo, sumarPesos } from '../../../tienda/cobranza/libro';
import { enOrdenDeLista } from '../../../tienda/tienda';
import { estadoDe } from '../../../vistas/cobranza';
import { vistaCargos, vistaDestinatario, vistaResumenDeCargos } from '../../../vistas/personal/cobranza/cargos';
import { exigirRegla, idDe, leerAlumnos, textoDe } from '../../leer';
import { exigirSinPagoEnProceso, leerCiclo, leerDeudor, leerDia, leerMonto } from './leer';

type Cuerpo = Record<string, unknown>;

const CARGOS = 'personal:cobranza_cargos';
const LOTE = 'personal:cobranza_cargos_lote';

/** Charges to students: one by one, or a whole grade at once. */
export const cargos: Area = ({ ruta, tienda }) => {
  function leerConcepto(valor: unknown) {
    const concepto = conceptoDe(tienda, { Id_Concepto: idDe(valor) });
    exigirRegla(concepto, 'Este concepto ya no existe.');
    exigirRegla(concepto.Estado === 'ACTIVO', `${concepto.Nombre} está inactivo.`);
    return concepto;
  }

  // A filter that is missing or empty lets every charge through, and those given must all match.
  function filtrar({ id_ciclo, id_concepto, estado, busqueda = '' }: Record<string, string | undefined>): Saldo[] {
    // `VENCIDO` is asked of the balance's own flag, while any other state is compared with what
    // `estadoDe` makes of the charge.
    const enEstado = (cargo: Saldo) => (estado === 'VENCIDO' ? cargo.vencido : estadoDe(cargo) === estado);
    const hallado = ({ Id_Alumnado }: Saldo) => {
      // A charge whose student is not in the store is searched as empty text instead of failing
      // the whole list.
      const alumno = tienda.alumnos.get(Id_Alumnado);
      return coincide(busqueda, alumno?.Nombre_Completo ?? '', alumno?.Nro_de_Control ?? '');
    };
    return cargosDe(tienda).filter(
      (cargo) =>
        (!id_ciclo || cargo.Id_Ciclo === id_ciclo) &&
        (!id_concepto || cargo.Id_Concepto === Number(id_concepto)) &&
        (!estado || enEstado(cargo)) &&
        (!busqueda || hallado(cargo)),
    );
  }

  /** Finds a charge that may still change: nobody has paid anything for it. */
  function leerPendiente(id: string, queHacer: string): Cargo {
    const cargo = cargosDe(tienda).find(({ Id_Cargo }) => Id_Cargo === idDe(id));
    exigirRegla(cargo, 'Este cargo ya no existe.');
    const estado = estadoDe(cargo);
    exigirRegla(estado === 'PENDIENTE', `El cargo está ${estado}: solo se pueden ${queHacer} cargos PENDIENTE.`);
    // A charge can be `PENDIENTE` while a payment for it is still under way, and then it must not
    // change either.
    exigirSinPagoEnProceso(tienda, cargo);
    // Goes back to the ledger for the stored charge, because the `Saldo` found above served just
    // to judge its state.
    return libroDe(tienda).cargos.find(({ Id_Cargo }) => Id_Cargo === cargo.Id_Cargo) as Cargo;
  }

  ruta('GET', '/api/cobranza/cargos', CARGOS, ({ consulta }) => {
    const hallados = filtrar(consulta);
    // Latest day first, and on the same day the higher id first: charges 7 and 9 of 20 August and
    // 8 of 21 August come out as 8, 9, 7.
    const enOrden = hallados.toSorted(
      (uno, otro) => otro.Fecha_Cargo.localeCompare(uno.Fecha_Cargo) || otro.Id_Cargo - uno.Id_Cargo,
    );
    return { ...datos(vistaCargos(tienda, enOrden)), resumen: vistaResumenDeCargos(hallados) };
  });

  ruta('POST', '/api/cobranza/cargos', CARGOS, ({ cuerpo }) => {
    const alumno = leerDeudor(tienda, cuerpo.id_alumnado);
    const concepto = leerConcepto(cuerpo.id_concepto);
    const { Id_Ciclo } = leerCiclo(tienda, cuerpo.id_ciclo);
    // Gathered before the charge itself, because the price, the scholarship and the period are all
    // worked out from it.
    const deQue = { concepto, Id_Ciclo, Fecha_Vencimiento: leerDia(cuerpo.fecha_vencimiento) };
    const Descripcion = textoDe(cuerpo.descripcion);
    const Fecha_Cargo = leerDia(cuerpo.fecha_cargo) ?? tienda.reloj.hoy();
    // An amount typed by the office stands as given; without one, the price is taken and the
    // student's scholarship applied to it. These fields are also what the duplicate check below
    // compares, so a field added here makes that check stricter.
    const nuevo = {
      Id_Alumnado: alumno.Id_Alumnado,
      Id_Concepto: concepto.Id_Concepto,
      Id_Ciclo,
      Fecha_Vencimiento: deQue.Fecha_Vencimiento,
      Fecha_Cargo,
      Monto: leerMonto(cuerpo.monto) ?? conBeca(tienda, precioDe(tienda, deQue), deQue, alumno, Fecha_Cargo),
      ...(Descripcion && { Descripcion }),
    };
    // A charge is the same if something is still owed on it and every field of `nuevo` agrees, day
    // and amount included. A paid one may thus be charged again. `Descripcion` is compared
    // separately because `nuevo` lacks it when empty: a charge of 900 described as `Taller` and
    // one of 900 without a description are different.
    const esIgual = (cargo: Saldo) =>
      cargo.pendiente > 0 &&
      [...Object.entries(nuevo), ['Descripcion', Descripcion || undefined] as const].every(
        ([campo, valor]) => Reflect.get(cargo, campo) === valor,
      );
    exigirRegla(!cargosDe(tienda).some(esIgual), 'El alumno ya tiene este mismo cargo, pendiente de pago.');
    // Worked out after the duplicate check and added just on saving, so the period plays no part
    // in that comparison.
    const Id_Periodo = periodoQueLeFalta(tienda, deQue, alumno);
    cobrarYAvisar(tienda, { ...nuevo, ...(Id_Periodo && { Id_Periodo }) });
    return exito('Cargo registrado exitosamente');
  });

  ruta('PUT', '/api/cobranza/cargos/:Id_Cargo', CARGOS, ({ params, cuerpo }) => {
    const cargo = leerPendiente(params.Id_Cargo, 'editar');
    const Monto = leerMonto(cuerpo.monto_original);
    // Refuses 0 as well as a missing amount, unlike creating a charge, where a missing amount
    // falls back to the price.
    exigirRegla(Monto, 'El monto debe ser mayor a 0.');
    const Fecha_Vencimiento = leerDia(cuerpo.fecha_vencimiento);
    corregirCargo(tienda, cargo, { Monto, Fecha_Vencimiento, Observaciones: textoDe(cuerpo.observaciones) });
    return exito('Cargo actualizado');
  });

  ruta('DELETE', '/api/cobranza/cargos/:Id_Cargo', CARGOS, ({ params }) => {
    borrarCargo(tienda, leerPendiente(params.Id_Cargo, 'eliminar'));
    return exito('Cargo eliminado correctamente');
  });

  // Turns the form into a lot: what is charged, for which cycle and period, and to which students
  // in list order.
  function leerLote(cuerpo: Cuerpo): Lote {
    const concepto = leerConcepto(cuerpo.id_concepto);
    const nivel = textoDe(cuerpo.filtro_nivel_educativo);
    const filtros = {
      grado: textoDe(cuerpo.filtro_id_grado),
      grupo: textoDe(cuerpo.filtro_id_grupo),
      turno: textoDe(cuerpo.filtro_id_turno),
    };
    // With no filter at all the lot would not be narrowed to any group, so at least one is
    // required.
    exigirRegla(nivel || Object.values(filtros).some(Boolean), 'Indica a qué nivel, grado, grupo o turno se cobra.');
    // A missing, zero or non-numeric period is falsy here and is left out of the lot altogether.
    const Id_Periodo = Number(cuerpo.id_periodo);
    // The level is not one of the filters of `leerAlumnos`, so it is judged afterwards through
    // each student's grade. Once a level is given, a student without a known grade drops out.
    return {
      concepto,
      Id_Ciclo: leerCiclo(tienda, cuerpo.id_ciclo).Id_Ciclo,
      ...(Id_Periodo && { Id_Periodo }),
      Fecha_Vencimiento: leerDia(cuerpo.fecha_vencimiento),
      alumnos: enOrdenDeLista(
        leerAlumnos(tienda, filtros).filter(
          ({ Id_Grado }) => !nivel || tienda.grados.get(Id_Grado ?? '')?.Nivel_Educativo === nivel,
        ),
      ),
    };
  }

  ruta('POST', '/api/cobranza/cargos/lote/previsualizar', LOTE, ({ cuerpo }) => {
    const lote = leerLote(cuerpo);
    // Students who already have the charge are shown beside the others rather than refused, so the
    // office sees who will be passed over.
    const { elegibles, duplicados } = repartirLote(tienda, lote);
    const ver = (alumnos: Lote['alumnos']) => alumnos.map((uno) => vistaDestinatario(tienda, lote, uno));
    return datos({
      alumnos: ver(elegibles),
      duplicados: ver(duplicados),
      total_elegibles: elegibles.length,
      total_duplicados: duplicados.length,
    });
  });

  ruta('POST', '/api/cobranza/cargos/lote', LOTE, ({ cuerpo }) => {
    const lote = leerLote(cuerpo);
    const Descripcion = textoDe(cuerpo.descripcion);
    // One amount is handed over for the whole lot, typed or taken from the price; no single
    // student's scholarship is worked out at this point.
    const nuevos = cobrarLote(tienda, lote, {
      Monto: leerMonto(cuerpo.monto) ?? precioDe(tienda, lote),
      ...(Descripcion && { Descripcion }),
    });
    // Can come after the charging, because an empty result means that no charge was made and
    // nothing has to be undone.
    exigirRegla(nuevos.length, 'Todos los alumnos seleccionados ya tienen este cargo.');
    // Whoever was chosen but not charged counts as omitted: 30 students and 28 new charges give 2.
    // The total adds up each new charge's own `Monto`, so it holds even if the amounts differ.
    return {
      ...exito(nuevos.length === 1 ? 'Se generó 1 cargo.' : `Se generaron ${nuevos.length} cargos.`),
      data: {
        cargos_generados: nuevos.length,
        cargos_omitidos: lote.alumnos.length - nuevos.length,
        monto_total: sumarPesos(nuevos, ({ Monto }) => Monto),
      },
    };
  });
};
