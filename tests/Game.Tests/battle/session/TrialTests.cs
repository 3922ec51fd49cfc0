using System.Reactive;
using Boot;

namespace Game.Tests;

public sealed class TrialTests
{
    [Test]
    public void A_dummy_stands_beside_every_land_no_land_can_be_taken_and_no_clock_runs()
    {
        using var battle = BattleStage.Trial("sp00", [210001]);
        Assert.That((battle.Own.HeroId, battle.Own.BattlePlayer.GetCardReal(0)!.Id), Is.EqualTo((1040, 210001)));
        Assert.That(battle.Enemies.Select(static dummy => dummy.BattlePlayer.GetName()), Is.Unique.And.None.Empty);
        foreach ((KyBattleHeroControl dummy, KyStageLand land) in battle.Enemies.Zip(battle.Lands))
            Assert.That(((dummy.Transform.Position - land.Transform.Position) with { Y = 0 }).Length(), Is.EqualTo(5).Within(1));

        KyStageLand free = battle.Lands.First(static land => land.GroupId == (int)EGroupId.Free);
        battle.Own.Warp(free.Transform.Position + Vector3.UnitX, true, true);
        battle.Wait(15);
        Assert.That((free.GroupId, battle.Manager.GameTimer, battle.Manager.IsGameEnded), Is.EqualTo(((int)EGroupId.Free, 0f, false)));
        Assert.That(battle.Own.BattlePlayer.m_battlePlayerSkillGauge.GetFillRatio(), Is.GreaterThan(0.2f), "the gauge fills by itself");
    }

    [Test]
    public void Content_that_has_changed_since_the_last_battle_is_loaded_for_the_next()
    {
        using var battle = BattleStage.Trial();
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.OnNext(Unit.Default);
        battle.Start(new DirectBattle(null));
        Assert.That(KyMasterDataHeroMove.Instance.RequiredReload(), Is.False);
    }
}
