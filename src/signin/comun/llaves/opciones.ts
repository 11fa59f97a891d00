import type {
  PublicKeyCredentialCreationOptionsJSON,
  PublicKeyCredentialRequestOptionsJSON,
} from '@simplewebauthn/browser';
import { esRegistro, type Registro, sinNulos } from '../../../runtime/registro';

type Lector<Opciones> = (respuesta: Registro) => Opciones | undefined;

const leer = ({ options }: Registro) => (esRegistro(options) ? sinNulos(options) : undefined);

/** What the service gives the device to make a key with, and to sign with one. The device itself judges it. */
export const leerAlta: Lector<PublicKeyCredentialCreationOptionsJSON> = leer;
export const leerFirma: Lector<PublicKeyCredentialRequestOptionsJSON> = leer;
