/*
 * Fills the list of active scholarships and discounts. Rows come from pedirBecasActivas, and
 * llenarListado draws them by the columns given here.
 */
import { dosLineas } from '../../../runtime/dos-lineas';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { insignia, type Tono } from '../../../runtime/insignia';
import { pedirBecasActivas } from '../../comun/datos/cobranza/descuentos';
import { llenarListado } from '../tablero/listado';

/** Colours of scholarships and discounts, by the beginning of the school's codes. */
const TONOS: [tipo: RegExp, tono?: Tono][] = [[/BECA/, 'ok'], [/DESCUENTO/], [/EXENCI[OÓ]N/, 'warn'], [/^/, 'info']];

/**
 * The first pattern that matches wins, so the table's order counts: a code with both BECA and
 * DESCUENTO gets 'ok'. A discount has no tone and gives undefined; the last pattern matches any
 * text, so 'info' must stay at the end.
 */
const tonoDe = (tipo: string) => TONOS.find(([uno]) => uno.test(tipo))?.[1];

export const cargarBecasActivas = () =>
  llenarListado({
    id: 'becas-activas',
    cuenta: 'becas-badge',
    pedir: pedirBecasActivas,
    // Joins both values, so that two discounts of one student keep different keys.
    clave: ({ control, nombre }) => `${control} ${nombre}`,
    siFalla: 'No se pudieron cargar las becas.',
    siNoHay: 'No hay becas o descuentos activos actualmente.',
    columnas: [
      { titulo: 'Alumno', papel: 'nombre', celda: ({ alumno, control }) => dosLineas(alumno, control) },
      { titulo: 'Grupo', celda: nombrarGrupo },
      { titulo: 'Tipo', papel: 'estado', celda: ({ nombre, tipo }) => insignia(nombre, tonoDe(tipo)) },
      { titulo: 'Descuento', papel: 'cifra', celda: ({ porcentaje }) => `${porcentaje}%` },
      { titulo: 'Ciclo', celda: ({ ciclo }) => ciclo },
    ],
  });
