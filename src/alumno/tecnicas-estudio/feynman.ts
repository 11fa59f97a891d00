import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { copiar } from './copiar';

export function prepararFeynman(): void {
  botonPorId('btn-feynman-copy').addEventListener('click', () => {
    const texto = [
      'MÉTODO FEYNMAN — TESMOR',
      `Concepto: ${campoPorId('feynman-concept').value || 'Sin título'}`,
      '',
      'Explicación Sencilla:',
      porId('feynman-simple', HTMLTextAreaElement).value || 'Sin redactar',
      '',
      'Analogía Cotidiana:',
      campoPorId('feynman-analogy').value,
    ].join('\n');
    void copiar(texto, '¡Explicación Feynman copiada!');
  });
}
