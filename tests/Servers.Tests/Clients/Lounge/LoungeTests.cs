using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>Whole clients that meet in a lounge.</summary>
public sealed class LoungeTests
{
    [Test]
    public void Guests_see_each_other_come_walk_and_leave()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.EnterLounge(anna);
        party.EnterLounge(ben);
        int[] both = [anna.UserId, ben.UserId];
        party.UntilAll([anna, ben], static () => LoungeGame.Members().Length == 2, "both see both");
        Assert.That(anna.Ask(static () => LoungeGame.Members()), Is.EqualTo(both));

        Vector3 before = Party.PlaceOf(anna, anna);
        party.Walk(anna, "key W 60");
        party.Step(60);
        Assert.That(Vector3.Distance(Party.PlaceOf(anna, anna), before), Is.GreaterThan(4));
        Assert.That(Vector3.Distance(Party.PlaceOf(anna, anna), Party.PlaceOf(ben, anna)), Is.LessThan(0.6f));

        int arrivals = ArrivalsOf(ben, anna);
        anna.Do(static () => KyBattleController.NotifyRespawnPlayer(LoungeGame.Own, ignoreRebirthBuff: true));
        party.Until(() => ArrivalsOf(ben, anna) > arrivals, "Ben hears that she has gone back to the start", 5);

        // Nobody wins in a lounge.
        Assert.That(anna.Ask(static () => KyAudioManager.GetLength("vo_sp00_taunt00")), Is.Positive);
        Assert.That(anna.Ask(static () => KyAudioManager.GetLength("vo_sp00_win00")), Is.Zero);
    }

    [Test]
    public void A_taunt_that_is_the_pods_leaves_the_other_motions_to_play()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Equip(anna, (int)MASTER_HERO_ID.TB00);
        party.EnterLounge(anna);
        party.Walk(anna, "tap Row/Motion\ntap Motions/Taunt\nwait 30\ntap Motions/Strike\nwait 10");
        Assert.That(anna.Ask(static () => LoungeGame.IsActing(Seat.UserId)));
    }

    [Test]
    public void Heroes_beyond_the_limit_are_stand_ins()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.EnterLounge(anna);
        anna.Do(static () => KyLobbyParam.Instance.MAX_DISPLAY_HERO = 2);
        using var crowd = new Crowd(party, anna.UserId) { Centre = Party.PlaceOf(anna, anna) };
        foreach (MASTER_HERO_ID hero in (MASTER_HERO_ID[])[MASTER_HERO_ID.AT_CM00, MASTER_HERO_ID.RB00]) crowd.Add((int)hero);
        party.Until(() =>
        {
            crowd.Act();
            return anna.Ask(static () => LoungeGame.StandIns()) == 1;
        }, "the third hero is a stand-in");
    }

    /// <summary>The verb "lobby heroes=1" of the benchmarks tries all of them.</summary>
    [Test]
    public void Heroes_with_companions_run_act_and_play_motions_and_leave_nothing_behind()
    {
        using var party = new Party();
        Client[] both = party.Start("Anna", "Ben");
        party.EnterLounge(both);
        var drill = new LoungeDrill(party, both[0], both[1]);
        foreach (MASTER_HERO_ID hero in (MASTER_HERO_ID[])[MASTER_HERO_ID.TT00, MASTER_HERO_ID.TB00, MASTER_HERO_ID.BN00])
            Assert.That(drill.Try((int)hero), Is.Null, $"{hero}");
    }

    [Test]
    public void Who_blows_herself_up_is_seen_to_be_gone_until_she_is_back()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.Equip(anna, (int)MASTER_HERO_ID.TB00);
        party.EnterLounge(anna, ben);
        party.UntilAll([anna, ben], static () => LoungeGame.Members().Length == 2, "both see both");
        anna.Do(static () =>
        {
            LoungeGame.Own.MenuContentSpecificHeroOption = true;
            LoungeGame.Own.PlayLobbyMotion(ELobbyMotion.Taunt, EAttributeType.Fire);
        });
        bool IsGone() => ben.Ask(anna.UserId, static id => LoungeGame.Manager.GetPlayerHero(id)!.Hero.IsDeading());
        party.Until(IsGone, "Ben sees her gone", 5);
        party.Until(() => !IsGone(), "Ben sees her again", 10);
    }

    private static int ArrivalsOf(Client seer, Client seen) =>
        seer.Ask(seen.UserId, static id => LoungeGame.Manager.GetPlayerHero(id)!.Hero.GenerateCount);
}
