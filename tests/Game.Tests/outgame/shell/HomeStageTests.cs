using Main.CacheData;
using Main.World;

namespace Game.Tests;

/// <summary>The hero, the flash and the large card of the home scene.</summary>
public sealed class HomeStageTests
{
    private const int First = 1010, Second = 1020;
    private HomeVisit _visit = null!;

    private Stage Stage => _visit.World.Stage;
    private static Hero Hero => HeroManager.Instance.currentHomeHero;
    private static int Pattern => Hero.GetAnimator(0)!.GetInteger("IntTouchvVriation");

    [SetUp]
    public void Begin()
    {
        _visit = new HomeVisit();
        _visit.Walk("until Agree");
    }

    [TearDown] public void End() => _visit.Dispose();

    private void Await<T>(IObservable<T> stream)
    {
        var answer = new Answer<T>(stream);
        Stage.Until(() => answer.IsOver, "it has come");
        Assert.That(answer.Values, Has.Count.EqualTo(1));
    }

    private void Show(int heroId, int costume = 0, bool isAside = false) =>
        Await(HeroManager.Instance.ChangeCurrentHomeHero(heroId, costume, false, isAside));

    private static void Tap() => Hero.GetHeroObject()!.GetComponent<HeroEventHandler>()!.OnPointerClick(new PointerEvent(0));
    private static bool HasVoices(string file) => KyAudioManager.GetLength($"vo_{file}_home_hello00") > 0;

    [Test]
    public void The_voices_come_and_go_with_their_hero()
    {
        Show(First);
        SceneObject first = Hero.GetHeroObject()!;
        Show(Second);
        Assert.That((first == null, HasVoices("an00"), HasVoices("du00")), Is.EqualTo((true, false, true)));

        HeroManager.Instance.DestroyCurrentHomeHero();
        Stage.Step(2);
        Assert.That(HasVoices("du00"), Is.False);
        Show(Second);
        Assert.That(HasVoices("du00"), "the same hero speaks again");

        Await(KyAudioManager.LoadVoiceAsObservable("du00"));
        Await(KyAudioManager.ReleaseVoiceAsObservable("du00"));
        Assert.That(HasVoices("du00"), "a battle's bank takes nothing of the home's with it");
    }

    [Test]
    public void A_destroyed_load_builds_nothing_and_a_missing_costume_leaves_the_stage_empty()
    {
        HeroManager.Instance.ChangeCurrentHomeHero(First, 0, false, false).Subscribe();
        HeroManager.Instance.DestroyCurrentHomeHero();
        Stage.Step(60);
        Assert.That(Hero.GetHeroObject() == null);

        Show(First);
        Show(Second, costume: 77);
        Assert.That((Hero.GetHeroObject() == null, Hero.LoadedHeroId, Hero.GetAnimatorLayerIndex("Habits", 0)),
            Is.EqualTo((true, First, -1)));
    }

    [Test]
    public void An_unknown_main_hero_has_a_stand_in_on_the_stage_only()
    {
        _visit.Walk(HomeVisit.SignUp);
        ObservableUserData.User!.mainHeroId = 4711;
        Await(HeroManager.Instance.LoadInitAsObservable(4711));
        Assert.That((Hero.LoadedHeroId, ObservableUserData.User.mainHeroId), Is.EqualTo((KyMasterDataHero.FAIL_SAFE_HERO_ID, 4711)));
    }

    [Test]
    public void It_steps_aside_once_and_the_next_hero_starts_afresh()
    {
        Show(First, isAside: true);
        Hero.SetAdjustPositionInCustomView(true);
        float aside = Hero.GetHeroObject()!.Transform.Position.X;
        Assert.That(aside, Is.EqualTo(Hero.GetHeroObject()!.GetComponent<KyHomeHero>()!.m_AdjustPositionInCustomView.X));
        Show(Second);
        Hero.SetAdjustPositionInCustomView(false);
        Assert.That(Hero.GetHeroObject()!.Transform.Position.X, Is.Zero);
    }

    [Test]
    public void The_camera_hides_the_hero_when_it_leaves_and_shows_it_when_it_returns()
    {
        Show(First);
        SceneObject skin = Hero.GetHeroObject()!.GetComponentInChildren<SkinnedMeshRenderer>()!.SceneObject;
        foreach ((string clip, bool isSeen) in new[] { ("default_to_gacha00", false), ("gacha_to_default00", true) })
        {
            var util = Main.MainControl.Instance.GetComponent<Main.Util.HomeUtil>()!;
            Await(util.MainCameraAnimationLoadAndBlendAsObservable("ch_cam_anim_menu_" + clip, uiBlock: false));
            Stage.Step(12);
            Assert.That((Camera.Main!.CullingMask >> skin.Layer & 1) == 1, Is.EqualTo(isSeen), clip);
            Assert.That(Hero.GetHeroObject()!.GetComponent<Collider>()!.Enabled, Is.EqualTo(isSeen), clip);
        }
    }

    [Test]
    public void A_tap_is_answered_from_the_idle_pose_only()
    {
        Show(First);
        Tap();
        Stage.Step(15);
        Assert.That(Hero.IsAnimatorStateName(0, $"Reaction0{Pattern}", 0));
        Tap();
        Assert.That(Hero.GetAnimator(0)!.GetBool("TrgTouch"), Is.False);
    }

    [Test]
    public void Tollo_hides_until_he_is_tapped_again_and_Whirra_has_a_guest()
    {
        Show((int)MASTER_HERO_ID.BM00);
        Hero.SetAnimatorTrigger("TrgTouch");
        Hero.SetAnimatorParameter("IntTouchvVriation", 6);
        Stage.Step(150);
        Assert.That(Hero.IsAnimatorStateName(0, "Reaction07", 0));
        Tap();
        Stage.Until(static () => Hero.IsAnimatorStateName(0, "Idle00", 0), "he has come out");

        Show((int)MASTER_HERO_ID.SK00);
        Transform guest = Hero.GetHeroObject()!.Transform.FindDeepChild("Way")!;
        Stage.Step(3);
        Assert.That(guest.LocalScale, Is.EqualTo(Vector3.Zero));
        Hero.SetGuestAppear();
        Stage.Step(20);
        Assert.That(guest.LocalScale, Is.EqualTo(Vector3.One));
    }

    [TestCase(MASTER_HERO_ID.DN00, 100)]
    [TestCase(MASTER_HERO_ID.TB00, 50)]
    public void The_tap_that_fills_the_count_plays_its_own_pattern(MASTER_HERO_ID id, int count)
    {
        Show(First);
        Hero.loadedHeroId = (int)id;
        Hero.GetHeroObject()!.GetComponent<HeroEventHandler>()!.AddClickFirstHandler(Hero.TouchCount);
        for (int i = 1; i < count; i++) Hero.TouchCount();
        Tap();
        Assert.That(Pattern, Is.EqualTo(count));
    }

    [Test]
    public void A_bone_that_is_hidden_twice_comes_back_after_the_last_time()
    {
        var model = new SceneObject("Model");
        var handler = model.AddComponent<KyHeroHomeTimelineHandler>();
        handler.Init(First, null, []);
        for (int i = 0; i < 2; i++)
        {
            handler.SendCustom("InvisibleBone", ["Model"], [], [15]);
            Stage.Step(10);
        }
        Assert.That(model.Transform.LocalScale, Is.EqualTo(Vector3.Zero));
        Stage.Step(7);
        Assert.That(model.Transform.LocalScale, Is.EqualTo(Vector3.One));
    }

    [Test]
    public void Effects_are_placed_by_their_kind_of_attachment()
    {
        var model = new SceneObject("Model");
        Transform hand = new SceneObject("Hand").Transform;
        (hand.Position, hand.Rotation) = (new Vector3(0, 1, 0), Maths.Euler(0, 90, 0));
        var handler = model.AddComponent<KyHeroHomeTimelineHandler>();
        handler.Init(First, null, [[new SceneObject("fx_probe")]]);
        Vector3 ahead = Vector3.UnitZ, none = Vector3.Zero, one = Vector3.One;
        (HeroAttachType, Vector3)[] cases =
            [(HeroAttachType.All, new(1, 1, 0)), (HeroAttachType.Position, new(0, 1, 1)), (HeroAttachType.LocalPosition, new(1, 1, 0))];
        foreach ((HeroAttachType type, Vector3 place) in cases)
        {
            handler.SendEffect(hand, "fx_probe", ref ahead, ref none, ref one, 1, true, type, 0, 0, "");
            Stage.Step();
            Transform effect = (type == HeroAttachType.All ? hand : model.Transform).GetChild(0);
            Assert.That(Vector3.Distance(effect.Position, place), Is.LessThan(0.001f), type.ToString());
            handler.DeleteEffect("probe");
            Stage.Step();
            Assert.That(effect == null);
        }
    }

    [Test]
    public void A_hero_who_goes_during_its_flash_gives_the_fog_back()
    {
        Show(First);
        var flash = Hero.GetHeroObject()!.AddComponent<KyMaterialColorChangeTimer>();
        (flash.disableFog, flash.endTime) = (true, 5);
        flash.Initialize();
        flash.Run();
        Stage.Until(static () => !SceneLook.Fog, "the fog is off");
        Show(Second);
        Assert.That(SceneLook.Fog);
    }

    [Test]
    public void The_flash_is_not_begun_twice_and_is_gone_after_its_way_back()
    {
        HomeTransitionEffect flash = HomeTransitionEffect.Instance;
        Await(flash.ShowAndWaitEffect(0.3f, Color.Black, isForce: false));
        Await(flash.ShowAndWaitEffect(5, Color.White, isForce: false));
        Assert.That((flash.tweenAlphaFlash.Value, flash.imgFade.Color), Is.EqualTo((1f, Color.Black)));
        flash.HideEffect(-1);
        Stage.Step(5);
        Assert.That(flash.imgFade.SceneObject.ActiveSelf);
        Stage.Step(7);
        Assert.That(flash.imgFade.SceneObject.ActiveSelf, Is.False);
    }

    [Test]
    public void A_card_that_is_shown_while_another_goes_stays_and_keeps_its_pace()
    {
        CardImageControl cards = CardImageControl.Instance;
        CardImage front = cards.frontCardImage;
        int rare = KyMasterDataCard.Instance.GetAllRecords().First(static card => card.star_max == KyMasterDataCard.RARITY_UR).id;
        float pace = front.GetComponent<AlphaTween>()!.Duration;
        Await(cards.ShowCardFrontAsObservable(rare, 0, effect: false));
        cards.Hide(1);
        Await(cards.ShowCardFrontAsObservable(rare, 2, effect: true));
        Stage.Step(30);
        Assert.That((front.SceneObject.ActiveSelf, front.GetComponent<AlphaTween>()!.Duration), Is.EqualTo((true, pace)));
        Assert.That((front.imgRarity1[0].ActiveSelf, front.imgRarity2[0].ActiveSelf, front.m_textLimitBreak.Text),
            Is.EqualTo((false, true, "2")));

        cards.Hide(1);
        Stage.Step(5);
        Assert.That((front.SceneObject.ActiveSelf, cards.imgHideHero.ActiveSelf, cards.cardId), Is.EqualTo((false, false, 0)));
    }
}
