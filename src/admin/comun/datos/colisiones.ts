import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../runtime/registro';

export interface Colision {
  dia: string;
  /** Teacher, room or group that both have. */
  comun: string;
  clases: readonly [Choque, Choque];
}

export interface Auditoria {
  /** Number of all collisions, as the server counts them. */
  total: number;
  docentes: Colision[];
  aulas: Colision[];
  grupos: Colision[];
}

const leerChoque = (crudo: Registro, cual: 1 | 2) => ({
  materia: texto(crudo, `Materia_${cual}`),
  profesor: texto(crudo, `Profesor_${cual}`),
  grupo: texto(crudo, `Grupo_${cual}`),
  aula: texto(crudo, `Aula_${cual}`),
  horario: texto(crudo, `Horario_${cual}`),
});

/** One of two classes at the same time. */
export type Choque = ReturnType<typeof leerChoque>;

const leerColisiones = (crudas: unknown, comun: string): Colision[] =>
  listaDe(crudas, (crudo) => ({
    dia: texto(crudo, 'Dia_Semana'),
    comun: texto(crudo, comun),
    clases: [leerChoque(crudo, 1), leerChoque(crudo, 2)],
  }));

/** Looks for every two classes of the week that have the same teacher, room or group at the same time. */
export const auditarColisiones = (): Promise<Auditoria> =>
  pedir('/api/horarios-clases/auditoria-colisiones', {
    leer: (respuesta) => ({
      total: numero(respuesta, 'totalColisiones') ?? 0,
      docentes: leerColisiones(respuesta.colisionesDocentes, 'Nombre_Profesor'),
      aulas: leerColisiones(respuesta.colisionesAulas, 'Aula'),
      grupos: leerColisiones(respuesta.colisionesGrupos, 'Grupo'),
    }),
    siSeNiega: 'Error en auditoría',
  });
