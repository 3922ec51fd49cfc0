using Engine.Ui;
using Vandrix;

namespace Game.Tests;

/// <summary>The player's settings move parts of the interface, each away from an edge or to the other side.</summary>
public sealed class MarginTests
{
    private const int FramesToSettle = 4;

    private static HashSet<string> Pressable() => [.. ShownObjects.Pressable().Select(static button => button.Name)];

    /// <summary>Each combination of the settings' ends.</summary>
    private static IEnumerable<string> Settings()
    {
        for (int bits = 0; bits < 1 << 6; bits++)
        {
            bool Has(int bit) => (bits >> bit & 1) != 0;
            KyConfigParam.TopMenuOffsetLevel = Has(0) ? KyConfigMenuContentTopUIOffset.MaxOffsetLevel : 0;
            KyConfigParam.BannerNotificationOffset = Has(1) ? 1 : 0;
            KyConfigParam.BottomMenuOffsetLevel = Has(2) ? 3 : 0;
            KyConfigParam.IsBottomMenuLayoutReverse = Has(3);
            KyConfigParam.IsChatWindowLayoutLeft = Has(4);
            KyConfigParam.IsMinimapRotate = Has(5);
            yield return $"top {KyConfigParam.TopMenuOffsetLevel}, banners {KyConfigParam.BannerNotificationOffset}, "
                + $"bottom {KyConfigParam.BottomMenuOffsetLevel}, buttons {Has(3)}, chat {Has(4)}, map {Has(5)}";
        }
    }

    [Test]
    public void Whatever_can_be_tapped_in_a_match_can_be_tapped_under_all_settings_together()
    {
        using BattleStage battle = BattleStage.Match(challenge: 0, seconds: 600);
        battle.Wait(2);
        HashSet<string> usual = Pressable();
        Assert.That(usual, Is.SupersetOf(new[] { "MenuButton", "AutoPlayButton", "HeroButton" }));
        foreach (string settings in Settings())
        {
            battle.Step(FramesToSettle);
            Assert.That(Pressable(), Is.SupersetOf(usual), () => $"{settings}: {Obstacles(usual)}");
        }
    }

    [Test]
    public void A_stage_can_be_built_under_all_settings_together()
    {
        using BattleStage workshop = WorkshopStage.Enter();
        workshop.Wait(1);
        HashSet<string> usual = Pressable();
        Assert.That(usual, Has.Count.GreaterThan(5));
        foreach (string settings in Settings())
        {
            workshop.Step(FramesToSettle);
            Assert.That(Pressable(), Is.SupersetOf(usual), () => $"{settings}: {Obstacles(usual)}");
        }
    }

    private static string Obstacles(IEnumerable<string> names) =>
        string.Join(", ", names.SelectMany(static name => ShownObjects.Find(name, LabelTexts.TextOf))
            .Select(static button => (button.Name, Obstacle: ShownObjects.ObstacleOf(button)))
            .Where(static found => found.Obstacle is not null));

    [Test]
    public void A_lesson_can_be_skipped_and_read_on_under_all_settings_together()
    {
        using var pupil = new Pupil();
        pupil.Visit.Walk("until @TUTORIAL.TX_TUTORIAL_MOVE_MESSAGE00 within 1500\ntap Ok\ntap SkipButton\nuntil @TUTORIAL.TX_TUTORIAL_BATTLE_MESSAGE00 within 1500");
        foreach (string settings in Settings())
        {
            pupil.Stage.Step(FramesToSettle);
            Assert.That(Pressable(), Is.SupersetOf(new[] { "SkipButton", "Ok" }), settings);
        }
    }
}
