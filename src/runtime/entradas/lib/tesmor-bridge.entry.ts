import { TesmorBridge } from '../../tesmor-bridge/bridge';

window.TesmorBridge ??= new TesmorBridge();
window.TesmorBridge.installFetchInterceptor();
