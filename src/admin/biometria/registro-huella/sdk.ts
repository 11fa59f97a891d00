/** The page's one fingerprint reader. */
export const sdk = new window.FingerprintSDK();
