-- The roles of database callers, the accounts, and data that all hosts share. Runs before schema.sql, and is safe to
-- run again at any time.

do $$
declare name text;
begin
  foreach name in array array['anon', 'authenticated'] loop
    if not exists (select from pg_roles where rolname = name) then
      execute format('create role %I nologin', name);
    end if;
    -- Since PostgreSQL 16, users can't act as a role that they have created until they grant it to themselves.
    if not pg_has_role(name, 'usage') then
      execute format('grant %I to current_user', name);
    end if;
  end loop;
end
$$;

grant usage on schema public to anon, authenticated;

-- Revokes the default rights on new tables and functions that earlier versions gave to both roles.
alter default privileges in schema public revoke all on tables from anon, authenticated;
alter default privileges in schema public revoke all on sequences from anon, authenticated;
alter default privileges in schema public revoke all on functions from anon, authenticated;

create schema if not exists auth;
grant usage on schema auth to anon, authenticated;

create table if not exists auth.users (
  id uuid primary key default gen_random_uuid(),
  email text not null unique check (email = lower(email)),
  encrypted_password text not null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  last_sign_in_at timestamptz
);

-- Each use of a refresh token replaces it. The previous one still works, in case the response with the new one got
-- lost.
create table if not exists auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now(),
  by_recovery boolean not null,
  refresh_hash text not null unique,
  previous_refresh_hash text unique
);

create table if not exists auth.recovery_tokens (
  user_id uuid primary key references auth.users (id) on delete cascade,
  hash text not null unique,
  expires_at timestamptz not null
);

create or replace function auth.uid() returns uuid
language sql stable as $$
  select (nullif(current_setting('request.jwt.claims', true), '')::json ->> 'sub')::uuid
$$;

-- The key that signs sessions and ranking tickets. All hosts share it.
create table if not exists auth.host_secret (
  is_only boolean primary key default true check (is_only),
  secret text not null
);

-- The versions of accounts.sql and schema.sql that have run, by hash.
create table if not exists auth.table_versions (hash text primary key, run_at timestamptz not null default now());

-- Google's permanent id for a player who signs in with Google. Their account has no password until they set one.
alter table auth.users add column if not exists google_id text unique;
alter table auth.users alter column encrypted_password drop not null;
