// Works out what follows from each correction of a list, before its students are enrolled.
import { escribirPorcentaje } from '../../../../runtime/formato/cifra';
import { leerCurp } from '../../../../runtime/formato/curp';
import { leerSexo, sexoDeCurp } from '../../../../runtime/formato/sexo';
import { esTelefonoEntero, leerTelefonoDeLista } from '../../../../runtime/formato/telefono';
import { enumerar } from '../../../../runtime/formato/texto';
import type { CampoDeLista, Clase, DatosDeLista, EstadoDeFila, Fila, Informe } from '../../../comun/datos/importacion';
import { esCierta, PARTES } from '../clases/clase-escrita';
import { compararNombre } from './nombre-y-curp';

export type CampoEditable = Extract<CampoDeLista, 'Nro_de_Control' | 'Nombre_Completo' | 'curp' | 'Sexo'>;

const UNICOS: readonly string[] = ['Nro_de_Control', 'curp'];

/** Gives what somebody typed as it is kept. Fails with the reason where it can't be. */
export function leerCorreccion(filas: readonly Fila[], fila: Fila, campo: CampoEditable, escrito: string): string {
  if (campo === 'Sexo') {
    const sexo = leerSexo(escrito);
    if (sexo) return sexo;
    throw new Error('Escribe H (hombre) o M (mujer).');
  }
  const valor = campo === 'curp' ? leerCurp(escrito) : escrito.trim().toUpperCase();
  const otra = UNICOS.includes(campo) && filas.find((una) => una !== fila && una.datos[campo] === valor);
  if (otra) throw new Error(`Ya lo tiene ${otra.datos.Nombre_Completo || 'otro alumno'}, en la fila ${otra.fila}.`);
  return valor;
}

const DE_SEXO = 'DISCREPANCIA_BIOLOGICA';

/** Says how a row stands after a change. It is repaired once nothing is wrong with it. */
function concluir(fila: Fila, campo: string, accion: string, valorReparado: string): void {
  if (fila.inscrito) return;
  fila.estado = fila.conflictos.length ? 'DISCREPANCIA' : 'REPARADO_IA';
  if (!fila.conflictos.length) fila.reparaciones.push({ campo, accion, valorReparado });
}

/** Compares the sex with a corrected CURP, which tells it where the list doesn't: there "M" may mean "masculino". */
function compararSexo(fila: Fila): void {
  const { datos } = fila;
  const sugerencia = sexoDeCurp(datos.curp ?? '');
  if (!sugerencia) return;
  fila.conflictos = fila.conflictos.filter(({ tipo }) => tipo !== DE_SEXO);
  datos.Sexo ||= sugerencia;
  if (datos.Sexo === sugerencia) return;
  const mensaje = `El sexo dice ${datos.Sexo}, y la CURP ${sugerencia}.`;
  fila.conflictos.push({ campo: 'Sexo', tipo: DE_SEXO, mensaje, sugerencia });
}

/** Takes a correction, which settles what was wrong with that field. */
export function corregir(fila: Fila, campo: CampoEditable, valor: string): void {
  fila.datos[campo] = valor;
  fila.conflictos = fila.conflictos.filter((uno) => uno.campo !== campo);
  if (campo === 'curp') compararSexo(fila);
  if (campo !== 'Sexo') compararNombre(fila);
  concluir(fila, campo, 'Corregido manualmente por usuario', valor);
}

/** Takes back what was said of a control number in several rows, once a correction has left it to one of them. */
export function resolverRepetido(filas: readonly Fila[], numero: string): void {
  const [fila, otra] = filas.filter(({ datos }) => datos.Nro_de_Control === numero);
  const repetido = fila?.conflictos.find(
    ({ campo, mensaje }) => campo === 'Nro_de_Control' && /en la fila/.test(mensaje),
  );
  if (!fila || otra || !repetido) return;
  fila.conflictos = fila.conflictos.filter((uno) => uno !== repetido);
  concluir(fila, 'Nro_de_Control', 'Ya nadie más tiene su número', numero);
}

/** Takes the sex that the CURP tells. Tells whether there was something to settle. */
export function repararSexo(fila: Fila): boolean {
  const conflicto = fila.conflictos.find(({ tipo, sugerencia }) => tipo === DE_SEXO && sugerencia);
  if (!conflicto) return false;
  fila.datos.Sexo = conflicto.sugerencia;
  fila.conflictos = fila.conflictos.filter((uno) => uno !== conflicto);
  concluir(fila, 'Sexo', 'Conciliado con CURP (IA)', conflicto.sugerencia);
  return true;
}

/** Puts one student into a class of his own, whatever the others get. */
export function darClase(fila: Fila, clase: Clase): void {
  fila.claseDada = clase;
  fila.clase = clase;
}

/** Counts the students anew after a correction. */
export function recontar(informe: Informe): void {
  const en = (estado: EstadoDeFila) => informe.filas.filter((fila) => fila.estado === estado).length;
  const [validos, autoreparados] = [en('VALIDO'), en('REPARADO_IA')];
  informe.cuentas = {
    validos,
    autoreparados,
    existentes: en('EXISTENTE'),
    discrepancias: en('DISCREPANCIA'),
    tutores: informe.filas.filter((fila) => nombreDelTutor(fila) && !fallaDelTutor(fila)).length,
    aprobacion: escribirPorcentaje(((validos + autoreparados) / informe.total) * 100),
  };
}

export const enConflicto = ({ estado }: Fila): boolean => estado === 'DISCREPANCIA';

/** Tells whether a student can't be enrolled as he stands. */
const esCritica = (fila: Fila): boolean => enConflicto(fila) && fila.conflictos.some(({ tipo }) => tipo === 'CRITICA');

/** Gives all students but those who are enrolled already, where these are left out. */
export const porEnviar = ({ filas }: Informe, omiteInscritos: boolean): Fila[] =>
  filas.filter(({ estado }) => estado !== 'EXISTENTE' || !omiteInscritos);

/** Gives the students who are enrolled if the list is sent now. All counts go by them. */
export const porInscribir = (informe: Informe, omiteInscritos: boolean): Fila[] =>
  porEnviar(informe, omiteInscritos).filter((fila) => !esCritica(fila));

export const leFaltaClase = ({ clase }: Fila): boolean => PARTES.some((parte) => !clase[parte]);

/** Tells whether the list leaves a student's class open, and nobody has given him one. */
export const esIncierta = ({ claseDada, claseEscrita }: Fila): boolean =>
  !claseDada && !esCierta(claseEscrita.posibles);

export const sigueEnSuClase = ({ inscrito, clase, claseActual }: Fila): boolean =>
  inscrito && PARTES.every((parte) => clase[parte] === claseActual[parte]);

/** Tells whether the list would move a student who is in a class already. */
export const cambiaDeClase = (fila: Fila): boolean =>
  fila.inscrito && !fila.claseDada && !sigueEnSuClase(fila) && Object.values(fila.claseActual).some(Boolean);

/** Gives what is known of a student's guardian: what the list says, then what the analysis found out. */
const tutorDe = ({ datos, tutor }: Fila) => ({
  NomTutor: datos.NomTutor || tutor.nombreCompleto,
  Tutor_Nombre: datos.Tutor_Nombre || tutor.nombre,
  Tutor_ApPaterno: datos.Tutor_ApPaterno || tutor.apPaterno,
  Tutor_ApMaterno: datos.Tutor_ApMaterno || tutor.apMaterno,
  Tutor_Telefono: datos.Tutor_Telefono || tutor.telefono,
  Tutor_Email: datos.Tutor_Email || tutor.email,
  Tutor_CURP: datos.Tutor_CURP || tutor.curp,
});

export function nombreDelTutor(fila: Fila): string {
  const { NomTutor, Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno } = tutorDe(fila);
  return (
    fila.tutor.nombreCompleto || NomTutor || [Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno].filter(Boolean).join(' ')
  );
}

const SIN_TUTOR = {
  NomTutor: '',
  Tutor_Nombre: '',
  Tutor_ApPaterno: '',
  Tutor_ApMaterno: '',
  Tutor_Telefono: '',
  Tutor_Email: '',
  Tutor_CURP: '',
};

/** Tells whether a guardian has something to sign in with, right or wrong. */
function puedeEntrar(fila: Fila): boolean {
  const { Tutor_Telefono, Tutor_Email, Tutor_CURP } = tutorDe(fila);
  return Boolean(Tutor_Telefono || Tutor_Email || Tutor_CURP);
}

/** Says why this row's guardian can't get an account; empty where nothing is wrong, or the school knows him. */
export function fallaDelTutor(fila: Fila): string {
  const { Tutor_Nombre, Tutor_Telefono } = tutorDe(fila);
  if (fila.tutor.existe) return '';
  if (!(fila.datos.NomTutor || Tutor_Nombre)) return puedeEntrar(fila) ? 'falta su nombre' : '';
  if (Tutor_Telefono && !esTelefonoEntero(leerTelefonoDeLista(Tutor_Telefono)))
    return `al teléfono ${Tutor_Telefono} le faltan o le sobran dígitos`;
  if (puedeEntrar(fila)) return '';
  return fila.contactosComunes.length
    ? `la lista da ${enumerar(fila.contactosComunes)} también a otras familias`
    : 'falta su teléfono, correo o CURP';
}

/**
 * Gives a student as he is enrolled: with his guardian if that one can have an account, or has but a name. Who stays in
 * his class is sent without one: somebody may be moving him meanwhile.
 */
export const alumnoPorInscribir = (fila: Fila): DatosDeLista => ({
  ...fila.datos,
  ...(sigueEnSuClase(fila) ? { Id_Grado: '', Id_Grupo: '', idTurno: '' } : fila.clase),
  ...(fallaDelTutor(fila) && puedeEntrar(fila) ? SIN_TUTOR : tutorDe(fila)),
  Parentesco: fila.datos.Parentesco || fila.tutor.parentesco || 'Tutor',
});
