import { crearMotor } from './motor';

window.TesmorOffline ??= crearMotor();
