interface AuditProfile {
  id: number;
  role: string;
  role_label: string;
  display_name?: string | null;
  vadovo_name?: string | null;
}

/** Whoever acted, as they were at that moment. */
interface AuditActor {
  id: number;
  name: string;
  email: string;
  avatar_url?: string | null;
  active_role: string;
  active_role_label?: string | null;
  has_multiple_profiles?: boolean;
  profiles_count?: number;
  active_vadovo?: { name: string } | null;
  active_profile_id?: number | null;
  all_profiles?: AuditProfile[];
}

export interface AuditMachine {
  device_type?: string | null;
  is_mobile_app?: boolean;
  device_model?: string | null;
  device_brand?: string | null;
  os?: string | null;
  browser?: string | null;
  ip_address?: string | null;
  http_method?: string | null;
  url?: string | null;
  user_agent?: string | null;
  app_name?: string | null;
  app_version?: string | null;
}

/** One action in the platform's journal. */
export interface AuditLogEntry {
  id: number;
  created_at: string;
  created_at_human: string;
  action: string;
  action_label: string;
  /** "auth", "academic", "finance", "students" or "admin". */
  action_category: string;
  /** Nobody: a task of the server. */
  actor: AuditActor | null;
  /** None: the whole platform. */
  vadovo: { name: string } | null;
  subject?: { type_label?: string | null; id?: number | null } | null;
  machine?: AuditMachine | null;
  changes: { key: string; old: unknown; new: unknown }[] | null;
}

/** The server's proof that an entry is unchanged. */
export interface LegalProofCertificate {
  certificate_id: string;
  sha256_hash: string;
  log: AuditLogEntry;
  compliance: { statement: string };
  issued_at_human: string;
  issued_by: { name: string; email: string };
}
