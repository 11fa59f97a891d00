import { StudentAttendanceEngine } from './motor';

window.TesmorStudentAttendance = new StudentAttendanceEngine();
