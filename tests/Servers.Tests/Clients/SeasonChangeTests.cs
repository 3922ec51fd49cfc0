using Engine.Ui;
using Main.CacheData;

namespace Servers.Tests.Clients;

/// <summary>What the home shows a player who comes back in another season.</summary>
public sealed class SeasonChangeTests
{
    private static bool GoBackUntil(string name)
    {
        if (!Seat.IsWalking && ShownObjects.Find(name, LabelTexts.TextOf).Count > 0) return true;
        WholeGame.HasPassedPopups();
        return false;
    }

    [Test]
    public void The_rewards_and_then_the_new_rank_are_shown()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        int own = client.UserId;
        party.Servers.Game.Run(call => call.Rank(own, 7000));
        party.Quit(client);
        party.Clock.Now += TimeSpan.FromDays(31);

        client = party.Add("Mira");
        client.Do(static () => WholeGame.Open());
        party.UntilAll([client], static () => GoBackUntil("SimpleRewardGet/200 season tickets"), "the season's rewards are shown", 120);
        party.UntilAll([client], static () => GoBackUntil("StartSeasonRankReset/Next"), "the new season is shown", 120);
        party.Walk(client, "tap StartSeasonRankReset/Next\nuntil Step3/Light\ntap StartSeasonRankReset/Done");
        Assert.That(client.Ask(static () => ObservableUserData.User!.battlePoint), Is.EqualTo(3000));
    }
}
