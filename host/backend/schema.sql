-- The site's tables. A new table is closed to everybody until this file grants rights on it; policies limit them to
-- certain rows. The file is safe to run again at any time. Add later columns at its end, with `alter table`: existing
-- databases skip the `create`.

create table if not exists public.user_roles (
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null check (role in ('admin')),
  primary key (user_id, role)
);
alter table public.user_roles enable row level security;

create or replace function public.has_role(_user_id uuid, _role text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.user_roles where user_id = _user_id and role = _role)
$$;
revoke execute on function public.has_role(uuid, text) from public, anon;
grant execute on function public.has_role(uuid, text) to authenticated;


-- Anonymous counts of visits and key actions. Anybody may add them, and administrators may read them.
create table if not exists public.site_events (
  id bigint generated always as identity primary key,
  created_at timestamptz not null default now(),
  event text not null check (char_length(event) between 1 and 60),
  visitor_id text not null check (visitor_id = 'anonymous-x' or visitor_id ~* '^[0-9a-f-]{36}$'),
  path text not null check (char_length(path) <= 200),
  source text check (source is null or (event = 'page_view' and char_length(source) <= 60)),
  channel text not null check (channel in ('web', 'itch', 'steam', 'google_play'))
);
create index if not exists site_events_created_at on public.site_events (created_at);
alter table public.site_events enable row level security;
grant insert (event, visitor_id, path, source, channel) on public.site_events to anon, authenticated;
grant select on public.site_events to authenticated;

drop policy if exists "anybody adds" on public.site_events;
create policy "anybody adds" on public.site_events for insert to anon, authenticated with check (true);
drop policy if exists "administrators read" on public.site_events;
create policy "administrators read" on public.site_events for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));


-- Visitors' actions, stored with their consent. Only a server function adds rows.
create table if not exists public.crm_events (
  id uuid primary key,
  created_at timestamptz not null default now(),
  event text not null,
  visitor_id text not null,
  session_id text not null,
  country text check (country ~ '^[A-Z]{2}$'),
  payload jsonb not null
);
create index if not exists crm_events_created_at on public.crm_events (created_at);
alter table public.crm_events enable row level security;
grant select on public.crm_events to authenticated;

drop policy if exists "administrators read" on public.crm_events;
create policy "administrators read" on public.crm_events for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));


-- Visitors' ratings. Anybody may add them, and administrators may read and delete them.
create table if not exists public.site_feedback (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now(),
  test_rating smallint not null check (test_rating between 1 and 5),
  site_rating smallint not null check (site_rating between 1 and 5),
  game_rating smallint check (game_rating between 1 and 5),
  comment text check (char_length(comment) <= 1000),
  lang text not null check (lang in ('pt', 'en', 'es')),
  player_id text not null check (player_id ~ '^[GD]-[0-9A-F]{4}-[0-9A-F]{4}$')
);
create index if not exists site_feedback_created_at on public.site_feedback (created_at);
alter table public.site_feedback enable row level security;
grant insert (test_rating, site_rating, game_rating, comment, lang, player_id)
  on public.site_feedback to anon, authenticated;
grant select, delete on public.site_feedback to authenticated;

drop policy if exists "anybody adds" on public.site_feedback;
create policy "anybody adds" on public.site_feedback for insert to anon, authenticated with check (true);
drop policy if exists "administrators read" on public.site_feedback;
create policy "administrators read" on public.site_feedback for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));
drop policy if exists "administrators delete" on public.site_feedback;
create policy "administrators delete" on public.site_feedback for delete to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));


-- The game's live configuration, one row per distribution channel. Anybody may read it, and administrators may change
-- it.
create table if not exists public.game_config (
  key text primary key check (key ~ '^live(:[a-z0-9_]+)?$'),
  data jsonb not null,
  updated_at timestamptz not null default now()
);
alter table public.game_config enable row level security;
grant select on public.game_config to anon, authenticated;
grant insert, update on public.game_config to authenticated;

drop policy if exists "anybody reads" on public.game_config;
create policy "anybody reads" on public.game_config for select to anon, authenticated using (true);
drop policy if exists "administrators add" on public.game_config;
create policy "administrators add" on public.game_config for insert to authenticated
  with check ((select public.has_role(auth.uid(), 'admin')));
drop policy if exists "administrators change" on public.game_config;
create policy "administrators change" on public.game_config for update to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));


-- The game's two rankings. Server functions add and list results; administrators read and delete them.
create table if not exists public.zorbo_leaderboard (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now(),
  name text not null,
  height double precision not null,
  carrots double precision not null,
  gems double precision not null,
  platforms double precision not null,
  perfects double precision not null,
  score double precision not null,
  seconds double precision not null,
  real_inputs double precision not null,
  fake_inputs double precision not null,
  accessory text,
  skin text,
  color text,
  trail text,
  relics jsonb not null default '[]',
  style text not null check (style in ('off', 'pixel', 'crt', 'vcrt'))
);
create index if not exists zorbo_leaderboard_order
  on public.zorbo_leaderboard (height desc, score desc, created_at);
create index if not exists zorbo_leaderboard_created_at on public.zorbo_leaderboard (created_at);
alter table public.zorbo_leaderboard enable row level security;
grant select, delete on public.zorbo_leaderboard to authenticated;

drop policy if exists "administrators read" on public.zorbo_leaderboard;
create policy "administrators read" on public.zorbo_leaderboard for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));
drop policy if exists "administrators delete" on public.zorbo_leaderboard;
create policy "administrators delete" on public.zorbo_leaderboard for delete to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));

-- Results of roguelike runs also list the run's cards, with the level of each.
create table if not exists public.zorbo_adv_leaderboard (
  like public.zorbo_leaderboard including defaults including constraints,
  cards jsonb not null default '{}',
  primary key (id)
);
create index if not exists zorbo_adv_leaderboard_order
  on public.zorbo_adv_leaderboard (height desc, score desc, created_at);
create index if not exists zorbo_adv_leaderboard_created_at on public.zorbo_adv_leaderboard (created_at);
alter table public.zorbo_adv_leaderboard enable row level security;
grant select, delete on public.zorbo_adv_leaderboard to authenticated;

drop policy if exists "administrators read" on public.zorbo_adv_leaderboard;
create policy "administrators read" on public.zorbo_adv_leaderboard for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));
drop policy if exists "administrators delete" on public.zorbo_adv_leaderboard;
create policy "administrators delete" on public.zorbo_adv_leaderboard for delete to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));

-- Tickets that have been used. Each is valid for one result only.
create table if not exists public.spent_tickets (id uuid primary key);
alter table public.spent_tickets enable row level security;

-- Unsigned tickets from earlier versions, which devices may still have. A ticket's row is deleted when it is spent.
create table if not exists public.ranking_tickets (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now()
);
alter table public.ranking_tickets enable row level security;

-- The response to each accepted result, so that a result that arrives twice counts once. `token_hash` is the hash of
-- the secret that a device needs to delete its entry.
create table if not exists public.ranking_answers (
  token_hash text primary key,
  entry_id uuid not null unique,
  position integer not null
);
alter table public.ranking_answers enable row level security;


-- The registry of players, for support: each device's last report. Only a server function writes it.
create table if not exists public.players (
  device uuid primary key,
  first_seen timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  last_run timestamptz,
  channel text not null,
  channels text[] not null,
  lang text,
  installed boolean not null,
  country text check (country ~ '^[A-Z]{2}$'),
  stats jsonb not null
);
create index if not exists players_updated_at on public.players (updated_at);
alter table public.players enable row level security;

-- Operators' drafts for the game, and a copy of every version that they have published.
create table if not exists public.builder_versions (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now(),
  config_key text not null,
  name text not null check (char_length(name) <= 80),
  kind text not null check (kind in ('draft', 'published')),
  data jsonb not null,
  author uuid not null,
  author_email text
);
create index if not exists builder_versions_order on public.builder_versions (config_key, kind, created_at desc);
alter table public.builder_versions enable row level security;
grant select, delete on public.builder_versions to authenticated;
grant insert (config_key, name, kind, data, author, author_email) on public.builder_versions to authenticated;

drop policy if exists "administrators read" on public.builder_versions;
create policy "administrators read" on public.builder_versions for select to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));
drop policy if exists "administrators add" on public.builder_versions;
create policy "administrators add" on public.builder_versions for insert to authenticated
  with check ((select public.has_role(auth.uid(), 'admin')) and author = auth.uid());
drop policy if exists "administrators delete" on public.builder_versions;
create policy "administrators delete" on public.builder_versions for delete to authenticated
  using ((select public.has_role(auth.uid(), 'admin')));


-- Batches of changes to players' progress, stored so that a batch that arrives twice counts once. This table is created
-- before `player_progress`, because saves lock the two tables in this order: otherwise this file and a busy host could
-- deadlock.
create table if not exists public.player_batches (
  user_id uuid not null references auth.users (id) on delete cascade,
  id uuid not null,
  arrived_at timestamptz not null default now(),
  primary key (user_id, id)
);
create index if not exists player_batches_arrived_at on public.player_batches (arrived_at);
alter table public.player_batches enable row level security;

-- Signed-in players' progress, in the game's format. Devices send their changes to a server function. Players' direct
-- access is limited to reading their row, and replacing it after a reset.
create table if not exists public.player_progress (
  user_id uuid primary key references auth.users (id) on delete cascade,
  data jsonb not null check (octet_length(data::text) <= 1000000),
  updated_at timestamptz not null default now()
);
alter table public.player_progress enable row level security;
grant select, insert, update on public.player_progress to authenticated;

drop policy if exists "players use their own" on public.player_progress;
create policy "players use their own" on public.player_progress to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- A reset that arrives late or twice must not delete newer progress.
create or replace function public.keep_latest_reset() returns trigger
language plpgsql set search_path = '' as $$
begin
  if current_user <> 'authenticated'
    or coalesce(new.data -> 'epoch', '0') > coalesce(old.data -> 'epoch', '0') then return new; end if;
  return null;
end
$$;
create or replace trigger keep_latest_reset before update on public.player_progress
  for each row execute function public.keep_latest_reset();

-- The time comes from the device's clock. A time in the future would put players at the top of the operators' list.
create or replace function public.limit_time_of_change() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.updated_at := least(new.updated_at, now());
  return new;
end
$$;
create or replace trigger limit_time_of_change before insert or update on public.player_progress
  for each row when (current_user = 'authenticated') execute function public.limit_time_of_change();

-- What operators gave to players. Each grant is also credited to the player's progress, which lists its id.
create table if not exists public.player_grants (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now(),
  items jsonb not null,
  reversed_at timestamptz,
  -- Why it was given. Players can't read this.
  note text
);
create index if not exists player_grants_of_user on public.player_grants (user_id, created_at);
alter table public.player_grants enable row level security;
grant select (id, user_id, created_at, items, reversed_at) on public.player_grants to authenticated;

drop policy if exists "players read their own" on public.player_grants;
create policy "players read their own" on public.player_grants for select to authenticated
  using (user_id = (select auth.uid()));

-- Players' messages to the operators. A device reads its own last ticket through a server function, with a token that
-- only the device has. The table stores the token's hash.
create table if not exists public.support_tickets (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now(),
  token_hash text not null,
  user_id uuid references auth.users (id) on delete cascade,
  player_id text,
  message text not null,
  email text,
  whatsapp text,
  lang text not null,
  status text not null default 'open' check (status in ('open', 'answered')),
  reply text check (length(reply) <= 4000),
  replied_at timestamptz,
  reply_seen boolean not null default false
);
create index if not exists support_tickets_of_device on public.support_tickets (token_hash, created_at desc);
create unique index if not exists support_tickets_one_open on public.support_tickets (token_hash)
  where status = 'open';
create index if not exists support_tickets_created_at on public.support_tickets (created_at, id);
alter table public.support_tickets enable row level security;
grant select (id, created_at, user_id, player_id, message, email, whatsapp, lang, status, reply, replied_at, reply_seen)
  on public.support_tickets to authenticated;
grant update (status, reply, replied_at, reply_seen), delete on public.support_tickets to authenticated;

drop policy if exists "administrators use" on public.support_tickets;
create policy "administrators use" on public.support_tickets to authenticated
  using ((select public.has_role(auth.uid(), 'admin'))) with check ((select public.has_role(auth.uid(), 'admin')));

-- Backups of devices' progress, for players without an account. Anybody who has the code can restore a backup.
-- Replacing it also takes a secret, of which the table stores the hash.
create table if not exists public.device_backups (
  code text primary key,
  secret_hash text not null,
  payload jsonb not null,
  updated_at timestamptz not null default now()
);
alter table public.device_backups enable row level security;

-- The account that was signed in at a device's last report, and the players whom operators have moved to the trash.
-- `key` is "user:" or "device:" followed by the id.
alter table public.players add column if not exists user_id uuid references auth.users (id) on delete cascade;
create index if not exists players_of_user on public.players (user_id);
create table if not exists public.archived_players (
  key text primary key,
  archived_at timestamptz not null default now()
);
alter table public.archived_players enable row level security;

-- The progress of devices without an account that operators have added to an account. A device can only be merged again
-- once its last merge was undone.
create table if not exists public.device_merges (
  id uuid primary key,
  created_at timestamptz not null default now(),
  device uuid not null,
  user_id uuid not null references auth.users (id) on delete cascade,
  added jsonb not null,
  undone_at timestamptz
);
create unique index if not exists device_merges_once on public.device_merges (device) where undone_at is null;
create index if not exists device_merges_of_user on public.device_merges (user_id, created_at);
alter table public.device_merges enable row level security;
