// Saves the list of what students owe as a spreadsheet for the office.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { hoy } from '../../../runtime/formato/fecha';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { sumarMontos } from '../../../runtime/formato/monto';
import type { Saldo } from '../../comun/datos/cobranza/cuentas';
import { descargarHojaXml, type Fila, type HojaXml } from '../../comun/hoja-xml';

const GRIS = '#374151';
const ROJO = '#D44A59';
const CELDA = { letra: { Size: 10, Color: '#000000' }, bordes: { color: '#E5E7EB', Bottom: 1 } } as const;
const PESOS = { ...CELDA, alinear: 'Right', moneda: true } as const;
const estado = (Color: string) => ({ ...CELDA, letra: { Size: 10, Bold: 1, Color }, alinear: 'Center' }) as const;
const total = (Color: string) => ({ letra: { Size: 11, Bold: 1, Color }, fondo: '#F3F4F6', alinear: 'Right' }) as const;

const ESTILOS = {
  Default: { letra: { Size: 10, Color: '#000000' } },
  titulo: { letra: { Size: 14, Bold: 1, Color: '#FFFFFF' }, fondo: '#519BE9', alinear: 'Center' },
  subtitulo: { letra: { Size: 10, Bold: 1, Color: GRIS }, alinear: 'Left' },
  header: {
    letra: { Size: 10, Bold: 1, Color: '#FFFFFF' },
    fondo: '#3d7cc4',
    alinear: 'Center',
    ajustar: true,
    bordes: { color: '#FFFFFF', Bottom: 1 },
  },
  cell: CELDA,
  cellCenter: { ...CELDA, alinear: 'Center' },
  moneda: PESOS,
  adeudo: { ...PESOS, letra: { Size: 10, Bold: 1, Color: ROJO } },
  corriente: estado('#10B981'),
  pendiente: estado('#F59E0B'),
  vencido: estado(ROJO),
  totalLabel: total(GRIS),
  totalValue: { ...total(ROJO), moneda: true },
} as const;

type Estilo = keyof typeof ESTILOS;

function situacion({ saldo, vencido }: Saldo): [string, Estilo] {
  if (saldo <= 0) return ['Al corriente', 'corriente'];
  return vencido ? ['Adeudo vencido', 'vencido'] : ['Pendiente', 'pendiente'];
}

const renglon = (alumno: Saldo): Fila<Estilo> => ({
  alto: 22,
  celdas: [
    [alumno.nombre, 'cell'],
    [alumno.control, 'cellCenter'],
    [alumno.curp, 'cell'],
    [nombrarGrupoYTurno(alumno), 'cellCenter'],
    [alumno.saldo, alumno.saldo > 0 ? 'adeudo' : 'moneda'],
    situacion(alumno),
  ],
});

const AIRE: Fila<Estilo> = { alto: 5, celdas: [['', 'Default']] };
const ENCABEZADOS = ['Nombre Completo', 'No. Control', 'CURP', 'Grupo', 'Saldo', 'Estado'];

export function hojaDeSaldos(alumnos: readonly Saldo[], fecha: string): HojaXml<Estilo> {
  const deudores = alumnos.filter(({ saldo }) => saldo > 0).length;
  const resumen = [`Fecha de generación: ${fecha}`, `Total alumnos: ${alumnos.length}`, `Con adeudo: ${deudores}`];
  return {
    archivo: `estado_cuenta_${fecha}.xls`,
    nombre: 'Estado de Cuenta',
    estilos: ESTILOS,
    encabezado: 4,
    anchos: [220, 100, 160, 180, 100, 110],
    filas: [
      { alto: 35, deLadoALado: true, celdas: [['Tesmor — Estado de Cuenta de Alumnos', 'titulo']] },
      { alto: 20, deLadoALado: true, celdas: [[resumen.join('  |  '), 'subtitulo']] },
      AIRE,
      { alto: 28, celdas: ENCABEZADOS.map((texto) => [texto, 'header']) },
      ...alumnos.map(renglon),
      AIRE,
      {
        alto: 26,
        celdas: [
          ['Total Adeudo General:', 'totalLabel', 4],
          [sumarMontos(alumnos.map(({ saldo }) => saldo)), 'totalValue'],
          [`${deudores} alumno(s)`, 'totalLabel'],
        ],
      },
    ],
  };
}

/** Saves the students whom the filters leave, of all pages. */
export function exportar(alumnos: readonly Saldo[]): void {
  if (!alumnos.length) {
    mostrarNotificacion('No hay datos para exportar', 'warning');
    return;
  }
  mostrarNotificacion('Generando archivo...', 'info');
  descargarHojaXml(hojaDeSaldos(alumnos, hoy()));
  mostrarNotificacion('Archivo exportado correctamente', 'success');
}
