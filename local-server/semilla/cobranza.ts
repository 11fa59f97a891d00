import { redondear } from '../../src/runtime/formato/redondear';
import { agruparEnOrden, sumar } from '../agrupar';
import { suerte } from '../azar';
import type { Cargo, Concepto, Libro, Pago, TipoDescuento } from '../modelo/cobranza';
import type { Alumno, Dia } from '../modelo/tipos';
import { recordar } from '../recordar';
import { horaDe, momento, sumarDias } from '../reloj';
import { conductaDe } from '../tienda/asistencia/conducta';
import type { Tienda } from '../tienda/tienda';

const MESES = 'enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'.split(' ');
const INSCRIPCION: NuevoConcepto = ['INS', 'Inscripción', 'INSCRIPCION', 1850];
const CREDENCIAL: NuevoConcepto = ['CRE', 'Reposición de credencial', 'CREDENCIAL', 120.5];
const COLEGIATURA = 960;
const DIA_DE_PAGO = '10';
const FONDO = 500;

type NuevoConcepto = [codigo: string, nombre: string, tipo: string, monto: number, estado?: Concepto['Estado']];
const DE_VEZ_EN_CUANDO: NuevoConcepto[] = [
  CREDENCIAL,
  ['EXA', 'Examen extraordinario', 'EXAMEN', 350.5],
  ['CER', 'Certificado de estudios', 'CERTIFICADO', 280],
  ['LAB', 'Material de laboratorio', 'MATERIAL', 415.75],
  ['SEG', 'Seguro escolar', 'OTRO', 95],
  ['TRA', 'Transporte escolar', 'SERVICIO', 640, 'INACTIVO'],
];

const METODOS: [codigo: string, nombre: string, tipo: string][] = [
  ['EFECT', 'Efectivo', 'EFECTIVO'],
  ['TARJ', 'Tarjeta', 'TARJETA'],
  ['TRANSF', 'Transferencia', 'TRANSFERENCIA'],
  ['CHEQ', 'Cheque', 'CHEQUE'],
  ['DEPO', 'Depósito', 'DEPOSITO'],
  ['VALE', 'Vale', 'OTRO'],
];
/** Ways in which families pay, by the methods' ids: half of them in cash. */
const USUALES = [1, 1, 3, 2];

const DESCUENTOS: [codigo: string, tipo: string, nombre: string, valor: Partial<TipoDescuento>][] = [
  ['BEC-EXC', 'BECA', 'Beca de excelencia', { Porcentaje: 50, Aplica_Otros: true }],
  ['BEC-FAM', 'BECA', 'Apoyo a la familia', { Porcentaje: 30 }],
  ['DES-HER', 'DESCUENTO', 'Descuento por hermanos', { Porcentaje: 15 }],
  ['PRO-INS', 'PROMOCION', 'Inscripción anticipada', { Es_Porcentaje: false, Monto_Fijo: 250, Activo: false }],
];
const CON_ALUMNOS = 3;

const porId = <Uno>(lista: Uno[], idDe: (uno: Uno) => number) => new Map(lista.map((uno) => [idDe(uno), uno]));

/** The first day of each of the cycle's months. */
function mesesDelCiclo({ ciclos, cicloDeSiembra: { Id_Ciclo, Fecha_Inicio } }: Tienda): Dia[] {
  const fin = ciclos.find((uno) => uno.Id_Ciclo === Id_Ciclo)?.Fecha_Fin ?? Fecha_Inicio;
  const meses: Dia[] = [];
  for (let mes = `${Fecha_Inicio.slice(0, 7)}-01`; mes <= fin; mes = `${sumarDias(mes, 31).slice(0, 7)}-01`)
    meses.push(mes);
  return meses;
}

function conceptosDe(tienda: Tienda): Concepto[] {
  const numeros = new Set(mesesDelCiclo(tienda).map((mes) => mes.slice(5, 7)));
  const colegiaturas = [...numeros].map(
    (numero): NuevoConcepto => [
      `COL-${numero}`,
      `Colegiatura ${MESES[Number(numero) - 1]}`,
      'COLEGIATURA',
      COLEGIATURA,
    ],
  );
  return [INSCRIPCION, ...colegiaturas, ...DE_VEZ_EN_CUANDO].map(
    ([Codigo, Nombre, Tipo, Monto_Base, Estado = 'ACTIVO'], lugar) => ({
      Id_Concepto: lugar + 1,
      Codigo,
      Nombre,
      Tipo,
      Monto_Base,
      Estado,
      Descripcion: Tipo === 'COLEGIATURA' ? 'Se paga durante los primeros diez días del mes.' : '',
    }),
  );
}

const metodos = () =>
  METODOS.map(([Codigo, Nombre, Tipo], lugar) => ({
    Id_Metodo: lugar + 1,
    Codigo,
    Nombre,
    Tipo,
    Orden: lugar + 1,
    Descripcion: null,
    Comision_Porcentaje: Tipo === 'TARJETA' ? 2.5 : null,
    Requiere_Referencia: Tipo === 'CHEQUE',
    Requiere_Comprobante: Tipo === 'DEPOSITO',
    Activo: Tipo !== 'OTRO',
  }));

const tiposDescuento = () =>
  DESCUENTOS.map(([Codigo, Tipo, Nombre, valor], lugar) => ({
    Id_Tipo_Descuento: lugar + 1,
    Codigo,
    Tipo,
    Nombre,
    Descripcion: null,
    Es_Porcentaje: true,
    Porcentaje: null,
    Monto_Fijo: null,
    Fecha_Vigencia_Inicio: null,
    Fecha_Vigencia_Fin: null,
    Aplica_Inscripcion: false,
    Aplica_Colegiaturas: true,
    Aplica_Otros: false,
    Requiere_Aprobacion: true,
    Activo: true,
    ...valor,
  }));

const libroVacio = (): Libro => ({
  conceptos: new Map(),
  conceptosCiclo: new Map(),
  metodos: new Map(),
  cajas: new Map(),
  tiposDescuento: new Map(),
  cargos: [],
  ultimoCargo: 0,
  pagos: [],
  becas: [],
  cortes: [],
});

export function sembrarLibro(tienda: Tienda): Libro {
  if (tienda.empezoVacia) return libroVacio();
  const { Id_Ciclo } = tienda.cicloDeSiembra;
  const libro: Libro = {
    ...libroVacio(),
    conceptos: porId(conceptosDe(tienda), ({ Id_Concepto }) => Id_Concepto),
    conceptosCiclo: porId(
      [{ Id: 1, Id_Concepto: 1, Id_Ciclo, Monto: INSCRIPCION[3], Fecha_Vencimiento_Mes: 10, Activo: true }],
      ({ Id }) => Id,
    ),
    metodos: porId(metodos(), ({ Id_Metodo }) => Id_Metodo),
    cajas: new Map([
      [1, { Id_Caja: 1, Nombre: 'Caja principal', Ubicacion: 'Recepción', Activa: true }],
      [2, { Id_Caja: 2, Nombre: 'Caja de eventos', Ubicacion: null, Activa: false }],
    ]),
    tiposDescuento: porId(tiposDescuento(), ({ Id_Tipo_Descuento }) => Id_Tipo_Descuento),
  };
  for (const alumno of tienda.alumnos.values()) if (alumno.Id_Grado) sembrarCuenta(tienda, libro, alumno);
  sembrarReposiciones(tienda, libro);
  sembrarCortes(tienda, libro);
  return libro;
}

const conceptoConCodigo = ({ conceptos }: Libro, codigo: string) => {
  const concepto = [...conceptos.values()].find(({ Codigo }) => Codigo === codigo);
  if (!concepto) throw new Error(`nobody charges for ${codigo}`);
  return concepto;
};

function sembrarCuenta(tienda: Tienda, libro: Libro, { Id_Alumnado }: Alumno): void {
  const { Id_Ciclo } = tienda.cicloDeSiembra;
  const tieneBeca = suerte(tienda.azar, Id_Alumnado, 20) < 0.06;
  const descuento = tieneBeca ? libro.tiposDescuento.get(1 + (Id_Alumnado % CON_ALUMNOS)) : undefined;
  const Porcentaje = descuento?.Porcentaje ?? 0;
  if (descuento)
    libro.becas.push({ Id_Alumnado, Id_Tipo_Descuento: descuento.Id_Tipo_Descuento, Id_Ciclo, Porcentaje });
  const cobrar = ({ Id_Concepto }: Concepto, Monto: number, Fecha_Cargo: Dia) => {
    const Fecha_Vencimiento = `${Fecha_Cargo.slice(0, 7)}-${DIA_DE_PAGO}`;
    const suyo = { Id_Cargo: ++libro.ultimoCargo, Id_Alumnado, Id_Ciclo, Id_Concepto };
    const cargo = { ...suyo, Fecha_Cargo, Fecha_Vencimiento, Monto };
    libro.cargos.push(cargo);
    pagarDespues(tienda, libro, cargo);
  };
  const cobrados = mesesDelCiclo(tienda).filter((mes) => mes <= tienda.diaDeSiembra);
  for (const [lugar, mes] of cobrados.entries()) {
    if (lugar === 0) cobrar(conceptoConCodigo(libro, 'INS'), INSCRIPCION[3], mes);
    const colegiatura = conceptoConCodigo(libro, `COL-${mes.slice(5, 7)}`);
    cobrar(colegiatura, Math.round(COLEGIATURA * (1 - Porcentaje / 100)), mes);
  }
}

const DIAS_DE_PAGO = 14;

const diasDePago = recordar((vencimiento: Dia) =>
  Array.from({ length: DIAS_DE_PAGO }, (_, lugar) => sumarDias(vencimiento, lugar - 9)),
);

/** Pays most charges around their day. Some are late, some half paid; absent students' families stopped. */
function pagarDespues(tienda: Tienda, libro: Libro, cargo: Cargo & { Fecha_Vencimiento: Dia }): void {
  const azar = (que: number) => suerte(tienda.azar, cargo.Id_Cargo, que);
  const seDetuvo = conductaDe(tienda, cargo.Id_Alumnado) === 'ausente' && cargo.Id_Concepto !== 1;
  if (seDetuvo || azar(1) < 0.04) return;
  const dia = diasDePago(cargo.Fecha_Vencimiento)[Math.floor(azar(2) * DIAS_DE_PAGO)];
  const fecha = `${dia}T${horaDe(8 * 60 + Math.floor(azar(3) * 360))}:00`;
  if (fecha > momento(tienda.siembra)) return;
  const Monto = azar(4) < 0.05 ? Math.round(cargo.Monto / 2) : cargo.Monto;
  const Id_Metodo = USUALES[Math.floor(azar(5) * USUALES.length)] ?? 1;
  anotarPago(libro, cargo, { Id_Metodo, Monto, fecha });
}

function anotarPago({ pagos }: Libro, cargo: Cargo, pago: Pick<Pago, 'Id_Metodo' | 'Monto' | 'fecha'>) {
  const { Id_Cargo, Id_Alumnado, Id_Concepto } = cargo;
  pagos.push({
    Folio: `REC-${String(pagos.length + 1).padStart(6, '0')}`,
    Id_Cargo,
    Id_Alumnado,
    Id_Concepto,
    ...pago,
  });
}

const CADA_CUANTOS = 19;

/** Charges some for a lost card. A third has paid for the new one, another third found the old one. */
function sembrarReposiciones(tienda: Tienda, libro: Libro) {
  const { Id_Concepto, Monto_Base: Monto } = conceptoConCodigo(libro, CREDENCIAL[0]);
  const { diaDeSiembra, cicloDeSiembra } = tienda;
  [...tienda.alumnos.values()]
    .filter(({ Id_Grado, Id_Alumnado }) => Id_Grado && Id_Alumnado % CADA_CUANTOS === 0)
    .forEach(({ Id_Alumnado }, lugar) => {
      const cargo: Cargo = {
        Id_Cargo: ++libro.ultimoCargo,
        Id_Alumnado,
        Id_Ciclo: cicloDeSiembra.Id_Ciclo,
        Id_Concepto,
        Monto,
        Fecha_Cargo: sumarDias(diaDeSiembra, -3),
        Fecha_Vencimiento: sumarDias(diaDeSiembra, 20),
        ...(lugar % 3 === 1 && { Cancelado: true, Observaciones: 'La encontró en su mochila.' }),
      };
      libro.cargos.push(cargo);
      if (lugar % 3 === 2)
        anotarPago(libro, cargo, { Id_Metodo: 1, Monto, fecha: `${sumarDias(diaDeSiembra, -1)}T10:05:00` });
    });
}

/** Opens the cash desk on every day on which somebody has paid. */
function sembrarCortes(tienda: Tienda, libro: Libro) {
  const cajero = [...tienda.usuarios.values()].find(({ Id_ROL }) => Id_ROL === '8');
  agruparEnOrden(libro.pagos, ({ fecha }) => fecha.slice(0, 10)).forEach(([, pagos], lugar) => {
    const horas = pagos.map(({ fecha }) => fecha).sort();
    const [apertura = ''] = horas;
    const Id_Corte = lugar + 1;
    for (const pago of pagos) pago.Id_Corte = Id_Corte;
    const Nombre_Usuario = cajero?.Nombre_Completo ?? '';
    libro.cortes.push({
      Id_Corte,
      Id_Caja: 1,
      Nombre_Usuario,
      apertura,
      Fondo_Inicial: FONDO,
      cierre: {
        fecha: horas.at(-1) ?? apertura,
        Nombre_Usuario,
        contado: redondear(FONDO + sumar(pagos, ({ Monto }) => Monto), 2),
        observaciones: '',
      },
    });
  });
}
