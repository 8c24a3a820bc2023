import type { CapacitorConfig } from '@capacitor/cli';

export default {
  appId: 'com.vesmo.aftermarket',
  appName: 'Vesmo后市场',
  webDir: 'dist',
  plugins: {
    // Requests leave through the phone's HTTP client: the services send no CORS headers.
    CapacitorHttp: { enabled: true },
  },
} satisfies CapacitorConfig;
