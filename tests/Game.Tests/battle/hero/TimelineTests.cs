namespace Game.Tests;

/// <summary>Clips of 30 frames whose events are sounds called like their clip and frame.</summary>
public sealed class TimelineTests
{
    private const string Controller = """
        trigger to_a to_b cut_b
        layer "Base Layer"
          Rest clip=rest loop
          A clip=a
            -> B when to_b over 0.2
            -> B when cut_b
          B clip=b
          any -> A when to_a over 0.1 again
        """;

    private Stage _stage = null!;
    private Listener _heard = null!;
    private Animator _animator = null!;
    private KyBattleHeroAnimation _timeline = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _heard = new Listener();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Each_event_of_a_loop_fires_once_a_round_at_any_speed([Values(1f, 0.37f, 3f, 7.5f)] float speed)
    {
        HeroPosEvent once = Sound("rest", 10);
        once.EventFlagOn(EventFlag.Once);
        Show(Sound("rest", 15), Sound("rest", 0), once, Sound("rest", 29));
        _animator.Speed = speed;
        _stage.Until(() => _animator.GetCurrentState(0).NormalizedTime > 2.55f, "the third round is half over");
        Assert.That(_heard.Names, Is.EquivalentTo("rest0 rest10 rest15 rest29 rest0 rest15 rest29 rest0 rest15".Split(' ')));
    }

    [Test]
    public void A_state_fires_all_its_events_once_however_it_is_reached(
        [Values("to_b", "cut_b")] string way, [Values(4, 20)] int framesBefore)
    {
        Show(Sound("b", 0), Sound("b", 3), Sound("b", 5), Sound("b", 6), Sound("b", 7), Sound("b", 30));
        _animator.SetTrigger("to_a");
        _stage.Step(framesBefore);
        _animator.SetTrigger(way);
        _stage.Step();
        Assert.That(_heard.Names, Is.Empty, "the control has yet to see the new state");
        _stage.Step(60);
        Assert.That(_heard.Names, Is.EqualTo("b0 b3 b5 b6 b7 b30".Split(' ')));
    }

    [Test]
    public void A_state_that_begins_again_fires_again()
    {
        Show(Sound("a", 1), Sound("a", 8));
        for (int i = 0; i < 2; i++)
        {
            _animator.SetTrigger("to_a");
            _stage.Step(12);
        }
        Assert.That(_heard.Names, Is.EqualTo("a1 a8 a1 a8".Split(' ')));
    }

    [Test]
    public void Records_reach_the_receiver_that_their_type_and_gates_name()
    {
        Show();
        TimelineEvent[] events =
        [
            new HeroPosEvent { type = (int)HeroEventType.SE, name = "vo_hello" },
            new HeroPosEvent { type = (int)HeroEventType.SE, name = "too high", hero_custom_level = 2 },
            new HeroPosEvent { type = (int)HeroEventType.Effect, name = "too fine", quality_level = EQualityLevel.Lv5 },
            new HeroAttackEvent { type = (int)HeroEventType.Attack, atk_rate = 2 },
            new HeroTrgEvent { type = (int)HeroEventType.Attack },
            new HeroParamEvent { type = (int)HeroEventType.Skill, i_param = [3] },
            new HeroParamEvent { type = (int)HeroEventType.Skill },
            new HeroTrgEvent { type = (int)HeroEventType.MutekiOn },
            new HeroTrgEvent { type = (int)HeroEventType.SpecialSkill },
            new HeroTrgEvent { type = 25 },
        ];
        Array.ForEach(events, _timeline.DoEvent);
        Assert.That(_heard.Names, Is.EqualTo(["voice vo_hello", "attack 2", "attack 1", "skill 3", "MutekiOn"]));
    }

    [Test]
    public void Two_costumes_of_one_hero_keep_their_own_effects()
    {
        var shared = new HeroPosEvent { type = (int)HeroEventType.Effect, name = "fx_{variation}", quality_level = EQualityLevel.Lv1 };
        KyBattleHeroAnimation first = Show(shared), second = Show(shared);
        first.SetHeroVariation(2);
        second.SetHeroVariation(12);
        first.DoEvent(shared);
        second.DoEvent(shared);
        Assert.That(_heard.Names, Is.EqualTo(["fx_02", "fx_12"]));
    }

    [Test]
    public void A_bone_keeps_its_scale_until_that_is_cleared()
    {
        Transform bone = Show().FindTransform("Bone")!;
        _timeline.SetBoneScale("Bone", new Vector3(3));
        _stage.Step();
        _timeline.SetBoneScale("Bone", new Vector3(2));
        bone.LocalScale = new Vector3(5);
        _stage.Step();
        Assert.That(bone.LocalScale.X, Is.EqualTo(2));
        _timeline.DoEvent(new HeroParamEvent { type = (int)HeroEventType.ClearBonseScale, s_param = ["Bone"] });
        _stage.Step();
        Assert.That(bone.LocalScale.X, Is.EqualTo(1));
    }

    private static HeroPosEvent Sound(string clip, int frame) =>
        new() { type = (int)HeroEventType.SE, anim = clip, time = frame, name = clip + frame };

    private KyBattleHeroAnimation Show(params HeroPosEvent[] events)
    {
        var model = new SceneObject("Model");
        model.SetActive(false);
        new SceneObject("Bone").Transform.Parent = model.Transform;
        AnimatorController controller = AnimatorController.Parse(Controller, "test.anim");
        foreach (string name in new[] { "rest", "a", "b" }) controller.SetClip(name, new AnimationClip { Name = name, Length = 1 });
        _animator = model.AddComponent<Animator>();
        _animator.Controller = controller;
        _timeline = model.AddComponent<KyBattleHeroAnimation>();
        _timeline.m_posEvents = [.. events];
        _timeline.SetEventReciver(_heard);
        model.SetActive(true);
        return _timeline;
    }

    private sealed class Listener : KvBattleHeroAnimationEventReceiver, IHeroCustomLevelComponent
    {
        public List<string> Names { get; } = [];

        public bool CheckCondition(int level, KyBattleHeroCustomLevel.Conditions cond) =>
            KyBattleHeroCustomLevel.CheckCondition(level, cond, 1);
        public void SendAttack(float aAtkRate, int aAttr, string? aAnim) => Names.Add($"attack {aAtkRate}");
        public void SendSkill(int aIndex, float aAtkRate, int aAttr) => Names.Add($"skill {aIndex}");
        public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) => Names.Add($"special {aIndex}");
        public void SendTrg(HeroTrgEvent aTrig) => Names.Add($"{(HeroEventType)aTrig.type}");
        public void SendSE(string aName) => Names.Add(aName);
        public void SendEffect(string aName) => Names.Add(aName);
        public void SetEmitterPos(string aName) => Names.Add(aName);
        public void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) => Names.Add($"voice {aName}");
        public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) => Names.Add("step");

        public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag) =>
            Names.Add(aName);

        public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
            float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform) =>
            Names.Add(aName);

        public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
            float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId) => Names.Add(aName);
    }
}
