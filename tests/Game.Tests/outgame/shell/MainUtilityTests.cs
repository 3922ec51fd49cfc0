using common;
using Main;
using Main.CacheData;
using static common.BattleRegulation.RegulationType;

namespace Game.Tests;

/// <summary>Typed texts, and what the rules of a room allow.</summary>
public sealed class MainUtilityTests
{
    [TestCase("<size=120>a</size>", "<size=100>a</size>")]
    [TestCase("<size=big>a<b>", "<size=36>a<b>")]
    [TestCase("<size=-2000000000>a", "<size=1>a")]
    [TestCase("a > <size=99>b <", "a > <size=99>b <")]
    public void Sizes_in_a_players_text_are_bounded(string typed, string shown) =>
        Assert.That(MainUtility.ConvertEngineTag(typed, 36), Is.EqualTo(shown));

    [Test]
    public void Rules_are_held_against_the_players_deck_hero_and_collection()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp);
        var loads = new Answer<System.Reactive.Unit[]>(Streams.WhenAll(
            ObservableUserData.GetDeck(false), ObservableUserData.GetCard(false), ObservableUserData.GetHero(false),
            ObservableMasterData.Load<KyMasterDataCard>(), ObservableMasterData.Load<KyMasterDataCardSkill>()));
        visit.World.Until(() => loads.IsOver, "the player's things are there");
        var ownHero = new BattleRegulation { type = HERO_LIMITED, enabled = true, valueBool = true };
        ownHero.options.Add(ObservableUserData.User!.mainHeroId);
        List<BattleRegulation> rules =
        [
            ownHero,
            new() { type = CARD_UR_NUM, enabled = true, valueInt = 4 },
            new() { type = CARD_NORMAL_LIMITED, enabled = true, valueBool = true },
            new() { type = HERO_ATTCKER_LIMITED, valueBool = true },
        ];

        Assert.That(MainUtility.CheckRegulation(rules), Is.EqualTo(new[] { HERO_LIMITED, CARD_NORMAL_LIMITED }));
        Assert.That((MainUtility.HasAvailableHero(rules), MainUtility.HasAvailableCard(rules)), Is.EqualTo((false, false)));
        Assert.That(MainUtility.CanStartBattleRule(rules));
    }
}
