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
        """
        CREATE TABLE jobs (
            kind TEXT NOT NULL,
            subject INTEGER NOT NULL,
            due INTEGER NOT NULL,
            progress INTEGER NOT NULL,
            PRIMARY KEY (kind, subject)) WITHOUT ROWID;
        CREATE INDEX jobs_by_time ON jobs (due);

        CREATE TABLE standings (
            board TEXT NOT NULL,
            member INTEGER NOT NULL,
            points INTEGER NOT NULL,
            PRIMARY KEY (board, member)) WITHOUT ROWID;
        CREATE INDEX standings_in_order ON standings (board, points DESC, member);

        CREATE TABLE standing_bands (
            board TEXT NOT NULL,
            band INTEGER NOT NULL,                  -- points >> 8
            members INTEGER NOT NULL,
            PRIMARY KEY (board, band)) WITHOUT ROWID;
        CREATE TRIGGER standing_added AFTER INSERT ON standings BEGIN
            INSERT INTO standing_bands VALUES (new.board, new.points >> 8, 1) ON CONFLICT DO UPDATE SET members = members + 1;
        END;
        CREATE TRIGGER standing_removed AFTER DELETE ON standings BEGIN
            UPDATE standing_bands SET members = members - 1 WHERE board = old.board AND band = old.points >> 8;
        END;
        CREATE TRIGGER standing_moved AFTER UPDATE ON standings WHEN old.points >> 8 <> new.points >> 8 BEGIN
            UPDATE standing_bands SET members = members - 1 WHERE board = old.board AND band = old.points >> 8;
            INSERT INTO standing_bands VALUES (new.board, new.points >> 8, 1) ON CONFLICT DO UPDATE SET members = members + 1;
        END;

        CREATE TABLE season_results (
            season INTEGER NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts,
            points INTEGER NOT NULL,
            battles INTEGER NOT NULL,
            wins INTEGER NOT NULL,
            best_rank INTEGER NOT NULL,
            PRIMARY KEY (season, account)) WITHOUT ROWID;
        CREATE INDEX season_results_of_account ON season_results (account, season);

        CREATE TABLE owed_rewards (
            account INTEGER NOT NULL REFERENCES accounts,
            cause TEXT NOT NULL,
            reward INTEGER NOT NULL);
        CREATE INDEX owed_rewards_of_account ON owed_rewards (account, cause);

        CREATE TABLE ranked_guilds (
            id INTEGER PRIMARY KEY,
            name TEXT NOT NULL,
            icon INTEGER NOT NULL,
            hides_members INTEGER NOT NULL,
            is_dissolved INTEGER NOT NULL);
        CREATE TABLE ranked_guild_members (
            guild INTEGER NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts,
            PRIMARY KEY (guild, account)) WITHOUT ROWID;
        CREATE INDEX ranked_guilds_of_account ON ranked_guild_members (account);
        CREATE TABLE guild_seasons (
            guild INTEGER NOT NULL,
            season INTEGER NOT NULL,
            icon INTEGER NOT NULL,
            counted INTEGER NOT NULL,
            PRIMARY KEY (guild, season)) WITHOUT ROWID;
        CREATE TABLE guild_shares (
            guild INTEGER NOT NULL,
            season INTEGER NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts,
            points INTEGER NOT NULL,
            PRIMARY KEY (guild, season, account)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE purchases (
            sequence INTEGER UNIQUE,                -- the store's number; none: bought without a store
            account INTEGER NOT NULL REFERENCES accounts,
            product INTEGER NOT NULL,
            price INTEGER NOT NULL,
            time INTEGER NOT NULL);
        CREATE INDEX purchases_of_account ON purchases (account, product);
        """,
        """
        CREATE TABLE guilds (
            id INTEGER PRIMARY KEY,
            name TEXT NOT NULL,
            plain_name TEXT NOT NULL,               -- as it is compared
            short_name TEXT NOT NULL,
            description TEXT NOT NULL,
            notice TEXT NOT NULL,
            icon INTEGER NOT NULL,
            join_type INTEGER NOT NULL,             -- structure.Guild.JoinType
            join_rank INTEGER NOT NULL,             -- structure.BattleRank
            hides_members INTEGER NOT NULL,
            master INTEGER NOT NULL REFERENCES accounts,
            founded INTEGER NOT NULL,
            is_dissolved INTEGER NOT NULL,
            active INTEGER NOT NULL);               -- when somebody has joined or posted last
        CREATE UNIQUE INDEX guilds_by_name ON guilds (plain_name) WHERE is_dissolved = 0;
        CREATE INDEX guilds_to_join ON guilds (active DESC) WHERE is_dissolved = 0 AND join_type <> 3;

        CREATE TABLE guild_name_ends (              -- a name without its first letters, for each number of them
            name_end TEXT NOT NULL,
            guild INTEGER NOT NULL REFERENCES guilds,
            PRIMARY KEY (name_end, guild)) WITHOUT ROWID;
        CREATE INDEX name_ends_of_guild ON guild_name_ends (guild);

        CREATE TABLE guild_ties (
            guild INTEGER NOT NULL REFERENCES guilds,
            account INTEGER NOT NULL REFERENCES accounts,
            state INTEGER NOT NULL,
            since INTEGER NOT NULL,
            is_main INTEGER NOT NULL DEFAULT 0,
            comment TEXT NOT NULL DEFAULT '',
            PRIMARY KEY (guild, account)) WITHOUT ROWID;
        CREATE INDEX guild_ties_in_order ON guild_ties (guild, state, since);
        CREATE INDEX guild_ties_of_account ON guild_ties (account, state);

        CREATE TABLE guild_posts (
            id INTEGER PRIMARY KEY,
            guild INTEGER NOT NULL REFERENCES guilds,
            answers INTEGER NOT NULL,               -- the post; 0 for a new one
            author INTEGER NOT NULL REFERENCES accounts,
            date INTEGER NOT NULL,
            message TEXT NOT NULL);
        CREATE INDEX guild_posts_in_order ON guild_posts (guild, answers, id);
        CREATE INDEX guild_posts_by_age ON guild_posts (guild, id);
        """,
        """
        CREATE TABLE guild_deeds (
            guild INTEGER NOT NULL REFERENCES guilds,
            mission INTEGER NOT NULL,
            term_end INTEGER NOT NULL,
            total INTEGER NOT NULL,
            PRIMARY KEY (guild, mission, term_end)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE follows (
            follower INTEGER NOT NULL REFERENCES accounts,
            followed INTEGER NOT NULL REFERENCES accounts,
            favorite INTEGER NOT NULL,
            since INTEGER NOT NULL,
            PRIMARY KEY (follower, followed)) WITHOUT ROWID;
        CREATE INDEX follows_in_order ON follows (follower, since, followed);
        CREATE INDEX followers_in_order ON follows (followed, since, follower);

        CREATE TABLE blocks (
            blocker INTEGER NOT NULL REFERENCES accounts,
            blocked INTEGER NOT NULL REFERENCES accounts,
            since INTEGER NOT NULL,
            PRIMARY KEY (blocker, blocked)) WITHOUT ROWID;
        CREATE INDEX blockers ON blocks (blocked, blocker);

        CREATE TABLE posts (
            id INTEGER PRIMARY KEY,
            author INTEGER NOT NULL REFERENCES accounts,
            answers INTEGER NOT NULL,               -- the post; 0 for a new one
            date INTEGER NOT NULL,
            message TEXT NOT NULL,
            tags TEXT NOT NULL);                    -- their ids, with spaces between
        CREATE INDEX replies ON posts (answers, id) WHERE answers <> 0;
        CREATE TABLE posts_by_author (
            author INTEGER NOT NULL,
            tag INTEGER NOT NULL,                   -- 0: whatever its tags
            post INTEGER NOT NULL REFERENCES posts,
            PRIMARY KEY (author, tag, post)) WITHOUT ROWID;

        CREATE TABLE friend_codes (
            account INTEGER PRIMARY KEY REFERENCES accounts,
            code TEXT NOT NULL UNIQUE,
            changed INTEGER NOT NULL);

        CREATE TABLE player_names (
            account INTEGER PRIMARY KEY REFERENCES accounts,
            name TEXT NOT NULL);                    -- as it is compared
        CREATE TABLE player_name_ends (             -- a name without its first letters, for each number of them
            name_end TEXT NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts,
            PRIMARY KEY (name_end, account)) WITHOUT ROWID;
        CREATE INDEX name_ends_of_player ON player_name_ends (account);
        """,
        """
        CREATE TABLE rescues (                      -- devices whose players look for lost data, and have no account
            sno TEXT PRIMARY KEY,
            code TEXT NOT NULL) WITHOUT ROWID;
        """,
        """
        CREATE TABLE outside_accounts (
            account INTEGER NOT NULL REFERENCES accounts,
            service TEXT NOT NULL,
            name TEXT NOT NULL,
            PRIMARY KEY (account, service),
            UNIQUE (service, name)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE stage_drafts (
            account INTEGER NOT NULL REFERENCES accounts,
            slot INTEGER NOT NULL,
            info BLOB NOT NULL,
            data BLOB,
            banner BLOB,
            PRIMARY KEY (account, slot)) WITHOUT ROWID;
        CREATE TABLE stage_devices (                -- which device has changed the drafts last
            account INTEGER PRIMARY KEY REFERENCES accounts,
            device TEXT NOT NULL);

        CREATE TABLE stages (                       -- published ones
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            owner INTEGER NOT NULL REFERENCES accounts,
            name TEXT NOT NULL,
            info BLOB NOT NULL,
            is_public INTEGER NOT NULL,             -- else only who knows its number finds it
            goods INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX stages_of_owner ON stages (owner, id);
        CREATE INDEX best_stages ON stages (goods DESC, id) WHERE is_public;
        CREATE TABLE stage_files (
            stage INTEGER PRIMARY KEY REFERENCES stages ON DELETE CASCADE,
            data BLOB NOT NULL,
            banner BLOB);
        CREATE TABLE stage_name_ends (              -- a name without its first letters, for each number of them
            name_end TEXT NOT NULL,
            stage INTEGER NOT NULL REFERENCES stages ON DELETE CASCADE,
            PRIMARY KEY (name_end, stage)) WITHOUT ROWID;
        CREATE INDEX name_ends_of_stage ON stage_name_ends (stage);
        CREATE TABLE stage_tags (
            tag INTEGER NOT NULL,
            stage INTEGER NOT NULL REFERENCES stages ON DELETE CASCADE,
            PRIMARY KEY (tag, stage)) WITHOUT ROWID;
        CREATE INDEX tags_of_stage ON stage_tags (stage);
        CREATE TABLE stage_ties (                   -- what a player has to do with a stage; 0: nothing
            account INTEGER NOT NULL REFERENCES accounts,
            stage INTEGER NOT NULL REFERENCES stages ON DELETE CASCADE,
            saved INTEGER NOT NULL DEFAULT 0,       -- when
            favorite INTEGER NOT NULL DEFAULT 0,
            played INTEGER NOT NULL DEFAULT 0,      -- when
            good INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (account, stage)) WITHOUT ROWID;
        CREATE INDEX ties_of_stage ON stage_ties (stage);
        """,
        """
        CREATE TABLE friend_news (
            account INTEGER NOT NULL REFERENCES accounts,
            kind INTEGER NOT NULL,
            date INTEGER NOT NULL,
            record BLOB NOT NULL,
            PRIMARY KEY (account, kind)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE competitions (
            id INTEGER PRIMARY KEY AUTOINCREMENT,       -- no number is given twice
            creator INTEGER NOT NULL REFERENCES accounts,
            search_id TEXT NOT NULL UNIQUE,
            password BLOB,                              -- its hash
            start INTEGER NOT NULL,
            results INTEGER NOT NULL,                   -- when they are due
            outcome INTEGER NOT NULL,
            held INTEGER NOT NULL,                      -- paid for prizes that nobody has won yet
            is_official INTEGER NOT NULL,
            terms BLOB NOT NULL,
            blue_guild INTEGER NOT NULL DEFAULT 0,      -- whose members meet in it
            red_guild INTEGER NOT NULL DEFAULT 0,
            blue_lands INTEGER NOT NULL DEFAULT 0,
            red_lands INTEGER NOT NULL DEFAULT 0,
            winner INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX competitions_by_start ON competitions (outcome, start);
        CREATE INDEX competitions_of_creator ON competitions (creator);
        CREATE TABLE competition_name_ends (            -- a name without its first letters, for each number of them
            name_end TEXT NOT NULL,
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            PRIMARY KEY (name_end, competition)) WITHOUT ROWID;
        CREATE INDEX name_ends_of_competition ON competition_name_ends (competition);
        CREATE TABLE competition_guests (               -- who knows the password
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts,
            PRIMARY KEY (competition, account)) WITHOUT ROWID;
        CREATE TABLE competition_members (
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts,
            team INTEGER NOT NULL,
            since INTEGER NOT NULL,
            has_seen_result INTEGER NOT NULL DEFAULT 0,
            battles INTEGER NOT NULL DEFAULT 0,
            wins INTEGER NOT NULL DEFAULT 0,
            points INTEGER NOT NULL DEFAULT 0,
            kills INTEGER NOT NULL DEFAULT 0,
            deaths INTEGER NOT NULL DEFAULT 0,
            captures INTEGER NOT NULL DEFAULT 0,
            metres INTEGER NOT NULL DEFAULT 0,
            healed INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (competition, account)) WITHOUT ROWID;
        CREATE INDEX competitions_of_member ON competition_members (account, competition);
        CREATE INDEX best_of_competition ON competition_members (competition, points DESC);
        CREATE TABLE competition_roles (                -- the points that a member has won with heroes of a role
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            account INTEGER NOT NULL,
            role INTEGER NOT NULL,
            points INTEGER NOT NULL,
            PRIMARY KEY (competition, role, account)) WITHOUT ROWID;
        CREATE TABLE competition_messages (
            id INTEGER PRIMARY KEY,
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            team INTEGER NOT NULL,                      -- who may read it; 0: everybody
            record BLOB NOT NULL);
        CREATE INDEX messages_of_competition ON competition_messages (competition, id);
        CREATE TABLE competition_battles (
            id INTEGER PRIMARY KEY,
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            blue_lands INTEGER NOT NULL,
            red_lands INTEGER NOT NULL,
            log BLOB NOT NULL);
        CREATE INDEX battles_of_competition ON competition_battles (competition, id);
        CREATE TABLE competition_prizes (               -- won
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts,
            prize INTEGER NOT NULL,
            choice INTEGER NOT NULL,
            PRIMARY KEY (competition, account, prize)) WITHOUT ROWID;
        """,
        """
        CREATE TABLE competition_invitations (
            competition INTEGER NOT NULL REFERENCES competitions ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts,
            guild INTEGER NOT NULL,                     -- 0: to the followers
            date INTEGER NOT NULL,
            message TEXT NOT NULL,
            PRIMARY KEY (competition, account, guild)) WITHOUT ROWID;
        CREATE INDEX latest_competition_invitations ON competition_invitations (guild, date);

        CREATE TABLE campaign_gems (                    -- won in the arena
            id INTEGER PRIMARY KEY,
            campaign INTEGER NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts,
            gems INTEGER NOT NULL,
            before INTEGER NOT NULL,                    -- what the campaign had given away
            is_told INTEGER NOT NULL);
        CREATE INDEX gems_of_campaign ON campaign_gems (campaign, id);
        CREATE INDEX untold_gems ON campaign_gems (account) WHERE NOT is_told;
        """,
        """
        CREATE TABLE stage_posts (
            post INTEGER PRIMARY KEY,
            author INTEGER NOT NULL REFERENCES accounts,
            guild INTEGER NOT NULL,                     -- 0: to the followers
            stage INTEGER NOT NULL REFERENCES stages ON DELETE CASCADE,
            date INTEGER NOT NULL,
            message TEXT NOT NULL,
            is_for_all INTEGER NOT NULL);
        CREATE INDEX stage_posts_by_author ON stage_posts (author, guild, date);
        CREATE INDEX stage_posts_by_guild ON stage_posts (guild, date);
        CREATE INDEX stage_posts_for_all ON stage_posts (date) WHERE is_for_all;
        CREATE INDEX posts_of_stage ON stage_posts (stage);
        """,
    ];
}
