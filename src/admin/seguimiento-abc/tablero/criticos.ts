import { type Columna, tabla } from '../../../runtime/listas/tabla';
import type { AlumnoConRiesgo } from '../../comun/datos/riesgo';
import { alumnoConControl, enlaceAlPerfil, escribir, escribirGrupo, scoreDeAlumno, senalar } from '../comun/formatos';
import { insigniaDeNivel } from '../comun/niveles';
import { sinFilas } from './sin-filas';

const COLUMNAS: Columna<AlumnoConRiesgo>[] = [
  { papel: 'nombre', titulo: 'Alumno', celda: alumnoConControl },
  { titulo: 'Grupo', celda: escribirGrupo },
  { papel: 'cifra', titulo: 'Score', celda: scoreDeAlumno },
  { papel: 'estado', titulo: 'Nivel', celda: ({ nivel }) => insigniaDeNivel(nivel) },
  {
    papel: 'cifra',
    titulo: 'Asist.',
    celda: ({ asistencia }) => senalar(escribir(asistencia, 1, '%'), (asistencia ?? 100) < 80),
  },
  { papel: 'cifra', titulo: 'Prom.', celda: ({ promedio }) => senalar(escribir(promedio), (promedio ?? 10) < 6) },
  { papel: 'cifra', titulo: 'Alertas', celda: ({ alertas }) => senalar(String(alertas), alertas !== 0) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => enlaceAlPerfil(alumno, 'Perfil'),
  },
];

export const criticos = (alumnos: AlumnoConRiesgo[]) =>
  alumnos.length
    ? tabla({ columnas: COLUMNAS, filas: alumnos, clave: ({ id }) => id })
    : sinFilas('No se encontraron alumnos en riesgo alto o crítico.');
