using common;
using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>An online battle. The id of its summary is that of its replay, too.</summary>
/// <param name="Info">mode, stage, rules and all players with their heroes and decks; lands and total score once it is complete</param>
/// <param name="Winner">1 blue, 2 red, 0 after a draw; none before the end</param>
internal sealed record BattleRecord(BattleReplayInfo Info, int? Winner)
{
    /// <summary>The summary shows one who was gone at the end as a computer player.</summary>
    public bool HasStayed(int userId) => Info.players.Exists(player => player.userId == userId && !player.isCpu);
}

/// <summary>How far a human has come in a battle. The numbers are stored.</summary>
internal enum SeatState { Called = 0, Playing = 1, Finished = 2, Left = 3, Excused = 4 }

/// <summary>One human's share of a battle.</summary>
internal sealed record BattleSeat(string BattleId, int Account, int Date, BattleType Type, int GroupId, int HeroId)
{
    public SeatState State { get; init; }
    public BattleResult Result { get; init; }

    /// <summary>The place in the own team, from 1; 0 without a report.</summary>
    public int TeamRank { get; init; }

    /// <summary>Before the report: what all have heard of it by the end.</summary>
    public BattleScore Score { get; init; } = new();
    public bool HasVoted { get; init; }

    /// <summary>The first of the team that has won.</summary>
    public bool IsBestPlayer => Result == BattleResult.BATTLE_RESULT_WIN && TeamRank == 1;

    /// <param name="winner">1 blue, 2 red, 0 after a draw</param>
    public BattleResult ResultOf(int winner) => winner == 0 ? BattleResult.BATTLE_RESULT_DRAW
        : winner == GroupId ? BattleResult.BATTLE_RESULT_WIN : BattleResult.BATTLE_RESULT_LOSE;
}

/// <summary>All online battles that somebody has come to, and what each human did in them.</summary>
internal sealed class BattleRecords(Database database)
{
    public BattleRecord? Find(string battleId) =>
        database.Rows($"SELECT info, winner FROM battles WHERE id = {battleId}", ReadBattle).FirstOrDefault();

    public void Put(BattleRecord battle)
    {
        BattleReplayInfo info = battle.Info;
        database.Run($"""
            INSERT INTO battles VALUES ({info.battleId}, {(int)info.battleType}, {info.date}, {battle.Winner}, {info.totalBattleScore},
                {VdxSerializer.Encode(info)})
            ON CONFLICT DO UPDATE SET winner = excluded.winner, score = excluded.score, info = excluded.info
            """);
    }

    /// <summary>Finished battles of all players, the latest first.</summary>
    public List<BattleRecord> Latest(int count) =>
        database.Rows($"SELECT info, winner FROM battles WHERE winner IS NOT NULL ORDER BY date DESC LIMIT {count}", ReadBattle);

    /// <summary>Finished battles of one kind, the highest total score first.</summary>
    public List<BattleRecord> Best(BattleType type, int since, int count) => database.Rows(
        $"""
        SELECT info, winner FROM battles WHERE winner IS NOT NULL AND type = {(int)type} AND date >= {since}
        ORDER BY score DESC LIMIT {count}
        """,
        ReadBattle);

    /// <summary>The battles that a player has finished, the latest first.</summary>
    public List<BattleRecord> LatestOf(int account, int count) => database.Rows(
        $"""
        SELECT info, winner FROM seats JOIN battles ON id = battle WHERE account = {account} AND state = {(int)SeatState.Finished}
        ORDER BY seats.rowid DESC LIMIT {count}
        """,
        ReadBattle);

    public BattleSeat? Seat(string battleId, int account) =>
        database.Rows($"SELECT * FROM seats WHERE battle = {battleId} AND account = {account}", ReadSeat).FirstOrDefault();

    /// <summary>The latest first.</summary>
    public List<BattleSeat> SeatsOf(int account, SeatState state, int count = int.MaxValue) => database.Rows(
        $"SELECT * FROM seats WHERE account = {account} AND state = {(int)state} ORDER BY rowid DESC LIMIT {count}", ReadSeat);

    public void Put(BattleSeat seat) => database.Run($"""
        INSERT INTO seats VALUES ({seat.BattleId}, {seat.Account}, {seat.Date}, {(int)seat.Type}, {seat.GroupId}, {seat.HeroId},
            {(int)seat.State}, {(int)seat.Result}, {seat.TeamRank}, {VdxSerializer.Encode(seat.Score)}, {seat.HasVoted})
        ON CONFLICT DO UPDATE SET
            state = excluded.state, result = excluded.result, team_rank = excluded.team_rank, score = excluded.score, voted = excluded.voted
        """);

    private static BattleRecord ReadBattle(Microsoft.Data.Sqlite.SqliteDataReader row) =>
        new(VdxSerializer.Decode<BattleReplayInfo>(row.GetFieldValue<byte[]>(0)), row.IsDBNull(1) ? null : row.GetInt32(1));

    private static BattleSeat ReadSeat(Microsoft.Data.Sqlite.SqliteDataReader row) =>
        new(row.GetString(0), row.GetInt32(1), row.GetInt32(2), (BattleType)row.GetInt32(3), row.GetInt32(4), row.GetInt32(5))
        {
            State = (SeatState)row.GetInt32(6),
            Result = (BattleResult)row.GetInt32(7),
            TeamRank = row.GetInt32(8),
            Score = VdxSerializer.Decode<BattleScore>(row.GetFieldValue<byte[]>(9)),
            HasVoted = row.GetBoolean(10),
        };
}
