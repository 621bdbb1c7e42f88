import { findNativeModule } from '@/platform/native-module';

interface JiguangAuthModule {
  setAuthEnabled(enabled: boolean): Promise<void>;
}

/** Switches the carrier's one-click login on or off. Never rejects. */
export async function setJiguangAuthEnabled(enabled: boolean): Promise<void> {
  try {
    await findNativeModule<JiguangAuthModule>('JiguangAuthModule')?.setAuthEnabled(enabled);
  } catch (error) {
    console.error('[JiguangAuth] setAuthEnabled failed:', error);
  }
}
