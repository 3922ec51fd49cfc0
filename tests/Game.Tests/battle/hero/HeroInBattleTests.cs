/*
 * Checks the parts of a hero that depend on its battle: status values, custom commands, card
 * marks, tracked effects, the shadow and the return after a knock-out. A fresh trial battle is
 * built before each test and disposed after it, so changes to the hero do not carry over. Most
 * tests act on Own, then step or wait before they look, because effects take time to appear and to
 * go.
 */
namespace Game.Tests;

/// <summary>What of a hero needs the whole battle around it.</summary>
public sealed class HeroInBattleTests
{
    private const int KnockedOutFace = 13;
    private BattleStage _battle = null!;

    private KyBattleHeroControl Own => _battle.Own;

    [SetUp]
    public void Begin() => _battle = BattleStage.Trial();

    [TearDown]
    public void End() => _battle.Dispose();

    [Test]
    public void The_status_grows_with_the_level_up_to_the_top_one()
    {
        KyBattleHeroReal status = Own.HeroReal;
        KyMasterDataHeroRecord record = status.HeroRecordLink;
        // The expected attack is the sum over the four card slots times the hero's factor, at_min
        // at the lowest level and at_max at the top.
        float cards = Enumerable.Range(0, 4).Sum(slot => status.CardDeckLink.GetCardReal(slot)!.CardParamGrowth.Attack);
        status.ResetLevel();
        Assert.That(status.TotalAttack, Is.EqualTo(cards * record.at_min).Within(0.01));
        // A hundred single levels are enough to reach the top, after which one more is refused
        // with false.
        for (int i = 0; i < 100; i++) status.AddHeroLevel(1);
        Assert.That(status.TotalAttack, Is.EqualTo(cards * record.at_max).Within(0.01));
        Assert.That(status.AddHeroLevel(1), Is.False);
    }

    [Test]
    public void A_custom_rule_changes_the_status_by_the_values_that_it_sets()
    {
        KyBattleHeroReal status = Own.HeroReal;
        (int life, float attack, float gauge) = (status.TotalLife, status.TotalAttack, status.TotalSkillPower);
        KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Multi;
        KyGameStatus.Instance.battleRoom = new("room", 1, 0, 0, 0, 0, [], [], [], common.BattleType.BATTLE_TYPE_CUSTOM, 0, null);
        // The two life factors that fit this hero are applied one after the other, each cut to a
        // whole number: a life of 101 becomes 151 and then 226, where a single 2.25 would give
        // 227. The tank's 9 does not apply, an attack of -1 leaves the attack unchanged, and a
        // skill power of 2 halves the total but not ParamSkillPower.
        KyGameStatus.Instance.customRule = new KyGameStatus.CustomRule(new float[30])
        {
            heroLife = 1.5f,
            attackerLife = 1.5f,
            tankLife = 9,
            heroAttack = -1,
            heroSkillPower = 2,
        };
        // The mode, the room and the rule are set before this call, which works out the totals
        // anew from them.
        status.RecalcStatus();
        Assert.That(status.TotalLife, Is.EqualTo((int)((int)(life * 1.5) * 1.5)));
        Assert.That((status.TotalAttack, status.TotalSkillPower, status.ParamSkillPower), Is.EqualTo((attack, gauge / 2, gauge)));
    }

    [Test]
    public void A_bone_that_is_hidden_twice_comes_back_after_the_later_wait()
    {
        Transform bone = Own.Hero.HeroAnimation.FindTransform("weapon1")!;
        Command("InvisibleBone", ["weapon1"], [], [15]);
        // The first wait would end at step 15 and the second ends at 10 + 15 = 25. So the bone
        // must still be hidden at step 20 and be back at step 30.
        _battle.Step(10);
        Command("InvisibleBone", ["weapon1"], [], [15]);
        _battle.Step(10);
        Assert.That(bone.LocalScale, Is.EqualTo(Vector3.Zero));
        _battle.Step(10);
        Assert.That(bone.LocalScale, Is.EqualTo(Vector3.One));
    }

    [Test]
    public void Commands_take_their_values_and_do_nothing_without_them()
    {
        int hp = Own.Hero.Hp;
        const string Commands = "SetHeroHP ChangeMesh SetOutlineColor SetRimLighting CreateTargetDoorEffect CameraOverrideForVazozi";
        foreach (string name in Commands.Split(' ').Append("Unknown"))
            Command(name, [], [], []);
        // Two names come with one value. The command must then change nothing, not even the first
        // parameter, for which a value is there.
        Command("SetAnimatorParameter", ["bool_capture_fast", "int_tuant_type"], [7], []);
        Assert.That((Own.Hero.Hp, Own.Hero.bool_capture_fast), Is.EqualTo((hp, false)));

        // The trigger is raised first so that the command's 0 can be seen to clear it. The same 0
        // is expected to switch bool_capture_fast on, while int_tuant_type takes the 5 as it is.
        Own.Hero.Special();
        Command("SetAnimatorParameter", ["trg_sp_skill", "bool_capture_fast", "int_tuant_type"], [0, 0, 5], []);
        Command("SetHeroHP", [], [7], []);
        Assert.That((Own.Hero.IsSpecialTrigger(), Own.Hero.bool_capture_fast, Own.Hero.int_tuant_type, Own.Hero.Hp),
            Is.EqualTo((false, true, 5, 7)));
    }

    [Test]
    public void Marks_show_the_waiting_cards_and_none_stays_after_a_cancel()
    {
        // Four cards wait but three marks can show. After one card is taken the fourth moves up,
        // so the count stays at 3.
        for (int i = 0; i < 4; i++) Own.Effect.PushCardStock();
        Assert.That(MarksAfter(seconds: 2), Is.EqualTo(3));
        Own.Effect.PopCardStock();
        Assert.That(MarksAfter(seconds: 2), Is.EqualTo(3), "the fourth card takes the free mark");
        // These three calls follow each other without a step between them, so the cancel meets
        // marks that have had no time to settle.
        Own.Effect.PushCardStock();
        Own.Effect.PopCardStock();
        Own.Effect.ClearCardStock();
        Assert.That(MarksAfter(seconds: 2), Is.Zero);

        int MarksAfter(float seconds)
        {
            _battle.Wait(seconds);
            return Own.GetComponentsInChildren<KyBattleFxCardStock>().Length;
        }
    }

    [Test]
    public void A_tracked_effect_gives_way_to_its_successor_and_ends_with_its_id()
    {
        // Both effects use the same id, so the second replaces the first. The old one may take
        // some time to fade, hence the wait before looking.
        SceneObject first = Track(), second = Track();
        _battle.Wait(3);
        Assert.That((IsShown(first), IsShown(second)), Is.EqualTo((false, true)));
        // The first removal finds the id and returns true; the second finds nothing and returns
        // false.
        Assert.That((Own.Effect.RemoveTrackableEffect("id"), Own.Effect.RemoveTrackableEffect("id")), Is.EqualTo((true, false)));
        _battle.Wait(3);
        Assert.That(IsShown(second), Is.False);

        SceneObject Track() => Own.Effect.CreateTrackableEffect("id", "fx_buff_loop", Vector3.Zero, Quaternion.Identity, Vector3.One)!;
        // An effect that has ended may be destroyed or just switched off, and both count as not
        // shown.
        static bool IsShown(SceneObject effect) => effect != null && effect.ActiveSelf;
    }

    [Test]
    public void The_shadow_stays_on_the_ground_and_shrinks_as_the_hero_rises()
    {
        _battle.Wait(2);
        Image shadow = Own.TargetUI!.GetComponentInChildren<KyBattleHeroShadow>()!.m_image!;
        (float ground, float size) = (Own.Transform.Position.Y, shadow.Transform.LocalScale.X);
        // Without this the hero would start to fall back during the steps before the shadow is
        // measured.
        Own.Hero.IgnoreGravity = true;
        Own.Hero.Warp(Own.Transform.Position + Vector3.UnitY * 4);
        _battle.Step(2);
        Assert.That(shadow.Transform.Position.Y, Is.EqualTo(ground).Within(0.15));
        Assert.That(shadow.Transform.LocalScale.X, Is.InRange(size * 0.5f, size * 0.75f));
        // The 5 is added to the raised position, so the hero is now about 9 above the ground,
        // where the shadow is switched off altogether.
        Own.Hero.Warp(Own.Transform.Position + Vector3.UnitY * 5);
        _battle.Step(2);
        Assert.That(shadow.Enabled, Is.False);
    }

    [Test]
    public void A_knocked_out_hero_comes_back_with_its_arrival_its_own_face_and_no_lasting_shield()
    {
        Own.Hero.SetHp(0);
        _battle.Until(Own.Hero.IsRespawning, "it arrives", seconds: 20);
        Assert.That(Own.Hero.IsMutekiNotHide(false));
        _battle.Until(Own.Hero.IsIdle, "it stands");
        // The arrival's protection is allowed a few steps to run out after the hero first stands
        // idle.
        _battle.Step(5);
        Assert.That(Own.Hero.IsMutekiNotHide(false), Is.False, "only its home hides it now");
        Assert.That(Own.BattlePlayer.m_heroFaceTextureController!.GetId(0), Is.Not.EqualTo(KnockedOutFace));
    }

    private void Command(string name, string[] texts, int[] ints, float[] floats) =>
        Own.GetComponent<KyBattleHeroCustom>()!.SendCustom(Own, name, texts, ints, floats);
}
