import { TesmorDeviceAttendanceGuard } from './guardia';

window.TesmorDeviceAttendanceGuard = new TesmorDeviceAttendanceGuard();
