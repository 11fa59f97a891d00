// One concept charged to many students at once.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { listaDe, numero, type Registro, unoDe } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/cargos/lote';

/** Concept to charge, and to whom: at least one of level, grade, group and shift is chosen. */
export interface Lote {
  idConcepto: string;
  idCiclo: string;
  periodo?: number;
  vence?: string;
  nivel?: string;
  grado?: string;
  grupo?: string;
  turno?: string;
}

const escribirLote = ({ idConcepto, idCiclo, periodo, vence, nivel, grado, grupo, turno }: Lote) => ({
  id_concepto: Number(idConcepto),
  id_ciclo: idCiclo,
  id_periodo: periodo ?? null,
  fecha_vencimiento: vence || null,
  filtro_nivel_educativo: nivel || null,
  filtro_id_grado: grado || null,
  filtro_id_grupo: grupo || null,
  filtro_id_turno: turno || null,
});

const leerDestinatario = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  /** In per cent; 0 without a scholarship. */
  beca: numero(crudo, 'Porcentaje_Beca') ?? 0,
});

export type Destinatario = ReturnType<typeof leerDestinatario>;

const leerPrevia = (crudo: Registro) => {
  const alumnos = listaDe(crudo.alumnos, leerDestinatario);
  const duplicados = listaDe(crudo.duplicados, leerDestinatario);
  return {
    alumnos,
    /** Students who have the charge already. */
    duplicados,
    totalElegibles: numero(crudo, 'total_elegibles') ?? alumnos.length,
    totalDuplicados: numero(crudo, 'total_duplicados') ?? duplicados.length,
  };
};

export type PreviaDeLote = ReturnType<typeof leerPrevia>;

/** Time for a request that goes through every student. */
const PLAZO = 180_000;

/** Asks who would be charged. Nothing is charged yet. */
export const pedirPrevia = (lote: Lote) =>
  pedirConAvisos(`${RAIZ}/previsualizar`, {
    cuerpo: escribirLote(lote),
    plazo: PLAZO,
    leer: ({ data }) => unoDe(data, leerPrevia),
    siSeNiega: 'Error al previsualizar',
  });

export interface CargoDeLote {
  /** Without it the concept's own amount is charged. */
  monto?: number;
  descripcion?: string;
}

const leerResultado = (crudo: Registro) => ({
  generados: numero(crudo, 'cargos_generados') ?? 0,
  omitidos: numero(crudo, 'cargos_omitidos') ?? 0,
  total: numero(crudo, 'monto_total') ?? 0,
});

export const generarLote = (lote: Lote, { monto, descripcion }: CargoDeLote) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      ...escribirLote(lote),
      monto: monto ?? null,
      descripcion: descripcion || null,
    },
    plazo: PLAZO,
    leer: ({ data, message }) => ({ ...unoDe(data, leerResultado), mensaje: String(message ?? '') }),
    siSeNiega: 'Error al generar cargos',
  });
