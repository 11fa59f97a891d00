import { html } from 'lit-html';
import { abrirDialogo } from '../../../src/runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../src/runtime/avisos/notificacion';
import { formatearMoneda } from '../../../src/runtime/formato/dinero';
import { pluralizar } from '../../../src/runtime/formato/texto';
import { insignias } from '../../../src/runtime/insignia';
import { accion } from '../../../src/runtime/listas/accion';
import { prepararLista } from '../../../src/runtime/listas/lista';
import type { Columna } from '../../../src/runtime/listas/tabla';
import { type Alumno, darDeBaja, pedirAlumnos } from './datos';
import { verDetalle } from './detalle';

const esHuerfano = ({ estado }: Alumno) => estado === 'Huerfano';

const situacion = insignias({
  ACTIVO: ['Activo', 'ok'],
  INACTIVO: ['Inactivo', 'bad'],
  HUERFANO: ['Huérfano', 'bad', 'warning'],
});

const columnas = (alEditar: (alumno: Alumno) => unknown): Columna<Alumno>[] => [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { papel: 'nombre', titulo: 'Nombre completo', celda: ({ nombre }) => nombre },
  { titulo: 'No. control', celda: ({ control }) => control },
  { titulo: 'Grado y grupo', celda: ({ clase }) => clase },
  { titulo: 'Turno', celda: ({ nombreTurno }) => nombreTurno },
  { titulo: 'CURP', celda: ({ curp }) => curp },
  { titulo: 'Tutor', celda: ({ tutor }) => tutor },
  { titulo: 'Teléfono', celda: ({ telefono }) => telefono },
  { titulo: 'Correo', celda: ({ correo }) => correo },
  { papel: 'cifra', titulo: 'Adeudo', celda: ({ saldo }) => formatearMoneda(saldo) },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => situacion(estado) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => [
      accion({
        icono: 'visibility',
        texto: 'Ver detalles',
        leyenda: `Ver detalles de ${alumno.nombre}`,
        alPulsar: () => verDetalle(alumno),
      }),
      accion({
        icono: 'edit',
        texto: 'Editar',
        leyenda: `Editar datos de ${alumno.nombre}`,
        permiso: 'alumnos_editar',
        alPulsar: () => alEditar(alumno),
      }),
    ],
  },
];

interface Acciones {
  alAgregar: () => unknown;
  alEditar: (alumno: Alumno) => unknown;
  /** Called when the register has changed. */
  alCambiar: () => unknown;
}

export function prepararAlumnos(acciones: Acciones) {
  /** Asks before it removes students. A refusal is told in the question, and the ticks stay. */
  async function preguntarPorBaja(elegidos: Alumno[]) {
    const cuantos = pluralizar(elegidos.length, 'alumno', 'alumnos');
    const { confirmado } = await abrirDialogo({
      icono: 'warning',
      titulo: `Dar de baja a ${cuantos}`,
      texto: 'Dejarán de estar en el padrón.',
      confirmar: `Sí, dar de baja a ${cuantos}`,
      cancelar: 'Cancelar',
      tono: 'peligro',
      alConfirmar: () => darDeBaja(elegidos.map(({ control }) => control)),
    });
    if (!confirmado) return;
    mostrarNotificacion(`Baja de ${cuantos}`, 'success');
    lista.deseleccionar();
    acciones.alCambiar();
  }

  const lista = prepararLista<Alumno>('alumnos', {
    filtros: 'filtros',
    pedir: pedirAlumnos,
    aqui: { situacion: ({ estado }, situacion) => estado === situacion },
    clave: ({ control }) => control,
    columnas: columnas(acciones.alEditar),
    alerta: esHuerfano,
    cosas: 'alumnos',
    porPagina: 15,
    lote: {
      nombre: ({ nombre }) => nombre,
      cuenta: ['alumno seleccionado', 'alumnos seleccionados'],
      botones: (elegidos) => html`
        <button type="button" class="tesmor-btn is-danger" data-permission="alumnos_eliminar"
          @click=${() => preguntarPorBaja(elegidos)}>Dar de baja</button>`,
    },
    vacio: {
      title: 'Aún no hay alumnos',
      description: 'Aquí estarán todos los alumnos de la escuela.',
      actionText: 'Agregar alumno',
      onAction: acciones.alAgregar,
    },
  });
  return lista;
}
