// Tells which part of life a sentence is about, by its words.
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
import type { TaskCategory } from './planning-records';

export interface CategoryDetection {
  categoriaDetectada: TaskCategory;
  /** The words that decided it, four at most. */
  palabrasClaveDetectadas: string[];
  confianzaCategoria: number;
}

/** Keywords without accents, as the text is compared. Among equals the first category wins. */
const categoryKeywords: Record<TaskCategory, string> = {
  EMPRENDIMIENTO:
    'emprendimiento, startup, empresa, negocio, mvp, inversionistas, inversionista, pitch, lanzamiento, modelo de negocio, socios, socio, marca, branding, prospectos, rentabilidad, escalamiento, fundador',
  ESTUDIO:
    'examen, examenes, estudiar, clase, clases, tarea escolar, universidad, colegio, matematicas, calculo, algebra, biologia, historia, fisica, quimica, lectura, investigacion, tesis, ensayo, curso, repasar, repaso, apuntes, laboratorio, ingles, idioma, capitulo, semestre, profesor, certificacion, diplomado, algoritmos, asesor academico',
  TRABAJO:
    'trabajo, reunion, junta, cliente, clientes, reporte, informe, proyecto, oficina, correo, correo electronico, email, presentacion, entrega laboral, facturacion, factura, ventas, crm, cotizacion, presupuesto, contrato, equipo, nomina, auditoria, jefe, director, proveedor, proveedores, impuestos, declaracion, programar, programacion, aplicacion web, desarrollo, codigo, servidor, despliegue, autenticacion',
  BIENESTAR:
    'ejercicio, gimnasio, gym, correr, trotar, nadar, natacion, entrenar, entrenamiento, meditar, meditacion, yoga, caminar, descansar, dormir, terapia, medico, medica, doctor, doctora, dentista, odontologo, nutriologo, psicologo, salud, hidratacion, respirar, respiracion, estirar, pesas, cardio, vitamina, consulta medica, revision medica, cita medica, chequeo medico, clinica, condicion fisica, actividad fisica, salud fisica, terapia fisica, kilometros, kilometro',
  CREATIVO:
    'disenar, diseno, dibujar, escribir, musica, guitarra, piano, pintar, video, editar, edicion, creativo, lluvia de ideas, boceto, arte, guion, podcast, fotografia, ilustracion, componer, prototipo, logotipo, paleta de colores',
  HOGAR:
    'limpiar, limpieza, casa, hogar, cocinar, comida, cena, desayuno, compras, supermercado, despensa, lavar, ropa, planchar, ordenar, recoger, mascota, perro, gato, basura, plomero, electricista, recibo de luz, recibo de agua, renta, reparar, jardin, mudanza',
  PERSONAL:
    'familia, mama, papa, hermano, hermana, pareja, amigos, amigo, regalo, cumpleanos, tramite, banco, tarjeta, credito, pago, pagar, personal, licencia, pasaporte, viaje, boleto, agenda, llamar, mensaje, whatsapp',
};

/** Phrases like "actividad física", which are about the body and not about physics lessons. */
const ABOUT_THE_BODY = /\b(?:condicion|actividad|salud|terapia|rehabilitacion|resistencia|bateria|energia) fisica\b/;

const pointsFor = (term: string) => (term.includes(' ') ? 3 : 2);

export function detectTaskCategory(text: string, otherwise: TaskCategory = 'PERSONAL'): CategoryDetection {
  const folded = normalizarTextoBusqueda(text).replace(/\s+/g, ' ');
  if (!folded) return { categoriaDetectada: otherwise, palabrasClaveDetectadas: [], confianzaCategoria: 0 };

  const isPhysics = !ABOUT_THE_BODY.test(folded);
  const occurs = (term: string) =>
    folded.includes(term) && new RegExp(`\\b${term}\\b`).test(folded) && (term !== 'fisica' || isPhysics);

  let best = { category: otherwise, terms: [] as string[], points: 0 };
  for (const [category, terms] of Object.entries(categoryKeywords)) {
    const found = terms.split(', ').filter(occurs);
    const points = found.reduce((sum, term) => sum + pointsFor(term), 0);
    if (points > best.points) best = { category: category as TaskCategory, terms: found, points };
  }
  return {
    categoriaDetectada: best.category,
    palabrasClaveDetectadas: best.terms.slice(0, 4),
    confianzaCategoria: best.points ? Math.min(98, 60 + 10 * best.points) : 45,
  };
}
