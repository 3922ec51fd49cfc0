namespace Servers.Storage;

/// <summary>The tables of the SQLite file.</summary>
internal static class Schema
{
    /// <summary>A file gets the steps that it has not had. So a change is a new step, and old steps stay as they are.</summary>
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY,
            sno TEXT UNIQUE,                        -- none: its device has taken another account over
            user BLOB NOT NULL,                     -- structure.User
            renamed INTEGER NOT NULL DEFAULT 0,     -- like all times in seconds since 1970
            save_link INTEGER NOT NULL DEFAULT 0);  -- common.SaveConnectAccountType

        CREATE TABLE belongings (
            account INTEGER NOT NULL REFERENCES accounts,
            shelf TEXT NOT NULL,
            key INTEGER NOT NULL,
            record BLOB NOT NULL,
            PRIMARY KEY (account, shelf, key)) WITHOUT ROWID;

        CREATE TABLE tickets (
            hash BLOB NOT NULL UNIQUE,
            account INTEGER NOT NULL REFERENCES accounts,
            device BLOB NOT NULL,
            expires INTEGER NOT NULL);
        CREATE INDEX tickets_of_account ON tickets (account);

        CREATE TABLE answers (
            account INTEGER NOT NULL REFERENCES accounts,
            channel INTEGER NOT NULL,
            request BLOB NOT NULL,
            answer BLOB NOT NULL,
            PRIMARY KEY (account, channel));

        CREATE TABLE transfer_codes (
            account INTEGER PRIMARY KEY REFERENCES accounts,
            hash BLOB NOT NULL UNIQUE,
            expires INTEGER NOT NULL,
            used INTEGER NOT NULL DEFAULT 0);

        CREATE TABLE reports (
            id INTEGER PRIMARY KEY,
            time INTEGER NOT NULL,
            account INTEGER,                        -- none: before a login
            kind TEXT NOT NULL,
            json TEXT NOT NULL,
            request BLOB NOT NULL UNIQUE);
        """,
        """
        ALTER TABLE answers RENAME TO last_answers;
        CREATE TABLE answers (
            account INTEGER NOT NULL REFERENCES accounts,
            channel INTEGER NOT NULL,
            request BLOB NOT NULL,
            answer BLOB NOT NULL,
            PRIMARY KEY (account, channel, request));
        INSERT INTO answers SELECT * FROM last_answers;
        DROP TABLE last_answers;

        CREATE TABLE heard (
            mark BLOB PRIMARY KEY,
            expires INTEGER) WITHOUT ROWID;         -- none: never
        CREATE INDEX heard_by_expiry ON heard (expires);

        CREATE TABLE ledger (
            account INTEGER NOT NULL REFERENCES accounts,
            goods TEXT NOT NULL,
            id INTEGER NOT NULL,
            amount INTEGER NOT NULL,
            reason TEXT NOT NULL,
            time INTEGER NOT NULL);
        CREATE INDEX ledger_of_account ON ledger (account, goods, id);
        INSERT INTO ledger SELECT account, iif(shelf = 'cards', 'Card', 'Hero'), key, 1, 'start', 0
            FROM belongings WHERE shelf IN ('cards', 'heroes');
        """,
        """
        CREATE TABLE counters (
            account INTEGER NOT NULL REFERENCES accounts,
            name TEXT NOT NULL,
            value INTEGER NOT NULL,
            PRIMARY KEY (account, name)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE battles (
            id TEXT PRIMARY KEY,
            type INTEGER NOT NULL,                  -- common.BattleType
            date INTEGER NOT NULL,
            winner INTEGER,                         -- none: nobody has reported its end
            score INTEGER NOT NULL,
            info BLOB NOT NULL);                    -- structure.BattleReplayInfo
        CREATE INDEX battles_by_date ON battles (date);
        CREATE INDEX battles_by_type ON battles (type, date);

        CREATE TABLE seats (
            battle TEXT NOT NULL REFERENCES battles,
            account INTEGER NOT NULL REFERENCES accounts,
            date INTEGER NOT NULL,
            type INTEGER NOT NULL,
            team INTEGER NOT NULL,
            hero INTEGER NOT NULL,
            state INTEGER NOT NULL,
            result INTEGER NOT NULL,                -- common.BattleResult
            team_rank INTEGER NOT NULL,
            score BLOB NOT NULL,                    -- common.BattleScore
            voted INTEGER NOT NULL,
            PRIMARY KEY (battle, account));
        CREATE INDEX seats_of_account ON seats (account, state);
        """,
    ];
}
