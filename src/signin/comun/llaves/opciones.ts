import type {
  PublicKeyCredentialCreationOptionsJSON,
  PublicKeyCredentialRequestOptionsJSON,
} from '@simplewebauthn/browser';
import { esRegistro, listaDe, type Registro, registroDe, sinNulos, texto } from '../../../runtime/registro';

const leerReto = (options: Registro) => ({ ...sinNulos(options), challenge: texto(options, 'challenge') });

const leerDueno = (crudo: Registro) => ({
  id: texto(crudo, 'id'),
  name: texto(crudo, 'name'),
  displayName: texto(crudo, 'displayName'),
});

/** Reads what the device should sign with one of its keys. The device itself judges the rest. */
export const leerFirma = ({ options }: Registro): PublicKeyCredentialRequestOptionsJSON | undefined =>
  esRegistro(options) ? leerReto(options) : undefined;

/** Reads what the device should make a key with. */
export const leerAlta = ({ options }: Registro): PublicKeyCredentialCreationOptionsJSON | undefined =>
  esRegistro(options)
    ? {
        ...leerReto(options),
        rp: { ...sinNulos(registroDe(options.rp)), name: texto(registroDe(options.rp), 'name') },
        user: leerDueno(registroDe(options.user)),
        pubKeyCredParams: listaDe(options.pubKeyCredParams, ({ alg }) => ({ type: 'public-key', alg: Number(alg) })),
      }
    : undefined;
