import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { hora } from '../../reloj';
import { archivarAviso, retirarDeOficinas } from '../avisos/avisos';
import { SIN_ENTRADA_EN_OFICINAS } from '../avisos/personal';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { contarElDia, leerParaFamilias, seEnteran, ultimaAsistencia } from './avisos-del-dia';
import { horaDeFalta, leerJornadas, puedeLlegar, servioLaPuerta } from './jornada';
import { esperaDictamen } from './justificaciones';
import { leerDiaEnClase, type MarcaEnClase } from './marcas-en-clase';

/** The last cut. From then on offices and guardians hear that day of who is missing, whenever it turns out. */
const corteDe = registrosDeTema('corte de tolerancia', () => ({ fecha: '', porWhatsApp: false, hasta: '' as Hora }));

/** Tells offices that a student is missing, and whose family they have to phone. */
function reportar(tienda: Tienda, alumno: Alumno, clases: MarcaEnClase[], porWhatsApp: boolean): void {
  const { Id_Alumnado, Nombre_Completo, Id_Grado, Id_Grupo } = alumno;
  const justificante = esperaDictamen(tienda, alumno, tienda.reloj.hoy())
    ? '. Su justificante espera dictamen'
    : ' ni justificante';
  const porOtroMedio = seEnteran(tienda, alumno, porWhatsApp)
    ? ''
    : ' Nadie de su familia tiene cuenta todavía: avisa por otro medio.';
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: null },
    {
      Tipo: SIN_ENTRADA_EN_OFICINAS,
      Titulo: 'Alumno sin entrada al terminar la tolerancia',
      Mensaje: `${Nombre_Completo} (${escribirGrado(Id_Grado)} ${Id_Grupo?.trim()}) no tiene registro de entrada${justificante}.${ultimaAsistencia(tienda, clases)}${porOtroMedio}`,
      Prioridad: 'high',
      Id_Alumnado,
    },
  );
}

/** Tells offices of who is missing, once a day, and has them look no more for who has come. Gives of how many they hear now. */
function contarAOficinas(tienda: Tienda, alumnos: Alumno[], porWhatsApp: boolean): number {
  const hoy = tienda.reloj.hoy();
  const leer = leerParaFamilias(tienda, hoy);
  const reportados = new Set(
    tienda.avisos.flatMap(({ Tipo, FechaEnvio, Id_Alumnado }) =>
      Tipo === SIN_ENTRADA_EN_OFICINAS && FechaEnvio.startsWith(hoy) ? Id_Alumnado : [],
    ),
  );
  const conocidos = alumnos.filter(({ Id_Alumnado }) => reportados.has(Id_Alumnado));
  const nuevos = alumnos.filter(
    (alumno) => !conocidos.includes(alumno) && leer(alumno) === 'FALTA' && !accesoDe(tienda, alumno, hoy)?.Hora_ingreso,
  );
  const leerClases = leerDiaEnClase(tienda, hoy);
  for (const alumno of nuevos) reportar(tienda, alumno, leerClases(alumno), porWhatsApp);
  for (const alumno of conocidos)
    if (['ASISTENCIA', 'RETARDO'].includes(leer(alumno) ?? '')) retirarDeOficinas(tienda, alumno, hoy);
  return nuevos.length;
}

/** Tells whom it concerns how these students' day stands: guardians, and once there was a cut offices, too. */
export function contarCambios(tienda: Tienda, fecha: Dia, alumnos: Alumno[]) {
  const { porWhatsApp, fecha: deCorte } = corteDe(tienda);
  if (deCorte !== fecha) return { alumnos: 0, tutores: contarElDia(tienda, fecha, alumnos) };
  return {
    alumnos: contarAOficinas(tienda, alumnos, porWhatsApp),
    tutores: contarElDia(tienda, fecha, alumnos, { porWhatsApp }),
  };
}

export function cortarTolerancia(tienda: Tienda, alumnos: Alumno[], porWhatsApp: boolean) {
  const [hoy, hasta] = [tienda.reloj.hoy(), hora(tienda.reloj.ahora())];
  Object.assign(corteDe(tienda), { fecha: hoy, porWhatsApp, hasta });
  const leer = leerJornadas(tienda, hoy);
  const pendientes = alumnos.filter((alumno) => leer(alumno)?.estado === 'PENDIENTE');
  const [porLlegar = [], otros = []] = [true, false].map((uno) =>
    pendientes.filter((a) => puedeLlegar(tienda, a) === uno),
  );
  const clases = new Set(otros.flatMap((alumno) => tienda.plantelDelDia(alumno, hoy) ?? []));
  return {
    ...contarCambios(tienda, hoy, alumnos),
    porLlegar: porLlegar.length,
    clasesSinPuerta: [...clases].filter((clase) => !servioLaPuerta(tienda, clase, hoy)).length,
  };
}

/** Goes on with today's cut for whoever could still come until now. The school's clock calls it. */
export function seguirElCorte(tienda: Tienda): void {
  const corte = corteDe(tienda);
  const [hoy, ahora] = [tienda.reloj.hoy(), hora(tienda.reloj.ahora())];
  if (corte.fecha !== hoy || ahora <= corte.hasta) return;
  const tocan = [...tienda.alumnos.values()].filter((alumno) => {
    const plantel = tienda.plantelDelDia(alumno, hoy);
    return plantel && corte.hasta < horaDeFalta(plantel) && horaDeFalta(plantel) <= ahora;
  });
  corte.hasta = ahora;
  if (tocan.length) contarCambios(tienda, hoy, tocan);
}
