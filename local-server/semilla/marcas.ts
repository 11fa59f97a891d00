import { libroDe } from '../tienda/cobranza/libro';
import { orientacionDe } from '../tienda/orientacion';
import { nombreDeAlumno } from '../tienda/personas/nombre-de-lista';
import type { Tienda } from '../tienda/tienda';

/** Texts that would do harm, or break a page, if they were taken for anything but text. */
export const MARCAS = [
  '<img src=x onerror="window.__marcado=1">',
  '<script>window.__marcado=1</script>',
  '"><svg onload=window.__marcado=1>',
  "');window.__marcado=1;//",
  // biome-ignore lint/suspicious/noTemplateCurlyInString: it must reach the pages as it stands
  '${window.__marcado=1}`',
  "{{constructor.constructor('window.__marcado=1')()}}",
  'C:\\nuevo\\"tabla"\\',
  'Parangaricutirimicuaro'.repeat(5),
  '👩🏽‍🎓 Zoë 🇲🇽',
  'שלום עליכם السلام',
  '&lt;b&gt;Ana&lt;/b&gt; & <b>Ana</b>',
  'O’Brien "Ñandú" D\'Ávila',
];

/** Puts these texts in place of a school's names, so that screens show that they write names as text. */
export function ponerMarcas(tienda: Tienda) {
  let vez = 0;
  const marca = () => MARCAS[vez++ % MARCAS.length] as string;

  for (const persona of [...tienda.usuarios.values(), ...tienda.profesores.values()])
    persona.Nombre_Completo = `${persona.Nombre_Completo} ${marca()}`;
  for (const alumno of tienda.alumnos.values()) {
    alumno.Apellido_Materno = marca();
    alumno.Nombre_Completo = nombreDeAlumno(alumno);
    alumno.Domicilio = marca();
  }
  for (const tutor of tienda.tutores.values()) tutor.ApMaterno = marca();
  for (const materia of tienda.materias.values()) materia.Nombre_Materia = `${materia.Nombre_Materia} ${marca()}`;
  for (const una of [tienda.actividades, tienda.criterios, tienda.tiposActividad].flatMap((todas) => [
    ...todas.values(),
  ]))
    una.Nombre = `${una.Nombre} ${marca()}`;
  for (const horario of tienda.horariosClase.values())
    Object.assign(horario, { Aula: MARCAS[horario.Id_Horario % MARCAS.length] });
  for (const evento of tienda.eventosCalendario) Object.assign(evento, { Titulo: marca(), Descripcion: marca() });
  for (const una of tienda.bitacora) Object.assign(una, { Categoria: marca(), Descripcion: marca() });
  for (const una of tienda.justificaciones) Object.assign(una, { Tipo: marca(), Motivo: marca() });
  for (const aviso of tienda.avisos)
    Object.assign(aviso, { Titulo: marca(), Mensaje: marca(), Url: 'javascript:window.__marcado=1' });
  for (const una of tienda.intervenciones) una.Motivo_Intervencion = marca();
  for (const una of tienda.suscripciones.values()) Object.assign(una, { modelo: marca(), version: marca() });
  const { conceptos, metodos, cajas, tiposDescuento } = libroDe(tienda);
  for (const una of [conceptos, metodos, cajas, tiposDescuento].flatMap((todos) => [...todos.values()]))
    una.Nombre = `${una.Nombre} ${marca()}`;

  for (const seccion of orientacionDe(tienda).secciones) {
    Object.assign(seccion, { titulo: marca(), descripcion: marca(), color: 'red;background:url(//example.com)' });
    for (const pregunta of seccion.preguntas)
      Object.assign(pregunta, { texto: marca(), opciones: pregunta.opciones?.map(marca) });
    // a kind that no screen knows
    if (seccion.id === 'futuro') seccion.preguntas.push({ id: 13, tipo: 'FECHA', texto: marca() });
  }

  olvidarOpcionales(tienda);
  rellenarCodigos(tienda);
}

/** Removes what people may leave empty: the answers lack it. */
function olvidarOpcionales(tienda: Tienda) {
  const olvidar = <T extends object>(personas: Iterable<T>, ...campos: (keyof T)[]) =>
    [...personas].forEach((persona: Partial<T>, lugar) => {
      if (lugar % 3 === 0) for (const campo of campos) delete persona[campo];
    });
  olvidar(tienda.alumnos.values(), 'Foto', 'Telefono_Alu', 'Domicilio');
  olvidar(tienda.tutores.values(), 'Telefono');
}

/** Puts blanks behind the codes of groups and shifts, as old databases keep them. */
function rellenarCodigos(tienda: Tienda) {
  const rellenar = (codigo: string) => codigo.padEnd(10);
  for (const { Id_Grupo, Grupo } of [...tienda.grupos.values()])
    tienda.grupos.set(rellenar(Id_Grupo), { Id_Grupo: rellenar(Id_Grupo), Grupo });
  for (const { Id_Turno, Turno } of [...tienda.turnos.values()])
    tienda.turnos.set(rellenar(Id_Turno), { Id_Turno: rellenar(Id_Turno), Turno });
  for (const codigo of ['A', 'B', 'C']) tienda.grupos.delete(codigo);
  for (const codigo of ['MAT', 'VES']) tienda.turnos.delete(codigo);
  const conClase = [tienda.alumnos, tienda.asignaciones, tienda.actividades].flatMap((tabla) => [...tabla.values()]);
  for (const uno of conClase) {
    if (uno.Id_Grupo) uno.Id_Grupo = rellenar(uno.Id_Grupo);
    if (uno.Id_Turno) uno.Id_Turno = rellenar(uno.Id_Turno);
  }
  for (const una of tienda.horariosPlantel.values())
    tienda.ponerJornada({ ...una, Id_Grupo: rellenar(una.Id_Grupo), Id_Turno: rellenar(una.Id_Turno) });
}
