namespace Servers.Storage;

/// <param name="Since">when the player has saved or played it, in seconds</param>
internal readonly record struct TiedStage(PublishedStage Stage, long Since, bool IsFavorite);

/// <summary>What players have to do with the stages of others: they keep them, have played on them and liked them.</summary>
internal sealed class StageTies(Database database)
{
    /// <summary>The latest first.</summary>
    public List<TiedStage> Saved(int account) => database.Rows(
        $"""
        SELECT id, owner, info, is_public, goods, saved, favorite FROM stage_ties JOIN stages ON id = stage
            WHERE account = {account} AND saved <> 0 ORDER BY saved DESC, stage DESC
        """,
        static row => new TiedStage(PublishedStages.Read(row), row.GetInt64(5), row.GetBoolean(6)));

    /// <inheritdoc cref="Saved"/>
    public List<TiedStage> Played(int account, int limit) => database.Rows(
        $"""
        SELECT id, owner, info, is_public, goods, played, favorite FROM stage_ties JOIN stages ON id = stage
            WHERE account = {account} AND played <> 0 ORDER BY played DESC, stage DESC LIMIT {limit}
        """,
        static row => new TiedStage(PublishedStages.Read(row), row.GetInt64(5), row.GetBoolean(6)));

    public int CountSaved(int account) =>
        (int)database.Number($"SELECT count(*) FROM stage_ties WHERE account = {account} AND saved <> 0")!;
    public bool IsSaved(int account, int stage) =>
        database.Number($"SELECT saved FROM stage_ties WHERE account = {account} AND stage = {stage}") is > 0;

    public void Save(int account, int stage, int now) => database.Run(
        $"""
        INSERT INTO stage_ties (account, stage, saved) VALUES ({account}, {stage}, {now})
            ON CONFLICT DO UPDATE SET saved = excluded.saved, favorite = 0 WHERE saved = 0
        """);

    public void SetFavorite(int account, int stage, bool isFavorite) =>
        database.Run($"UPDATE stage_ties SET favorite = {isFavorite} WHERE account = {account} AND stage = {stage} AND saved <> 0");

    public void Forget(int account, int stage) =>
        database.Run($"UPDATE stage_ties SET saved = 0, favorite = 0 WHERE account = {account} AND stage = {stage}");

    /// <summary>Leaves nothing when the stage is no longer there.</summary>
    public void Play(int account, int stage, int now) => database.Run(
        $"""
        INSERT INTO stage_ties (account, stage, played) SELECT {account}, id, {now} FROM stages WHERE id = {stage}
            ON CONFLICT DO UPDATE SET played = excluded.played
        """);

    /// <summary>Once for each player, and only who has played on the stage. Builders do not like their own.</summary>
    public void Like(int account, int stage)
    {
        long? played = database.Number(
            $"""
            SELECT played FROM stage_ties JOIN stages ON id = stage
                WHERE account = {account} AND stage = {stage} AND good = 0 AND owner <> {account}
            """);
        if (played is null or 0) return;
        database.Run($"UPDATE stage_ties SET good = 1 WHERE account = {account} AND stage = {stage}");
        database.Run($"UPDATE stages SET goods = goods + 1 WHERE id = {stage}");
    }
}
