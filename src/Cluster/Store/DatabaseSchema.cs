using System.Security.Cryptography;
using System.Text;
using Server.Machines;
using Server.Store;

namespace Cluster.Store;

/// <summary>The tables of the database. The first server creates them, and later versions update them.</summary>
internal static class DatabaseSchema
{
    /// <summary>The lock for creating tables: any number that no other lock here uses.</summary>
    private const long Lock = 4670;

    /// <summary>The error code when another server has saved the person meanwhile.</summary>
    public const string Outdated = "VM001";

    /// <summary>The error code when a newer program has saved the person.</summary>
    public const string SavedByNewer = "VM002";

    /// <summary>The error code when this change is saved already, and only the response was lost.</summary>
    public const string AlreadySaved = "VM003";

    /// <summary>How many numbers of saved changes are kept for each person, to recognise a change that is sent again.</summary>
    private const int SavingsKept = 30;

    /// <summary>
    /// The timeout in seconds for locking a table whose definition has to be changed. While the change waits for this lock, all later commands for
    /// the table wait, too. So the change gives up soon, and is tried again.
    /// </summary>
    private const int LongestWait = 1;

    /// <summary>
    /// The commands that create all tables. Some texts are stored as bytes, since they can contain characters that PostgreSQL doesn't allow in a
    /// text.
    /// </summary>
    private static readonly string all = $"""
        create table if not exists people (id bigint primary key, version int not null, document bytea not null);
        alter table people add column if not exists program int not null default 0;
        alter table people add column if not exists savings bigint[] not null default array[]::bigint[];
        create or replace function save_person(person bigint, before int, after int, new_document bytea, new_program int, saving bigint) returns void
            language plpgsql as $$ begin
            if before is null then
                insert into people values (person, after, new_document, new_program, array[saving]) on conflict do nothing;
            else update people set version = after, document = new_document, program = new_program, savings = (saving || savings)[:{SavingsKept}]
                where id = person and version = before and program <= new_program;
            end if;
            if found then return; end if;
            if exists (select from people where id = person and saving = any (savings)) then raise exception using errcode = '{AlreadySaved}'; end if;
            if exists (select from people where id = person and program > new_program) then raise exception using errcode = '{SavedByNewer}'; end if;
            raise exception using errcode = '{Outdated}';
        end $$;
        create table if not exists memories (person bigint primary key, text bytea not null);
        create table if not exists keys (key bytea primary key, person bigint not null);
        create table if not exists letters (receiver bigint, sender bigint, number bigint, kind text not null, text text not null,
            primary key (receiver, number, sender));

        create table if not exists seats (week int, subject int, league int, number int, person bigint, tokens int not null, since bigint not null,
            name text not null, avatar int not null, border int not null, rating int not null, primary key (week, subject, league, number, person));
        alter table seats add column if not exists risen int not null default 0;
        create index if not exists seats_of_person on seats (person);

        create table if not exists board_entries (person bigint primary key, text bytea not null);
        create table if not exists best (season int, person bigint, rating int not null, primary key (season, person));

        create table if not exists lines (number bigint generated always as identity primary key, room text not null, time bigint not null,
            sender bigint not null, mark bigint not null, text text not null, unique (sender, mark));
        create index if not exists lines_of_room on lines (room, number);

        create table if not exists matches (number bigint generated always as identity primary key, id bigint not null unique, time bigint not null,
            rating int, header bytea not null, game bytea not null);
        create index if not exists large_matches on matches (number) where octet_length(game) > {RecordedMatch.LargeGameSize};
        create table if not exists players (person bigint, number bigint references matches on delete cascade, primary key (person, number));
        create index if not exists players_of_match on players (number);
        create or replace function forget_match() returns trigger language plpgsql as $$ begin
            delete from matches where number = old.number and not exists (select from players where number = old.number);
            return null;
        end $$;
        create or replace trigger forgotten after delete on players for each row execute function forget_match();

        create table if not exists tallies (kind text, name bytea, number bigint not null, primary key (kind, name));

        create table if not exists machines (number int primary key, text text);
        create unlogged table if not exists long_words (sender int, number bigint, text text not null, time timestamptz not null default now(),
            primary key (sender, number));

        create table if not exists facts (name text primary key, value bigint not null);
        """;

    /// <summary>A hash of the table definitions.</summary>
    private static readonly long hash = BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes(all)));

    public static async Task Prepare(Postgres database)
    {
        var hasFacts = await database.Find("select to_regclass('facts') is not null", row => row.GetBoolean(0));
        var facts = hasFacts ? (await database.Read("select name, value from facts", row => (row.GetString(0), row.GetInt64(1)))).ToDictionary() : [];
        if (facts.GetValueOrDefault("program") > ServerInfo.OwnProgram) return; // a newer version has prepared the tables, and this one can use them
        if (facts.GetValueOrDefault("tables") != hash) // the commands block all other servers, even if nothing has changed
            await database.RunLong(
                ("select pg_advisory_xact_lock($1)", [Lock]), // otherwise two servers could create the same tables at once
                ($"set local lock_timeout = '{LongestWait}s'", []),
                (all, []),
                Note("tables", hash));
        if (facts.GetValueOrDefault("program") != ServerInfo.OwnProgram) await database.Run(Note("program", ServerInfo.OwnProgram));
    }

    private static (string, object[]) Note(string fact, long value)
        => ("insert into facts values ($1, $2) on conflict (name) do update set value = excluded.value", [fact, value]);
}
