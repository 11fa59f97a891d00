// Reads the marks in what the assistant writes.
import { leerEnlace } from '../comun/enlaces';
import { leerTrozos, type Regla, type Trozo } from '../comun/trozos';

const negrita: Regla['hacer'] = ([, dentro = ''], leer) => ({ tipo: 'negrita', dentro: leer(dentro) });

const REGLAS: Regla[] = [
  { forma: /^```(?:html|markdown)\s*/gim, hacer: () => '' },
  { forma: /```([\s\S]+?)```/g, hacer: ([, codigo = '']) => ({ tipo: 'bloque', dentro: [codigo.trim()] }) },
  { forma: /`([^`]+)`/g, hacer: ([, codigo = '']) => ({ tipo: 'codigo', dentro: [codigo] }) },
  { forma: /\*\*\*([^*]+)\*\*\*/g, hacer: negrita },
  { forma: /\*\*(.+?)\*\*/g, hacer: negrita },
  { forma: /^#{2,3} (.+)/gm, hacer: negrita },
  {
    forma: /\[([^\]]+)\]\((\/[^)]+|https?:\/\/[^)]+)\)/gi,
    hacer([, rotulo = '', direccion = ''], leer) {
      const enlace = leerEnlace(direccion);
      return enlace && { tipo: 'enlace', enlace, dentro: leer(rotulo) };
    },
  },
  { forma: /^[-*][^\S\n]+/gm, hacer: () => '• ' },
];

export const leerTexto = (escrito: string): Trozo[] => leerTrozos(escrito, REGLAS);

const plano = (trozo: Trozo): string => {
  if (typeof trozo === 'string') return trozo;
  return trozo.tipo === 'tabla' ? '' : trozo.dentro.map(plano).join('');
};

/** Gives what people read of the assistant's text, without its marks. */
export const textoVisible = (escrito: string): string => leerTexto(escrito).map(plano).join('');
