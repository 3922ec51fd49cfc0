using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>What happens in the heroes' clips, as the game loads it.</summary>
public sealed class EventTests
{
    private static readonly string[] s_skills =
    [
        "skill_front_attack00", "skill_front_attack01", "skill_area_attack00", "skill_long_attack00", "skill_teleport00", "skill_teleport_attack00", "skill_support00", "skill_guard00", "skill_set00",
    ];

    [Test]
    public void The_common_clips_hit_call_the_skills_and_are_heard([Values("an00", "du00", "gu00", "he00", "sp00", "kz00")] string hero)
    {
        using var content = new GameContent(EventMaker.Jobs(GameContent.Source).Where(job => job.Name == "events " + hero));
        KyBattleHeroAnimationParameter events = Resources.Load<KyBattleHeroAnimationParameter>($"figures/{hero}_events")!;
        foreach (string clip in new[] { "attack1", "attack2", "attack3", "dash_attack" })
        {
            Assert.That(Of(events, clip, HeroEventType.Attack), Has.Length.EqualTo(1), clip);
            Assert.That(Of(events, clip, HeroEventType.SE), Is.Not.Empty, clip);
        }
        foreach (string clip in s_skills)
        {
            TimelineEvent[] calls = Of(events, clip, HeroEventType.Skill);
            Assert.That(calls.Select(call => ((HeroAttackEvent)call).skill_index), Is.EqualTo(new[] { 1, 2, 3 }),
                $"{clip}: each effect of a card sets in once");
            Assert.That(Of(events, clip, HeroEventType.EnableCard).Single().time, Is.GreaterThan(calls[^1].time), clip);
        }
        Assert.That(Of(events, "special", HeroEventType.SpecialSkill), Has.Length.EqualTo(3));
        Assert.That(Of(events, "special", HeroEventType.SE).Select(e => ((HeroPosEvent)e).Name),
            Is.EqualTo(new[] { $"se_{hero}_special00" }));
        Assert.That(Of(events, "action_after", HeroEventType.Skill).Select(call => ((HeroAttackEvent)call).skill_index),
            Is.EqualTo(new[] { 1 }));
        Assert.That(Frames(events, "run", HeroEventType.Footstep), Is.EqualTo(new[] { 0, 7 }));
        Assert.That(Frames(events, "dash", HeroEventType.Footstep), Is.EqualTo(new[] { 0, 4 }));
        Assert.That(Frames(events, "idle", HeroEventType.Footstep), Is.Empty);
        HeroFacialEvent[] faces = [.. Of(events, "attack1", HeroEventType.Face).Cast<HeroFacialEvent>()];
        int shout = Array.FindIndex(faces, face => face.set_type == HeroFacialEvent.Type.Set && face.facial_id == FaceSheet.Id("shout"));
        Assert.That(faces[^1].set_type, Is.EqualTo(HeroFacialEvent.Type.Reset));
        Assert.That(Frames(events, "attack1", HeroEventType.Face).ElementAt(shout),
            Is.EqualTo(Frames(events, "attack1", HeroEventType.Attack).Single()), "the shout comes with the blow");
    }

    [TestCase("an00", 9, 6, 15)]
    [TestCase("du00", 9, 8, 15, TestName = "A door is slower")]
    [TestCase("gu00", 6, 6, 14, TestName = "A horn blows early")]
    public void Attacks_hit_when_the_prop_arrives(string hero, params int[] frames)
    {
        using var content = new GameContent(EventMaker.Jobs(GameContent.Source).Where(job => job.Name == "events " + hero));
        using var stage = new Stage();
        SceneObject model = EngineObject.Copy(Resources.Read($"Model\n  + KyBattleHeroAnimation m_parameter=figures/{hero}_events\n"));
        KyBattleHeroAnimationParameter events = model.GetComponent<KyBattleHeroAnimation>()!.m_parameter!;
        Assert.That(new[] { "attack1", "attack2", "attack3" }.SelectMany(clip => Frames(events, clip, HeroEventType.Attack)),
            Is.EqualTo(frames));
    }

    [Test]
    public void A_mark_tells_values_a_bone_and_flags()
    {
        using var content = new SmallContent();
        content.Write("sounds/x.txt", "se_xx00_hum hum:A4\n");
        content.Write("clips/hero.txt", "pose stand hip=0\nclip hit 10\n 0 stand @Attack=0.5 @SE=se_{hero}_hum:weapon1+OnlyManual+Once\n 8 stand @Skill=2\nclip portrait 1\n 0 stand\nclip idle 2 loop\n 0 stand\n");
        content.Write("kits/xx00/clips.txt", "marks hit 4 @MutekiOn 6 @MutekiOff\n");
        Assert.That(content.Build().Run(), Is.Empty);
        Resources.Folders = [content.Built];
        KyBattleHeroAnimationParameter events = Resources.Load<KyBattleHeroAnimationParameter>("figures/xx00_events")!;
        Assert.That(events.EventsOf("hit").Select(e => (e.time, (HeroEventType)e.type)), Is.EqualTo(new[]
        {
            (0f, HeroEventType.SE), (0f, HeroEventType.Attack), (4f, HeroEventType.MutekiOn), (6f, HeroEventType.MutekiOff), (8f, HeroEventType.Skill),
        }));
        HeroPosEvent sound = events.m_posEvents.Single();
        Assert.That((sound.Name, sound.base_bone, sound.flag, sound.offscale, sound.attach_type),
            Is.EqualTo(("se_xx00_hum", "weapon1", 3u, Vector3.One, HeroAttachType.All)));
        Assert.That(events.m_attackEvents.Select(e => (e.atk_rate, e.skill_index)), Is.EqualTo(new[] { (0.5f, 0), (1f, 2) }));
        Assert.That(events.EventsOf("idle"), Is.Empty);
    }

    [Test]
    public void Mistakes_in_marks_are_told()
    {
        using var content = new SmallContent();
        content.Write("sounds/x.txt", "se_hum hum:A4\n");
        content.Write("clips/hero.txt", content.Read("clips/hero.txt") + "\nclip hit 10\n 0 stand @Atack\n 2 stand @Skill=9 @Attack+Onec\n 3 stand @SE=se_hmu @MutekiOn=1\n 4 stand @SE=se_hum:weapon3\n");
        content.Write("kits/xx00/clips.txt", "marks hti 4 @Attack\nmarks hit 11 @Attack 4 Attack 5 @Attack=x\n");
        Assert.That(content.Build().Run().Select(mistake => mistake.ToString()), Is.EqualTo(new[]
        {
            "clips/hero.txt:8: 10: no event \"Atack\" (Attack?)",
            "clips/hero.txt:9: 10: \"9\" is no effect of a skill, 1 to 3, and no blow of an action, 1 to 8",
            "clips/hero.txt:9: 19: no flag \"Onec\" (Once?)",
            "clips/hero.txt:10: 10: no sound \"se_hmu\" (se_hum?)", "clips/hero.txt:10: 21: MutekiOn has no value",
            "clips/hero.txt:11: 10: no bone \"weapon3\" (weapon1?)",
            "kits/xx00/clips.txt:1: 7: no clip \"hti\" that it could change (hit?)",
            "kits/xx00/clips.txt:2: 11: \"11\" is no mark, and no frame between 0 and 10",
            "kits/xx00/clips.txt:2: 24: \"Attack\" is no mark, and no frame between 0 and 10",
            "kits/xx00/clips.txt:2: 33: \"x\" is no number",
        }));
    }

    private static TimelineEvent[] Of(KyBattleHeroAnimationParameter events, string clip, HeroEventType type) =>
        [.. events.EventsOf(clip).Where(e => e.type == (int)type)];

    private static IEnumerable<int> Frames(KyBattleHeroAnimationParameter events, string clip, HeroEventType type) =>
        Of(events, clip, type).Select(e => (int)e.time);
}
