using static Vandrix.KyBattleGuiFooter;

namespace Game.Tests;

public sealed class DeckTests : HudFixture
{
    [SetUp]
    public void Open() => Begin();

    [TestCase(0, 20f)]
    [TestCase(1, 21f)]
    [TestCase(1, 50f, 35f, 45f)]
    [TestCase(0, 50f, 25f)]
    [TestCase(1, 50f, 25f, 10f, 35f)]
    [TestCase(0, -25f)]
    public void ACardIsUsedByAFlickUpThatIsNotTakenBack(int uses, params float[] heights)
    {
        Flick("Card2", heights);
        Assert.That((Uses(1), IsAiming), Is.EqualTo((uses, false)));
    }

    [Test]
    public void AUsedCardShowsItsSecondsAndTakesNoFlickUntilTheyAreOver()
    {
        Flick("Card1", 40);
        TextLabel seconds = Widget("Card1").Find("Seconds")!.GetComponent<TextLabel>()!;
        Assert.That(seconds.Enabled);
        Assert.That(float.Parse(seconds.Text, System.Globalization.CultureInfo.InvariantCulture),
            Is.EqualTo(Owner.GetCooldownTime(0)).Within(0.15));
        Flick("Card1", 40);
        Assert.That(Uses(0), Is.EqualTo(1));

        Battle.Until(() => !seconds.Enabled, "the card is back", 30);
        Flick("Card1", 40);
        Assert.That(Uses(0), Is.EqualTo(2));
    }

    [Test]
    public void AnEquipThatIsRefusedIsNotAnnounced()
    {
        Press("Card2");
        DragTo(0, -25);
        Lift();
        Press("Card3");
        DragTo(0, -25);
        Lift();
        Battle.Step(3);
        Assert.That(Owner.GetCurrentEquipCardSlotNo(), Is.EqualTo(1));
        Assert.That(KyBattleGuiDeciAttributeChange.Instance.m_txtName.Text,
            Is.EqualTo(KyGameUtility.GetAttributeText(EAttributeType.Water)));
    }

    [Test]
    public void ASilenceEndsThePressSoThatTheNextTapPlaysNoCard()
    {
        Press("Card1");
        Afflict(MASTER_CARD_ID.SKILL_SILENT, 1);
        Lift();
        Battle.Wait(1.5f);
        var higher = ScreenPoint.AreaOf(Widget("Card1")).Center + new System.Numerics.Vector2(0, 30);
        Battle.Stage.Touch(InputKind.TouchDown, higher);
        Battle.Step();
        DragTo(12, 30);
        Lift();
        Battle.Wait(1);
        Assert.That(Uses(0), Is.Zero);
    }

    [TestCase(4f, 0.5f)]
    [TestCase(-1f, 1f)]
    public void TheLockShowsWhatIsLeftOfASilence(float seconds, float barAfterTwo)
    {
        Afflict(MASTER_CARD_ID.SKILL_SILENT, seconds);
        Battle.Wait(2);
        KyBattleGuiDeckLock cover = BattleStage.Find<KyBattleGuiDeckLock>()!;
        Assert.That((cover.m_goRoot.ActiveSelf, cover.m_canvasGroup.Alpha), Is.EqualTo((true, 1f)));
        Assert.That(cover.m_imgBar.FillAmount, Is.EqualTo(barAfterTwo).Within(0.05));
    }

    [TestCase(0.5f, false)]
    [TestCase(1f, true)]
    public void TheSpecialNeedsAFullGauge(float filled, bool isFired)
    {
        KyBattlePlayerManager.SetIsEnableSpecial(false);
        Owner.m_battlePlayerSkillGauge.SetCurrentValue(filled * KyBattlePlayerSkillGauge.MaxValue);
        Press("HeroButton");
        DragTo(0, 31);
        Assert.That(KyBattleGuiSkillInfoWindow.IsOpen());
        Lift();
        Battle.Step(10);
        Assert.That(Battle.Own.Hero.IsSpecialAttaking(), Is.EqualTo(isFired));
    }

    [Test]
    public void ASpecialThatAHitForestallsLeavesItsButtonUsable()
    {
        KyBattleHero hero = Battle.Own.Hero;
        Owner.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Press("HeroButton");
        DragTo(0, 31);
        Battle.Own.Reactions.LargeDamage();
        Lift();
        Battle.Until(hero.IsLargeDamage, "the hit comes first", 1);
        Battle.Until(hero.IsIdle, "the hero is up again");
        Press("HeroButton");
        DragTo(0, 31);
        Lift();
        Battle.Step(10);
        Assert.That(hero.IsSpecialAttaking());
    }

    [Test]
    public void TheFooterTakesAnAimedCardBackAndReturnsWhenItsLastReasonIsGone()
    {
        Press("Card1");
        DragTo(0, 40);
        Assert.That(IsAiming);
        SlideOut(true, SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SURPRISE_BOX);
        SlideOut(true, SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_RANDOM_TACTICS);
        Lift();
        Assert.That(SlideIn(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SURPRISE_BOX), Is.False);
        Battle.Wait(0.5f);
        Assert.That(ScreenPoint.AreaOf(Widget("Card1")).MaxY, Is.LessThan(0));

        Assert.That(SlideIn(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_RANDOM_TACTICS));
        Battle.Wait(0.5f);
        Assert.That(ScreenPoint.AreaOf(Widget("Card1")).Y, Is.GreaterThan(0));
        Assert.That(Uses(0), Is.Zero);
    }

    [Test]
    public void TheGroundShowsTheNewestRangeThatIsOpen()
    {
        KyBattleGuiSkillRange range = Owner.m_guiSkillRange!;
        Image disc = range.Transform.FindDeepChild("ImageCircle")!.GetComponent<Image>()!;
        Image box = range.Transform.FindDeepChild("ImageBox")!.GetComponent<Image>()!;
        range.Open(7, (int)MASTER_HERO_ID.AREA_FAN, 3, 90, 0);
        range.Open(9, (int)MASTER_HERO_ID.AREA_SQUARE_OFFSET, 6, 2, 1);
        Assert.That((disc.Enabled, box.Enabled, box.Transform.LocalPosition.Y), Is.EqualTo((false, true, 4f)));
        range.Close(9);
        Assert.That((disc.Enabled, disc.FillAmount, disc.Transform.LocalScale.X), Is.EqualTo((true, 0.25f, 6f)));
        range.Close(7);
        Assert.That(disc.SceneObject.ActiveInHierarchy, Is.False);
    }
}
