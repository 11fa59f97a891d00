import { sondaBiometrica } from '../biometria/sonda';

window.TesmorBiometrics = sondaBiometrica;
