import { BleAttendanceEngine } from './motor-radar';

window.TesmorBLE ??= new BleAttendanceEngine();
