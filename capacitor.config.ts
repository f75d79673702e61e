import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.calcarion.app',
  appName: 'Calcarion',
  webDir: 'dist',
  // Behind the page while it loads: the page's own colour, so nothing flashes.
  backgroundColor: '#17475a',
};

export default config;
