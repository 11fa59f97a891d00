// Loaded by pages outside of this repository alone. Where it is there, the roll call listens with it.
import { BleAttendanceEngine } from './motor-radar';

window.TesmorBLE ??= new BleAttendanceEngine();
