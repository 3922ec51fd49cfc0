namespace Servers.Storage;

/// <summary>What a reward is owed for. The names are stored.</summary>
internal enum RewardCause { Ranking, GuildRanking }

/// <summary>Rewards that players have earned while they were away. Unlike presents they wait for ever.</summary>
internal sealed class OwedRewards(Database database)
{
    /// <param name="rewardIds">0 stands for none</param>
    public void Add(int account, RewardCause cause, IEnumerable<int> rewardIds)
    {
        foreach (int id in rewardIds.Where(static id => id != 0))
            database.Run($"INSERT INTO owed_rewards VALUES ({account}, {cause.ToString()}, {id})");
    }

    public List<int> Take(int account, RewardCause cause)
    {
        List<int> owed = database.Rows(
            $"SELECT reward FROM owed_rewards WHERE account = {account} AND cause = {cause.ToString()} ORDER BY rowid",
            static row => row.GetInt32(0));
        if (owed.Count > 0) database.Run($"DELETE FROM owed_rewards WHERE account = {account} AND cause = {cause.ToString()}");
        return owed;
    }
}
