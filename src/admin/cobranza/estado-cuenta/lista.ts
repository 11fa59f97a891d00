import { html } from 'lit-html';
import { escribir } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { sumarMontos } from '../../../runtime/formato/monto';
import { conMiles } from '../../../runtime/formato/texto';
import { insignia } from '../../../runtime/insignia';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { esHuerfano } from '../../comun/datos/alumnos';
import { pedirSaldos, type Saldo } from '../../comun/datos/cobranza/cuentas';
import { alCargar } from '../../comun/datos/leer';
import { persona } from '../../comun/persona';

const esActivo = ({ estado }: Saldo) => !estado || estado === 'Activo';

const porQueNoEsta = (alumno: Saldo) => insignia(esHuerfano(alumno) ? 'Sin grupo' : alumno.estado);

const FILTROS: Record<string, (alumno: Saldo) => boolean> = {
  'con-adeudo': ({ saldo }) => saldo > 0,
  'sin-adeudo': ({ saldo }) => saldo === 0,
  vencidos: ({ vencido }) => vencido,
};

const esBuscado = ({ nombre, control, curp }: Saldo, escrito: string) => coincide(escrito, nombre, control, curp);

function situacion({ saldo, vencido }: Saldo) {
  if (saldo === 0) return insignia('Al corriente', 'ok');
  return vencido ? insignia('Adeudo vencido', 'bad') : insignia('Pendiente', 'warn');
}

/** Writes an amount that is owed, so that debts stand out. */
export const deuda = (monto: number) =>
  html`<span class=${monto > 0 ? 'text-bad-ink' : 'text-ok-ink'}>${formatearMoneda(monto)}</span>`;

const columnas = (ver: (alumno: Saldo) => unknown): Columna<Saldo>[] => [
  {
    papel: 'nombre',
    titulo: 'Alumno',
    celda: (alumno) =>
      persona(
        alumno.nombre || 'Sin nombre',
        html`${alumno.curp || '-'} ${esActivo(alumno) ? '' : porQueNoEsta(alumno)}`,
      ),
  },
  { titulo: 'No. de control', celda: ({ control }) => control || '-' },
  { titulo: 'Grupo', celda: (alumno) => nombrarGrupoYTurno(alumno) || '-' },
  { papel: 'cifra', titulo: 'Saldo', celda: ({ saldo }) => deuda(saldo) },
  { papel: 'estado', titulo: 'Estado', celda: situacion },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => html`
      <button type="button" class="tesmor-btn is-quiet" aria-label="Ver detalle de ${alumno.nombre}" @click=${() => ver(alumno)}>Ver detalle</button>`,
  },
];

/** Shows the figures of all students, whatever the filters leave. */
function ponerCifras(alumnos: readonly Saldo[]) {
  const cuantos = (cumple: (alumno: Saldo) => boolean) => conMiles(alumnos.filter(cumple).length);
  escribir('alumnos-activos', cuantos(esActivo));
  escribir(
    'con-adeudo',
    cuantos(({ saldo }) => saldo > 0),
  );
  escribir('total-adeudo', formatearMoneda(sumarMontos(alumnos.map(({ saldo }) => saldo))));
  escribir(
    'adeudos-vencidos',
    cuantos(({ vencido }) => vencido),
  );
}

const POR_PAGINA = 10;

/** Prepares the list of what each student owes. `ver` opens a student's statement. */
export const prepararSaldos = (ver: (alumno: Saldo) => unknown) =>
  prepararLista<Saldo>('alumnos', {
    filtros: 'filtros',
    pedir: () => alCargar(pedirSaldos(), 'Error al cargar alumnos.'),
    aqui: {
      buscar: esBuscado,
      grupo: ({ idGrupo, grupo }, elegido) => idGrupo === elegido || grupo === elegido,
      saldo: (alumno, elegido) => FILTROS[elegido]?.(alumno) ?? true,
    },
    alRecibir: ponerCifras,
    clave: ({ id }) => id,
    columnas: columnas(ver),
    cosas: 'registros',
    porPagina: POR_PAGINA,
    vacio: { title: 'No se encontraron alumnos', description: 'Aquí estará el saldo de cada alumno.' },
    sinCoincidencias: {
      title: 'No se encontraron alumnos',
      description: 'Intenta ajustar o restablecer los filtros de búsqueda',
    },
  });
