import { dosLineas } from '../../runtime/dos-lineas';
import { coincide } from '../../runtime/formato/busqueda';
import { formatearFecha } from '../../runtime/formato/fecha';
import { accion } from '../../runtime/listas/accion';
import { type Lista, prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { type Dispositivo, pedirDispositivos, quitarDispositivo } from '../comun/datos/sistema-qr';
import { situacion } from './celdas';
import { quitarDe } from './quitar';

const LISTA = 'lista-dispositivos';

/** Unlinks a phone, after a question. The student's next one takes its place. */
export const desvincularDispositivo = (id: number) =>
  quitarDe(LISTA, {
    titulo: 'Desvincular dispositivo',
    texto:
      '¿Está seguro de desvincular este dispositivo? El alumno deberá vincular un nuevo dispositivo para usar el sistema QR.',
    confirmar: 'Desvincular',
    hacer: () => quitarDispositivo(id),
    hecho: 'Dispositivo desvinculado correctamente',
  });

const usado = ({ ultimoUso }: Dispositivo) => (ultimoUso ? formatearFecha(ultimoUso) : 'Nunca');

const columnas: Columna<Dispositivo>[] = [
  { papel: 'nombre', titulo: 'Alumno', celda: ({ alumno, idAlumno }) => dosLineas(alumno, idAlumno) },
  { titulo: 'Dispositivo', celda: ({ nombre, modelo }) => dosLineas(nombre, modelo) },
  { titulo: 'Plataforma', celda: ({ plataforma }) => plataforma },
  { titulo: 'Biometría', celda: ({ biometria }) => (biometria ? `✓ ${biometria}` : '✗ No') },
  { titulo: 'Último Uso', celda: usado },
  { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => situacion(activo) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: ({ id, nombre, alumno }) =>
      accion({
        icono: 'link_off',
        texto: 'Desvincular',
        leyenda: `Desvincular ${nombre} de ${alumno}`,
        alPulsar: () => desvincularDispositivo(id),
      }),
  },
];

/** Gives all texts of a phone's row, for the search. */
const textosDe = (uno: Dispositivo) => [
  ...[uno.alumno, uno.idAlumno, uno.nombre, uno.modelo, uno.plataforma, uno.biometria || 'No', usado(uno)],
  uno.activo ? 'Activo' : 'Inactivo',
];

let lista: Lista<Dispositivo> | undefined;

/** Loads the phones with which students register their attendance. */
export function cargarDispositivos(): void {
  if (lista) return void lista.recargar();
  lista = prepararLista<Dispositivo>(LISTA, {
    filtros: 'filtro-dispositivos',
    pedir: pedirDispositivos,
    aqui: { buscar: (uno, buscado) => coincide(buscado, ...textosDe(uno)) },
    clave: ({ id }) => String(id),
    columnas,
    cosas: 'dispositivos',
    vacio: {
      title: 'No hay dispositivos vinculados',
      description: 'Los dispositivos aparecerán aquí cuando los alumnos vinculen su móvil.',
    },
  });
}
