import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import type { Alumno } from '../../../runtime/datos/alumno';
import { CANCELADO, type Cargo } from '../../../runtime/datos/estado-cuenta';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { campoPorId, escribir, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha, formatearFechaCorta } from '../../../runtime/formato/fecha';
import { leerMonto } from '../../../runtime/formato/monto';
import { pluralizar } from '../../../runtime/formato/texto';
import { textoElegido } from '../../../runtime/formulario/texto-elegido';
import { icono } from '../../../runtime/icono';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { prepararBuscadorDePersonas } from '../../comun/buscador-alumno';
import { buscarAlumnosParaCobrar } from '../../comun/datos/alumnos';
import { pedirCiclos } from '../../comun/datos/ciclos';
import { type CargoNuevo, pedirCargos, registrarCargo } from '../../comun/datos/cobranza/cargos';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { prepararPrecio } from '../comun/precio-elegido';
import { type Precio, pedirPrecios } from '../comun/precios';
import { avisoSinCosto } from '../comun/sin-costo';

/** Asks for what this student has been charged for the same concept in the same cycle, the newest first. */
async function pedirDelConcepto({ control }: Alumno, { idConcepto, idCiclo }: CargoNuevo): Promise<Cargo[]> {
  const { cargos } = await pedirCargos({ ciclo: idCiclo, concepto: idConcepto, alumno: control });
  return cargos.filter((cargo) => cargo.control === control);
}

/** Asks for the charges of this student that may be this one. */
async function pedirIguales(alumno: Alumno, nuevo: CargoNuevo): Promise<Cargo[]> {
  const { monto, vence } = nuevo;
  return (await pedirDelConcepto(alumno, nuevo)).filter(
    (cargo) => cargo.monto === (monto ?? cargo.monto) && cargo.vence === (vence || cargo.vence),
  );
}

const POR_NOMBRAR = 3;

const yaTiene = (cargos: Cargo[]) =>
  cargos.length
    ? html`<p class="tesmor-notice is-warn mt-3 text-start">${icono('warning')}<span><strong class="block">Ya tiene ${pluralizar(cargos.length, 'cargo', 'cargos')} de este concepto en el ciclo</strong>${cargos
        .slice(0, POR_NOMBRAR)
        .map(
          ({ fecha, monto, estado }) =>
            html`<span class="block">${formatearFechaCorta(fecha)}: ${formatearMoneda(monto)}, ${estado}</span>`,
        )}</span></p>`
    : '';

function decirMonto(monto?: number, precio?: Precio): string {
  if (monto !== undefined) return `Monto: ${formatearMoneda(monto)}`;
  return `Se usará el monto del concepto${precio ? `: ${formatearMoneda(precio.monto)}` : ''}`;
}

/** Asks before a charge is made, and names those that are there: some fees do come twice. */
async function preguntar(alumno: Alumno, nuevo: CargoNuevo, precio?: Precio): Promise<boolean> {
  const { monto, vence } = nuevo;
  const suyos = await pedirDelConcepto(alumno, nuevo).catch((error): Cargo[] => {
    console.warn('[Cobranza] Sin los cargos que ya tiene:', error);
    return [];
  });
  return confirmar({
    icono: 'question',
    titulo: '¿Registrar cargo retroactivo?',
    contenido: html`
      <p>Alumno: <strong>${alumno.nombre}</strong> — ${alumno.control}</p>
      <p>Concepto: ${textoElegido('retroactivo-concepto')}</p>
      <p>Ciclo: ${textoElegido('retroactivo-ciclo')}</p>
      <p>Vencimiento: ${vence ? formatearFecha(vence) : 'Sin fecha'}</p>
      <p>${decirMonto(monto, precio)}</p>
      ${yaTiene(suyos.filter(({ estado }) => estado !== CANCELADO))}
      ${avisoSinCosto(monto ?? precio?.monto)}
      <p class="mt-2 text-sm text-ink-2">${monto === undefined ? 'Las becas activas se aplicarán automáticamente.' : 'Se cobrará este monto completo, también a quien tiene beca.'}</p>`,
    confirmar: 'Sí, registrar',
  });
}

/** Prepares the form that charges one student for what was forgotten at its time. Gives the function that opens it. */
export function prepararRetroactivo(alCambiar: () => unknown) {
  let alumno: Alumno | undefined;
  /** Sets who is charged: nobody any more as soon as another name is typed. */
  function elegir(elegido?: Alumno) {
    alumno = elegido;
    escribir('retroactivo-elegido', elegido ? `✓ ${elegido.nombre} — ${elegido.control}` : '');
    campoPorId('retroactivo-alumno').setCustomValidity(elegido ? '' : 'Selecciona un alumno');
  }
  const buscador = prepararBuscadorDePersonas<Alumno>({
    caja: 'retroactivo-alumno',
    hallados: 'retroactivo-hallados',
    clave: ({ control }) => control,
    detalle: ({ control }) => control,
    buscar: buscarAlumnosParaCobrar,
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir(elegido) {
      campoPorId('retroactivo-alumno').value = elegido.nombre;
      elegir(elegido);
    },
    seguir: () => porId('retroactivo-concepto').focus(),
    alOlvidar: elegir,
  });

  const precio = prepararPrecio({
    concepto: 'retroactivo-concepto',
    ciclo: 'retroactivo-ciclo',
    vence: 'retroactivo-vence',
  });
  for (const lista of [precio.concepto, precio.ciclo]) lista.addEventListener('change', precio.proponerVencimiento);

  async function cargarPrecios(): Promise<void> {
    try {
      precio.conocer(...(await Promise.all([pedirPrecios(), pedirCiclos()])));
      precio.proponerVencimiento();
    } catch (error) {
      console.warn('[Cobranza] Sin los montos de cada ciclo:', error);
    }
  }

  const ficha = prepararFicha<CargoNuevo>('retroactivo', {
    titulo: () => 'Registrar Cargo retroactivo',
    mientras: 'Registrando...',
    alAbrir() {
      buscador.vaciar();
      elegir();
      void ofrecerConceptosYCiclos();
      void cargarPrecios();
    },
    async guardar({ concepto = '', ciclo = '', monto, fecha, vence, descripcion }) {
      if (!alumno) return false;
      const quien = alumno;
      const cargo = {
        idAlumno: quien.id,
        idConcepto: concepto,
        idCiclo: ciclo,
        monto: leerMonto(monto),
        fecha,
        vence,
        descripcion,
      };
      if (!(await preguntar(quien, cargo, precio.elegido()))) return false;
      const mensaje = await crearUnaVez({
        que: ['cargo', cargo],
        iguales: () => pedirIguales(quien, cargo),
        hacer: async (hecho) => (hecho ? '' : registrarCargo(cargo)),
      });
      return mensaje || 'Cargo registrado exitosamente';
    },
    alGuardar: alCambiar,
  });
  return () => void ficha.abrir();
}
