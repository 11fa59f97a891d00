import { FingerprintSDK } from './lector';

window.FingerprintSDK ??= FingerprintSDK;
