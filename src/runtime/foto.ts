// Makes photos smaller on the device: as phones take them, they need minutes on a slow line.

/** Pixels of the longer side at which a photographed page can still be read. */
const LADO_LEGIBLE = 1600;
const CALIDAD = 0.75;
/** Bytes up to which a photo stays as it is. */
const LIGERA = 400 * 1024;

/** Gives the size of a picture after its longer side has shrunk to `lado` pixels. */
export function reducir(ancho: number, alto: number, lado: number): [ancho: number, alto: number] {
  const factor = Math.min(1, lado / Math.max(ancho, alto));
  return [Math.max(1, Math.round(ancho * factor)), Math.max(1, Math.round(alto * factor))];
}

/** Gives a picture as a JPEG, upright however the phone was held. Fails where the browser can't read it. */
export async function comoJpeg(foto: Blob, lado: number, calidad: number): Promise<Blob> {
  const imagen = await createImageBitmap(foto);
  const [width, height] = reducir(imagen.width, imagen.height, lado);
  const lienzo = Object.assign(document.createElement('canvas'), { width, height });
  const pincel = lienzo.getContext('2d');
  if (!pincel) throw new Error('El dispositivo no tiene memoria para la foto.');
  Object.assign(pincel, { fillStyle: '#fff', imageSmoothingQuality: 'high' });
  pincel.fillRect(0, 0, width, height); // a JPEG has no transparent places: they would be black
  pincel.drawImage(imagen, 0, 0, width, height);
  imagen.close();
  return new Promise((listo, falla) =>
    lienzo.toBlob(
      (hecha) => (hecha ? listo(hecha) : falla(new Error('La foto no se pudo hacer más pequeña.'))),
      'image/jpeg',
      calidad,
    ),
  );
}

/** Gives a photo in a size that any line can carry. Other files, and what can't be made smaller, come back as is. */
export async function aligerar(archivo: File): Promise<File> {
  const { name, type, size, lastModified } = archivo;
  if (!type.startsWith('image/') || size <= LIGERA) return archivo;
  try {
    const ligera = await comoJpeg(archivo, LADO_LEGIBLE, CALIDAD);
    if (ligera.size >= size) return archivo;
    return new File([ligera], `${name.replace(/\.\w+$/, '')}.jpg`, { type: ligera.type, lastModified });
  } catch (error) {
    console.warn('[Tesmor] La foto va como está:', error);
    return archivo;
  }
}
