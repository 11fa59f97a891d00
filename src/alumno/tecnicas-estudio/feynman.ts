import { boton, campo, porId } from '../../runtime/elementos';
import { copiar } from './copiar';

export function prepararFeynman(): void {
  boton('btn-feynman-copy').addEventListener('click', () => {
    const texto = [
      'MÉTODO FEYNMAN — TESMOR',
      `Concepto: ${campo('feynman-concept').value || 'Sin título'}`,
      '',
      'Explicación Sencilla:',
      porId('feynman-simple', HTMLTextAreaElement).value || 'Sin redactar',
      '',
      'Analogía Cotidiana:',
      campo('feynman-analogy').value,
    ].join('\n');
    void copiar(texto, '¡Explicación Feynman copiada!');
  });
}
