import { iniciarPuente, puente } from '../../puente/puente';

if (!window.TesmorBridge) {
  window.TesmorBridge = puente;
  iniciarPuente();
}
