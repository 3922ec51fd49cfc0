namespace Servers.Storage;

/// <param name="Before">what the campaign had given away until then</param>
internal readonly record struct CampaignGift(int Campaign, int Gems, long Before);

/// <summary>The gems that campaigns have given away.</summary>
internal sealed class CampaignGems(Database database)
{
    public long Given(int campaign) =>
        database.Number($"SELECT before + gems FROM campaign_gems WHERE campaign = {campaign} ORDER BY id DESC LIMIT 1") ?? 0;

    public void Add(int account, CampaignGift gift) => database.Run(
        $"""
        INSERT INTO campaign_gems (campaign, account, gems, before, is_told)
            VALUES ({gift.Campaign}, {account}, {gift.Gems}, {gift.Before}, 0)
        """);

    /// <summary>Those that the player has not been told of. From now on he has.</summary>
    public List<CampaignGift> Tell(int account)
    {
        List<CampaignGift> untold = database.Rows(
            $"SELECT campaign, gems, before FROM campaign_gems WHERE account = {account} AND NOT is_told ORDER BY id",
            static row => new CampaignGift(row.GetInt32(0), row.GetInt32(1), row.GetInt64(2)));
        if (untold.Count > 0) database.Run($"UPDATE campaign_gems SET is_told = 1 WHERE account = {account} AND NOT is_told");
        return untold;
    }
}
