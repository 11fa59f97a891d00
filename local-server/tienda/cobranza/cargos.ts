import { formatearMoneda } from '../../../src/runtime/formato/dinero';
import { escribirDia } from '../../../src/runtime/formato/fecha';
import type { Aviso } from '../../modelo/avisos';
import type { Beca, Cargo, Concepto } from '../../modelo/cobranza';
import type { Alumno, Dia } from '../../modelo/tipos';
import { masTarde, masTemprano } from '../../reloj';
import { avisarTutores, retirarAvisos } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { becasVigentes, enCentavos, libroDe, nombreDeConcepto, nombreDeDeudor } from './libro';

type NuevoCargo = Omit<Cargo, 'Id_Cargo' | 'Fecha_Cargo'> & Partial<Pick<Cargo, 'Fecha_Cargo'>>;

export function cobrar(tienda: Tienda, nuevo: NuevoCargo): Cargo {
  const libro = libroDe(tienda);
  const cargo = { Id_Cargo: ++libro.ultimoCargo, Fecha_Cargo: tienda.reloj.hoy(), ...nuevo };
  libro.cargos.push(cargo);
  return cargo;
}

const esDelCargo =
  ({ Id_Cargo }: Cargo) =>
  ({ interno }: Aviso) =>
    interno?.Id_Cargo === Id_Cargo;

function loQueSeDebe(tienda: Tienda, cargo: Cargo): string {
  const { Monto, Fecha_Vencimiento } = cargo;
  const vence = Fecha_Vencimiento ? ` Vence el ${escribirDia(Fecha_Vencimiento)}.` : '';
  return `${nombreDeDeudor(tienda, cargo)}: ${nombreDeConcepto(tienda, cargo)}, ${formatearMoneda(Monto)}.${vence}`;
}

const avisarDelCargo = (tienda: Tienda, cargo: Cargo, Titulo: string): void =>
  avisarTutores(tienda, cargo.Id_Alumnado, {
    Tipo: 'COBRANZA_AVISO_PAGO',
    Titulo,
    Mensaje: loQueSeDebe(tienda, cargo),
    interno: { Id_Cargo: cargo.Id_Cargo },
  });

/** Charges a student, and tells the guardians for whom it is and by when; nothing after a whole scholarship. */
export function cobrarYAvisar(tienda: Tienda, nuevo: NuevoCargo): Cargo {
  const cargo = cobrar(tienda, nuevo);
  if (cargo.Monto) avisarDelCargo(tienda, cargo, 'Nuevo cargo');
  return cargo;
}

/** Changes a charge. Guardians who were told of it read what is owed now, in place of the old words. */
export function corregirCargo(tienda: Tienda, cargo: Cargo, datos: Partial<Cargo>): void {
  Object.assign(cargo, datos);
  const leido = tienda.avisos.find(esDelCargo(cargo));
  if (!leido || leido.Mensaje === loQueSeDebe(tienda, cargo)) return;
  retirarAvisos(tienda, esDelCargo(cargo));
  avisarDelCargo(tienda, cargo, 'Cargo corregido');
}

/** Deletes a charge, and takes back what guardians were told of it. */
export function borrarCargo(tienda: Tienda, cargo: Cargo): void {
  const { cargos } = libroDe(tienda);
  cargos.splice(cargos.indexOf(cargo), 1);
  retirarAvisos(tienda, esDelCargo(cargo));
}

/** A charge to several students at once. */
export interface Lote {
  concepto: Concepto;
  Id_Ciclo: string;
  Id_Periodo?: number;
  Fecha_Vencimiento: Dia | null;
  alumnos: Alumno[];
}

type DeQue = Pick<Lote, 'concepto' | 'Id_Ciclo' | 'Fecha_Vencimiento'>;

/** Lists what students have been charged for a concept in a cycle. */
const yaCobrados = (tienda: Tienda, { concepto: { Id_Concepto }, Id_Ciclo }: DeQue): Cargo[] =>
  libroDe(tienda).cargos.filter(
    (cargo) => !cargo.Cancelado && cargo.Id_Concepto === Id_Concepto && cargo.Id_Ciclo === Id_Ciclo,
  );

/**
 * Gives the period that a late charge stands for: the newest that others have been charged for, and the student has
 * not.
 */
export function periodoQueLeFalta(tienda: Tienda, deQue: DeQue, { Id_Alumnado }: Alumno): number | undefined {
  const cargos = yaCobrados(tienda, deQue);
  const suyos = new Set(cargos.filter((uno) => uno.Id_Alumnado === Id_Alumnado).map(({ Id_Periodo }) => Id_Periodo));
  return cargos.findLast(({ Id_Periodo }) => Id_Periodo && !suyos.has(Id_Periodo))?.Id_Periodo;
}

/** Parts the students into those who have been charged for this already, and the others. */
export function repartirLote(tienda: Tienda, { Id_Periodo, alumnos, ...deQue }: Lote) {
  const conCargo = new Set(
    yaCobrados(tienda, deQue)
      .filter((cargo) => cargo.Id_Periodo === Id_Periodo)
      .map(({ Id_Alumnado }) => Id_Alumnado),
  );
  const loTiene = ({ Id_Alumnado }: Alumno) => conCargo.has(Id_Alumnado);
  return { elegibles: alumnos.filter((uno) => !loTiene(uno)), duplicados: alumnos.filter(loTiene) };
}

/** Gives what this costs in its cycle: the amount that the school has set for it there, or else the usual one. */
export function precioDe(tienda: Tienda, { concepto: { Id_Concepto, Monto_Base }, Id_Ciclo }: DeQue): number {
  const delCiclo = [...libroDe(tienda).conceptosCiclo.values()].find(
    (uno) => uno.Activo && uno.Id_Concepto === Id_Concepto && uno.Id_Ciclo === Id_Ciclo,
  );
  return delCiclo?.Monto ?? Monto_Base;
}

/**
 * Gives the student's discount on this, in per cent: one that counts when the charge is made, or when it falls due.
 * Before its cycle that is the cycle's first day, and after it the last.
 */
export function becaPara(
  tienda: Tienda,
  { concepto: { Tipo }, Id_Ciclo, Fecha_Vencimiento }: DeQue,
  { Id_Alumnado }: Alumno,
  fecha = tienda.reloj.hoy(),
): number {
  const { tiposDescuento } = libroDe(tienda);
  const aplica = ({ Id_Tipo_Descuento }: Beca) => {
    const descuento = tiposDescuento.get(Id_Tipo_Descuento);
    if (Tipo === 'INSCRIPCION') return descuento?.Aplica_Inscripcion;
    return Tipo === 'COLEGIATURA' ? descuento?.Aplica_Colegiaturas : descuento?.Aplica_Otros;
  };
  const { Fecha_Inicio, Fecha_Fin } = tienda.cicloDe({ Periodo_Escolar: Id_Ciclo }) ?? {};
  const diaDelCiclo = masTarde(masTemprano(Fecha_Vencimiento ?? fecha, Fecha_Fin), Fecha_Inicio);
  const suya = becasVigentes(tienda, [fecha, diaDelCiclo]).find(
    (beca) => beca.Id_Alumnado === Id_Alumnado && beca.Id_Ciclo === Id_Ciclo && aplica(beca),
  );
  return suya?.Porcentaje ?? 0;
}

/** Gives what is left of an amount after the student's scholarship. */
export const conBeca = (tienda: Tienda, monto: number, deQue: DeQue, alumno: Alumno, fecha?: Dia): number =>
  enCentavos(monto * (1 - becaPara(tienda, deQue, alumno, fecha) / 100));

/** Charges everybody who has not been charged yet; scholarships reduce the amount. */
export function cobrarLote(tienda: Tienda, lote: Lote, que: Pick<Cargo, 'Monto' | 'Descripcion'>): Cargo[] {
  const { concepto, Id_Ciclo, Id_Periodo, Fecha_Vencimiento } = lote;
  return repartirLote(tienda, lote).elegibles.map((alumno) =>
    cobrarYAvisar(tienda, {
      ...que,
      Id_Alumnado: alumno.Id_Alumnado,
      Id_Concepto: concepto.Id_Concepto,
      Id_Ciclo,
      Fecha_Vencimiento,
      ...(Id_Periodo && { Id_Periodo }),
      Monto: conBeca(tienda, que.Monto, lote, alumno),
    }),
  );
}
