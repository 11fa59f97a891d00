import { tiraDeCifras } from '../../../runtime/cifras';
import { dibujar } from '../../../runtime/controles';
import { escribir, porId } from '../../../runtime/elementos';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { insignia, type Tono } from '../../../runtime/insignia';
import type { Cifras } from '../../comun/datos/monitoreo';
import { ponerClases } from './clases';
import { dibujarRiesgo } from './riesgo';
import { dibujarSemaforo } from './semaforo';
import { ponerEn } from './tabla';

type Directivo = Cifras<'directivo'>;

/** Writes a percentage. One that the server leaves out is neither good nor bad. */
const porcentaje = (valor: number | undefined) => `${valor ?? '--'}%`;

export function tonoDeSalud(puntos: number): Tono {
  if (puntos >= 85) return 'ok';
  return puntos >= 70 ? 'warn' : 'bad';
}

function ponerSalud({ puntos, estado }: Directivo['salud']) {
  const tono = puntos === undefined ? undefined : tonoDeSalud(puntos);
  escribir('salud-puntos', puntos ?? '--');
  dibujar('salud-estado', tono ? insignia(estado || '--', tono) : '');
  const { style } = porId('salud-barra');
  style.color = tono ? `var(--color-${tono})` : '';
  style.setProperty('--lleno', String(puntos ?? 0));
}

export function etiquetaDeCumplimiento(cumplimiento: number | undefined): [texto: string, tono?: Tono] {
  if (cumplimiento === undefined) return ['--'];
  if (cumplimiento >= 90) return ['Excelente', 'ok'];
  return [cumplimiento >= 75 ? 'Regular' : 'Atención', 'warn'];
}

function ponerTarjetas({ docentes, estudiantes, academico, alumnosEnRiesgo }: Directivo) {
  const cifra = escribirCifra;
  escribir('directivo-cumplimiento', porcentaje(docentes.cumplimiento));
  dibujar('directivo-cumplimiento-estado', insignia(...etiquetaDeCumplimiento(docentes.cumplimiento)));
  escribir(
    'directivo-clases',
    `${cifra(docentes.enCurso)} en curso, ${cifra(docentes.pendientes)} retrasos, ${cifra(docentes.noImpartidas)} ausencias`,
  );
  escribir('directivo-asistencia', porcentaje(estudiantes.asistencia));
  escribir(
    'directivo-presentes',
    `${cifra(estudiantes.presentes)} asistencias y ${cifra(estudiantes.retardos)} retardos, clase por clase`,
  );
  escribir('directivo-aprobacion', porcentaje(academico.aprobacion));
  dibujar('directivo-promedio', insignia(`Prom: ${academico.promedio || '--'}`));
  escribir(
    'directivo-aprobados',
    `${cifra(academico.aprobadas)} aprobados / ${cifra(academico.reprobadas)} reprobados`,
  );
  escribir('directivo-riesgo', cifra(alumnosEnRiesgo.filter(({ faltas }) => faltas >= 2).length));
}

/** Draws the gate's figures. Lateness is that of the classes: the gate's own is not told. */
const ponerTorniquetes = ({ accesos, enPlantel, retardos }: Directivo['estudiantes']) =>
  ponerEn(
    'directivo-torniquetes',
    tiraDeCifras([
      { leyenda: 'Total de accesos hoy', valor: accesos },
      { leyenda: 'En plantel ahora', valor: enPlantel },
      { leyenda: 'Retardos en clase', valor: retardos },
    ]),
  );

export function dibujarDirectivo(cifras: Directivo): void {
  const { total, matutino, vespertino } = cifras.matricula;
  ponerSalud(cifras.salud);
  escribir(
    'label-matricula-resumen',
    `${escribirCifra(total)} alumnos en el filtro (${escribirCifra(matutino)} mat. / ${escribirCifra(vespertino)} vesp.)`,
  );
  dibujarSemaforo(cifras.aulas);
  ponerTarjetas(cifras);
  ponerClases(cifras.docentes.clases);
  dibujarRiesgo(cifras.alumnosEnRiesgo);
  ponerTorniquetes(cifras.estudiantes);
}
