/** One device on which somebody is signed in. */
export interface UserSession {
  id: number;
  is_current?: boolean;
  /** "mobile", "tablet", "bot"; anything else is a computer. */
  device_type: string;
  device_type_label: string;
  device_model?: string | null;
  os: string;
  browser: string;
  is_mobile_app?: boolean;
  app_version?: string | null;
  ip_address: string;
  location: string;
  last_used_at_human: string;
  active_vadovo?: { name: string } | null;
  /** From here on only in the platform's list. */
  user?: { id: number; name: string; email: string; role: string } | null;
  name?: string;
  active_vadovo_name?: string | null;
  created_at_human?: string;
}

export type PlatformSessionFilters = Readonly<Record<string, string | number | null | undefined>>;
