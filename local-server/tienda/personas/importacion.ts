// Checks whole lists of students before anybody is enrolled.
import { esCurp, leerCurp } from '../../../src/runtime/formato/curp';
import { esDeLaCurp } from '../../../src/runtime/formato/nombre-segun-curp';
import { leerSexo, sexoDeCurp } from '../../../src/runtime/formato/sexo';
import { type Alumno, dejoLaEscuela, nombreDeTutor } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { conservaSuCorreo, hijoDeFila, puedeTenerCuenta, tutorDeFila, tutorEnLista } from '../tutores/en-la-lista';
import { type FilaDeLista, textoEn } from './fila-de-lista';
import { coincidencias, puedeLlamarse, quienVuelve } from './padron';

function buscarTutor(tienda: Tienda, fila: FilaDeLista, alumno?: Alumno) {
  const escrito = tutorDeFila(fila);
  const conocido = tutorEnLista(tienda, escrito, alumno ?? hijoDeFila(fila));
  const { Nombre, ApPaterno, ApMaterno, CURP, Email, Telefono } = conocido ?? escrito;
  const nombreCompleto = nombreDeTutor({ Nombre, ApPaterno, ApMaterno });
  // Pages send back what they get: an old e-mail would count as the list's.
  const esElQueQueda = Email === escrito.Email || (conocido && conservaSuCorreo(tienda, conocido, escrito.Email));
  return {
    detectado: Boolean(nombreCompleto || Telefono),
    nombreCompleto,
    nombre: Nombre,
    apPaterno: ApPaterno,
    apMaterno: ApMaterno,
    parentesco: textoEn(fila, 'Parentesco'),
    telefono: Telefono,
    email: esElQueQueda ? Email : '',
    curp: CURP,
    existeEnBd: conocido !== undefined,
    crearaCuenta: !conocido && puedeTenerCuenta(escrito),
  };
}

/**
 * Finds the student at school whom a row means: by the CURP unless both number and name are others, or by the control
 * number where neither CURP nor name speak against it. A mistyped number is somebody else's.
 */
export function alumnoConocido(tienda: Tienda, fila: FilaDeLista): Alumno | undefined {
  const Nombre_Completo = textoEn(fila, 'Nombre_Completo');
  const claves = { Nro_de_Control: textoEn(fila, 'Nro_de_Control'), CURP: leerCurp(textoEn(fila, 'curp')) };
  if (quienVuelve(tienda, { ...claves, Nombre_Completo })) return undefined;
  const conSuNumero = tienda.alumnoConControl(claves.Nro_de_Control);
  const conSuCurp = [...tienda.alumnos.values()].find(
    ({ CURP, Estado_Alu }) => claves.CURP && CURP === claves.CURP && Estado_Alu === 'Activo',
  );
  if (conSuCurp) {
    const traeOtroNumero = claves.Nro_de_Control && conSuNumero !== conSuCurp;
    return traeOtroNumero && !puedeLlamarse(conSuCurp, Nombre_Completo) ? undefined : conSuCurp;
  }
  if (!conSuNumero || esCurp(claves.CURP)) return undefined;
  return puedeLlamarse(conSuNumero, Nombre_Completo) ? conSuNumero : undefined;
}

const OBLIGATORIOS = {
  Nro_de_Control: 'Falta el número de control.',
  Nombre_Completo: 'Falta el nombre del alumno.',
  curp: 'Falta la CURP del alumno.',
};

/** Lists what is wrong with a student's data, taken by themselves. */
function revisarDatos(datos: Record<keyof typeof OBLIGATORIOS | 'Sexo', string>) {
  const faltan = Object.entries(OBLIGATORIOS)
    .filter(([campo]) => !datos[campo as keyof typeof OBLIGATORIOS])
    .map(([campo, mensaje]) => ({ campo, tipo: 'CRITICA', mensaje }));
  const { curp, Sexo } = datos;
  const sugerencia = sexoDeCurp(curp);
  return [
    ...faltan,
    ...(curp && !esCurp(curp)
      ? [{ campo: 'curp', tipo: 'FORMATO', mensaje: 'La CURP no tiene la forma de una CURP.' }]
      : []),
    ...(Sexo && sugerencia && Sexo !== sugerencia
      ? [
          {
            campo: 'Sexo',
            tipo: 'DISCREPANCIA_BIOLOGICA',
            mensaje: `El sexo dice ${Sexo}, y la CURP ${sugerencia}.`,
            sugerencia,
          },
        ]
      : []),
  ];
}

const DE_BAJA = { campo: 'Estado_Alu', tipo: 'BAJA', mensaje: 'Está dado de baja en el plantel.' };

const estadoDe = (existe: boolean, discrepancias: unknown[], reparaciones: unknown[]) => {
  if (existe) return 'EXISTENTE';
  if (discrepancias.length) return 'DISCREPANCIA';
  return reparaciones.length ? 'REPARADO_IA' : 'VALIDO';
};

const numeroDe = (fila: FilaDeLista, lugar: number): number => Number(fila._fila) || lugar + 1;

/**
 * Finds the rows that have another student's CURP, and says whose it is by the names: somebody copied it, or sorted one
 * column alone. A CURP that fits nobody's name is left to whoever has it.
 */
function curpsAjenas(lista: FilaDeLista[]): Map<FilaDeLista, string> {
  const leidas = lista.map((fila, lugar) => {
    const [nombre, curp] = [textoEn(fila, 'Nombre_Completo'), leerCurp(textoEn(fila, 'curp'))];
    return { fila, nombre, curp, lugar, esDudosa: Boolean(nombre) && esCurp(curp) && !esDeLaCurp(nombre, curp) };
  });
  const ajenas = new Map<FilaDeLista, string>();
  for (const { fila, curp } of leidas.filter(({ esDudosa }) => esDudosa)) {
    const suya = leidas.find((otra) => (otra.esDudosa || otra.curp === curp) && esDeLaCurp(otra.nombre, curp));
    if (suya) ajenas.set(fila, `La CURP ${curp} es de ${suya.nombre}, en la fila ${numeroDe(suya.fila, suya.lugar)}.`);
  }
  return ajenas;
}

/** Tells for each student of a list what was repaired, what is wrong, and who is at school already. */
export function analizarLista(tienda: Tienda, lista: FilaDeLista[]) {
  const vistos = new Map<string, number>();
  const ajenas = curpsAjenas(lista);
  const repetidosEn = (_fila: number, claves: object) =>
    Object.entries(claves).flatMap(([campo, valor]) => {
      const antes = valor && vistos.get(valor);
      if (valor && !antes) vistos.set(valor, _fila);
      return antes ? [{ campo, tipo: 'CRITICA', mensaje: `${valor} está también en la fila ${antes}.` }] : [];
    });
  const rows = lista.map((fila, lugar) => {
    const _fila = numeroDe(fila, lugar);
    const ajena = ajenas.get(fila);
    const conocido = ajena ? undefined : alumnoConocido(tienda, fila);
    const curp = leerCurp(textoEn(fila, 'curp')) || (conocido?.CURP ?? '');
    const numeroEscrito = textoEn(fila, 'Nro_de_Control');
    const Nro_de_Control = conocido?.Nro_de_Control ?? numeroEscrito;
    const deducido = textoEn(fila, 'Sexo') || conocido ? '' : sexoDeCurp(curp);
    const data = {
      ...fila,
      Nro_de_Control,
      Nombre_Completo: (textoEn(fila, 'Nombre_Completo') || (conocido?.Nombre_Completo ?? '')).toUpperCase(),
      curp,
      Sexo: deducido || leerSexo(fila.Sexo) || (conocido?.Sexo ?? ''),
    };
    const _reparaciones = deducido
      ? [{ campo: 'Sexo', accion: 'Sexo deducido de la CURP', valorReparado: deducido }]
      : [];
    const repetidos = ajena
      ? [{ campo: 'curp', tipo: 'CRITICA', mensaje: ajena }]
      : repetidosEn(_fila, { Nro_de_Control: numeroEscrito, curp });
    const claves = { Nro_de_Control, CURP: curp, Nombre_Completo: data.Nombre_Completo };
    const antiguo = quienVuelve(tienda, claves);
    const deQuien = coincidencias(tienda, claves, antiguo);
    const campo = tienda.alumnoConControl(Nro_de_Control) ? 'Nro_de_Control' : 'curp';
    const deOtro = conocido ? [] : deQuien.map((mensaje) => ({ campo, tipo: 'CRITICA', mensaje }));
    const _discrepancias = [
      ...revisarDatos(data),
      ...repetidos,
      ...deOtro,
      ...(antiguo && dejoLaEscuela(antiguo) ? [DE_BAJA] : []),
    ];
    return {
      data,
      _fila,
      _estado: estadoDe(conocido !== undefined, _discrepancias, _reparaciones),
      _reparaciones,
      _discrepancias,
      _existeEnBd: conocido !== undefined,
      _razonExistencia: conocido ? deQuien.join(' ') : '',
      _claseActual: conocido && {
        Id_Grado: conocido.Id_Grado,
        Id_Grupo: conocido.Id_Grupo,
        idTurno: conocido.Id_Turno,
      },
      _tutorInfo: buscarTutor(tienda, fila, conocido),
    };
  });
  const en = (estado: string) => rows.filter(({ _estado }) => _estado === estado).length;
  const [validos, autoreparados] = [en('VALIDO'), en('REPARADO_IA')];
  return {
    total: rows.length,
    validos,
    autoreparados,
    existentes: en('EXISTENTE'),
    discrepancias: en('DISCREPANCIA'),
    tutores: { detectados: rows.filter(({ _tutorInfo }) => _tutorInfo.detectado).length },
    resumenSalud: { tasaAprobacionDirecta: `${(((validos + autoreparados) / rows.length) * 100).toFixed(1)}%` },
    rows,
  };
}
