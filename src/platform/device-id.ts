import { phonePlugin } from './phone-plugin';

interface DevicePlugin {
  getId(): Promise<{ identifier?: string; uuid?: string }>;
}

/** What the phone calls this device, or nothing in a browser. */
export async function deviceId(): Promise<string | undefined> {
  try {
    const id = await phonePlugin<DevicePlugin>('Device')?.getId?.();
    // Older phone builds name the field `uuid`.
    return id?.identifier || id?.uuid || undefined;
  } catch {
    return undefined;
  }
}
