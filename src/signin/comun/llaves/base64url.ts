export function base64URLToBuffer(texto: string): ArrayBuffer {
  const base64 = texto.replace(/-/g, '+').replace(/_/g, '/');
  const letras = atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='));
  return Uint8Array.from(letras, (letra) => letra.charCodeAt(0)).buffer;
}

export const bufferToBase64URL = (octetos: ArrayBuffer): string =>
  btoa(String.fromCharCode(...new Uint8Array(octetos)))
    .replace(/\+/g, '-')
    .replace(/\//g, '_')
    .replace(/=+$/, '');
