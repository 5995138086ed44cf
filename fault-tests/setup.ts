import '@angular/compiler';
import { inject } from 'vitest';

// The build constant that names the server; it must stand before the application's files load.
Object.assign(globalThis, { API_BASE_URL: inject('serverUrl') });
