import { avisarAPrefectura, enviarAlertaDocente } from './avisos';
import { discrepanciaDe } from './discrepancias';

type Id = string | number;

const funciones = (marcar: (id: string) => unknown) => ({
  enviarAlertaDocente: (idProfesor: Id, profesor: string) => void enviarAlertaDocente(String(idProfesor), profesor),
  localizarAlumno(nombre: string) {
    const alumno = discrepanciaDe(nombre);
    if (alumno) void avisarAPrefectura(alumno);
  },
  marcarAlertaLeida: (id: Id) => void marcar(String(id)),
});

export type FuncionesDeJefatura = ReturnType<typeof funciones>;

export const publicarFunciones = (marcar: (id: string) => unknown): void =>
  void Object.assign(window, funciones(marcar));
