using Engine.Ui;
using Main.CacheData;

namespace Servers.Tests.Clients;

/// <summary>What the home shows a player who comes back from a rank match, or in another season.</summary>
public sealed class HomecomingTests
{
    private static bool LeaveResults()
    {
        if (Scenes.Active.Name == KySceneNameDefine.Main) return true;
        if (Seat.IsWalking || Time.FrameCount % 30 != 0) return false;
        string[] ways = ["@BATTLE.TX_BATTLE_UI_NEXT", "@BATTLE.TX_BATTLE_UI_LEAVE"];
        if (Array.Find(ways, WholeGame.CanTap) is { } way) Seat.BeginWalk($"tap {way}");
        return false;
    }

    private static bool GoBackUntil(string name)
    {
        if (!Seat.IsWalking && ShownObjects.Find(name, LabelTexts.TextOf).Count > 0) return true;
        WholeGame.HasPassedPopups();
        return false;
    }

    [Test]
    public void The_first_rank_match_brings_a_rank_a_record_and_a_replay_that_leads_back_to_its_list()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        party.Fight([client], seconds: 8);
        party.PlayToEnd(client);
        party.UntilAll([client], static () => LeaveResults(), "the results have been read", 120);
        party.UntilAll([client], static () => GoBackUntil("BattleRankUp/Done"), "the new rank is shown", 120);
        Assert.That(client.Ask(static () => (int)ObservableUserData.User!.battleRank), Is.EqualTo((int)structure.BattleRank.BATTLE_RANK_E));
        party.PassPopups(client);

        party.Walk(client, "tap ButtonHero\ntap Board/Record\nuntil Totals/1\ntap ButtonClose");
        party.Walk(client, "tap ButtonBattle\ntap Records/Replays\nuntil Latest/Mira\ntap Latest/Play");
        party.UntilAll([client], static () => WholeGame.IsFighting, "the replay runs", 120);
        party.UntilAll([client], static () => LeaveResults(), "the replay has ended", 120);
        party.Walk(client, "tap Latest/PlayAR\ntap ArAgree");
        party.UntilAll([client], static () => KyGameStatus.Instance.battleMode == KyGameStatus.EBattleMode.ARReplay, "it is on the table");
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

        // Back from a battle, the home appears under a flash.
        party.PassPopups(client);
        client.Do(static () =>
        {
            KySave.SaveHomeValue(ESaveId.StartSeasonRankResetId, 0);
            KyGameStatus.Instance.menuDestination = KyGameStatus.EMenuDestination.Replay;
            Scenes.Load(KySceneNameDefine.Main);
        });
        party.Walk(client, "tap StartSeasonRankReset/Next within 900\ntap StartSeasonRankReset/Done");

        // Another season begins while the game is open.
        party.PassPopups(client);
        party.Clock.Now += TimeSpan.FromDays(31);
        party.Walk(client, "tap ButtonHero\nwait 30\ntap ButtonHome");
        party.PassPopups(client);
        int points = party.Servers.Read(call => call.Accounts.Find(own)!.User.battlePoint);
        Assert.That((points, client.Ask(static () => ObservableUserData.User!.battlePoint)), Is.EqualTo((2200, 2200)));
    }
}
