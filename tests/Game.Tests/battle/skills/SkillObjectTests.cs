using static Vandrix.KyBattleSkillRange;
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>What skills leave on the stage or carry about.</summary>
public sealed class SkillObjectTests : SkillFixture
{
    private const int TrapCard = 400001, PuddleCard = 200017;
    private const float Away = 9;

    [SetUp]
    public void BeginBattle()
    {
        Begin("an00", TrapCard);
        Put(Enemy, Away);
    }

    private KyBattleSkillRange Place(MASTER_CARD_ID kind, float p1, float p2, float p3 = 0, float p4 = 0,
        MASTER_CARD_ID target = TARGET_ENEMY, KyBattleHeroControl? by = null)
    {
        KyBattleHeroControl owner = by != null ? by : Own;
        KyMasterDataCardSkillRecord row = Row(kind, p1, p2, p3, p4, target, MASTER_HERO_ID.AREA_SET_CIRCLE, range: 2);
        KySkillParamGrowth skill = Skill(row);
        AttackParam attack = KyBattleUtility.CreateAttackParamFromSkillParam(owner, skill, 0, null, 1);
        var range = new SceneObject("Placed").AddComponent<KyBattleSkillRange>();
        range.Setup(owner, ref attack, skill, skill.EffectAt(0), owner.GetSkillRangeObjectId(), 0, null);
        Put(Own, -Away);
        Put(Friend, -Away - 2);
        return range;
    }

    [Test]
    public void A_trap_card_lies_in_wait_lets_friends_pass_and_strikes_once()
    {
        Own.BattlePlayer.SyncCooldownTime(0, 0);
        Assert.That(Own.SkillAttack(0));
        Battle.Until(() => BattleStage.Find<KyBattleSkillRange>() != null, "the trap is laid");
        Battle.Until(() => BattleStage.Find<KyBattleSkillRange>()!.State == EState.Emitting, "the trap is armed");
        Put(Own, -Away);
        Put(Friend, 1);
        Battle.Wait(1);
        Assert.That((LossOf(Friend), Shows("fx_skill_set_mark")), Is.EqualTo((0, true)));

        Put(Friend, -Away - 2);
        Put(Enemy, 1);
        Battle.Until(() => LossOf(Enemy) > 0, "it has gone off", 1);
        int loss = LossOf(Enemy);
        Battle.Until(() => BattleStage.Find<KyBattleSkillRange>() == null, "it is gone", 3);
        Assert.That((LossOf(Enemy), Shows("fx_skill_set_mark")), Is.EqualTo((loss, false)));
    }

    [TestCase(SKILL_SET_TIMER_DAMAGE)]
    [TestCase(SKILL_REMOTE_LARGE_DAMAGE)]
    public void A_timed_blow_waits_for_its_time_whoever_stands_there(MASTER_CARD_ID kind)
    {
        KyBattleSkillRange range = Place(kind, 1, 1);
        Put(Enemy, 1);
        Battle.Wait(0.8f);
        Assert.That(LossOf(Enemy), Is.Zero);
        Battle.Wait(0.6f);
        Assert.That(LossOf(Enemy), Is.Positive);
        Battle.Until(() => range == null, "it is gone", 2);
    }

    [Test]
    public void A_lasting_hurt_strikes_at_its_beat()
    {
        Place(SKILL_SET_DAMAGE_CONTINUOUS, 1.7f, 0.3f, 0.5f);
        Put(Enemy, 1);
        Battle.Until(() => LossOf(Enemy) > 0, "the first beat", 1);
        int one = LossOf(Enemy);
        Battle.Wait(3);
        Assert.That(LossOf(Enemy), Is.EqualTo(3 * one));
    }

    [Test]
    public void A_heal_from_afar_comes_after_its_warning_and_to_friends_only()
    {
        Place(SKILL_REMOTE_HEAL, 1, 0.25f, target: TARGET_FRIEND);
        Battle.Heroes.ForEach(Halve);
        Put(Friend, 0);
        Put(Enemy, 1.5f);
        Battle.Wait(0.8f);
        Assert.That(Friend.Hero.GetRatioHp(), Is.EqualTo(0.5).Within(0.01));
        Battle.Wait(1);
        Assert.That(new[] { Friend, Enemy }.Select(static hero => hero.Hero.GetRatioHp()), Is.EqualTo([0.75f, 0.5f]).Within(0.01));
    }

    [Test]
    public void A_silent_aura_hushes_enemies_for_as_long_as_it_lasts()
    {
        var aura = Own.SceneObject.AddComponent<KyBattleSkillSilentAuraHero>();
        aura.Initialize(Own, duration: 2, time: 0.6f, interval: 0.3f, range: 4, Row(0));
        aura.TurnOn();
        Put(Enemy, 3);
        Battle.Wait(1.8f);
        Assert.That((Enemy.Hero.IsSilentDebuff, Friend.Hero.IsSilentDebuff), Is.EqualTo((true, false)));
        Battle.Wait(1);
        Assert.That(Enemy.Hero.IsSilentDebuff, Is.False);
        ExcuseMissingLooks();
    }

    [Test]
    public void A_trap_that_nobody_finds_runs_out_and_is_forgotten()
    {
        KyBattleSkillRange range = Place(SKILL_SET_DAMAGE, 1, 1);
        int id = range.m_Id;
        Assert.That(KyBattleController.GetSkillRangeObject(id), Is.SameAs(range));
        Battle.Wait(1.1f);
        Put(Enemy, 1);
        Battle.Until(() => range == null, "it is gone", 2);
        Assert.That((LossOf(Enemy), KyBattleController.GetSkillRangeObject(id) == null), Is.EqualTo((0, true)));
    }

    [TestCase(SKILL_SET_DOWN_SPEED, TARGET_ENEMY)]
    [TestCase(SKILL_SET_UP_ATTACK, TARGET_FRIEND)]
    [TestCase(SKILL_SET_DAMAGE_OVER_TIME, TARGET_ENEMY)]
    public void A_zone_holds_its_side_while_they_are_in_it_and_it_lasts(MASTER_CARD_ID kind, MASTER_CARD_ID target)
    {
        Place(kind, 3, 0.1f, target: target);
        (KyBattleHeroControl meant, KyBattleHeroControl other) = target == TARGET_ENEMY ? (Enemy, Friend) : (Friend, Enemy);
        Put(meant, 0);
        Put(other, 1.5f);
        Battle.Wait(0.3f);
        Assert.That((Holds(meant), Holds(other)), Is.EqualTo((true, false)));
        Put(other, Away + 3);
        Put(meant, Away);
        Battle.Wait(0.3f);
        Assert.That(Holds(meant), Is.False);
        Put(meant, 0);
        Battle.Wait(0.3f);
        Assert.That(Holds(meant));
        Battle.Wait(2.5f);
        Assert.That(Holds(meant), Is.False);

        bool Holds(KyBattleHeroControl hero) => hero.Hero.GetEnabledBuffDebuff(kind) is not null;
    }

    [Test]
    public void A_card_that_lays_three_zones_gives_each_effect_once()
    {
        Battle.Dispose();
        Begin("an00", PuddleCard);
        Put(Enemy, Away);
        Assert.That(Own.SkillAttack(0));
        Battle.Until(() => BattleStage.Find<KyBattleSkillRange>() != null, "the zones are laid");
        Put(Enemy, 0);
        Battle.Wait(0.5f);
        IEnumerable<MASTER_CARD_ID> given = Enemy.Hero.GetBuffDebuffList()
            .Where(static entry => entry.sourceType == ESkillSourceType.Card)
            .Select(static entry => entry.Effect);
        Assert.That(given, Is.EquivalentTo([SKILL_SET_DOWN_ATTACK, SKILL_SET_DOWN_DEFENCE, SKILL_SET_DOWN_TIME]));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void An_order_from_afar_fires_a_trap_or_takes_it_away(bool fires)
    {
        KyBattleSkillRange range = Place(SKILL_SET_TIMER_DAMAGE, 20, 1);
        Put(Enemy, 1);
        Battle.Step(3);
        if (fires) range.NotifyRemoteFire();
        range.NotifyRemoteDestroy();
        Battle.Until(() => range == null, "it is gone", 2);
        Assert.That(LossOf(Enemy) > 0, Is.EqualTo(fires));
    }

    [Test]
    public void A_copy_glides_to_a_near_place_jumps_to_a_far_one_and_ignores_old_or_broken_news()
    {
        KyBattleSkillRange range = Place(SKILL_SET_UP_ATTACK, 20, 1, target: TARGET_FRIEND);
        Vector3 start = range.Transform.Position, near = start + Ahead * 2, far = start - Ahead * 4;
        Tell(near, 1);
        Battle.Step(3);
        Assert.That(Vector3.Distance(range.Transform.Position, start), Is.InRange(0.01, 1));
        Battle.Wait(1.1f);
        Assert.That(range.Transform.Position, Is.EqualTo(near));
        Tell(far, 0.5f);
        Tell(far with { X = float.NaN }, 2);
        Assert.That(range.Transform.Position, Is.EqualTo(near));
        Tell(far, 2);
        Assert.That(range.Transform.Position, Is.EqualTo(far));

        void Tell(Vector3 place, float time) => range.UpdatePositionByRemoteState(
            new structure.SyncSkillObjInfo { pos = new() { x = place.X, y = place.Y, z = place.Z }, totalElapsedTime = time }, false);
    }

    [Test]
    public void Copies_take_the_numbers_of_their_likes_when_they_were_made_in_another_order()
    {
        Friend.BattlePlayer.m_userType = EUserType.Other;
        KyBattleSkillRange zone = Place(SKILL_SET_UP_ATTACK, 20, 1, by: Friend), trap = Place(SKILL_SET_DAMAGE, 20, 1, by: Friend);
        (int first, int second) = (zone.m_Id, trap.m_Id);
        Vector3 trapPlace = Origin + Ahead * 6, zonePlace = Origin - Ahead * Away;
        Tell(Record(first, SKILL_SET_DAMAGE, trapPlace), Record(second, SKILL_SET_UP_ATTACK, zonePlace));
        Assert.That((trap.m_Id, zone.m_Id), Is.EqualTo((first, second)));
        Assert.That((trap.Transform.Position, zone.Transform.Position), Is.EqualTo((trapPlace, zonePlace)));

        Tell(Record(second + 1, SKILL_SET_DAMAGE, trapPlace));
        Battle.Until(() => zone == null, "what is not told of has ended", 3);
        Assert.That((trap.m_Id, trap.State), Is.EqualTo((second + 1, EState.Emitting)));

        void Tell(params structure.SyncSkillObjInfo[] records)
        {
            var list = new battle.MltSyncSkillObject { ownerUserIds = { Friend.UserId } };
            list.objs.AddRange(records);
            Battle.Manager.OnMltSyncSkillObjectCallback(Friend.UserId, list);
        }

        structure.SyncSkillObjInfo Record(int id, MASTER_CARD_ID kind, Vector3 place) => new()
        {
            objId = id,
            ownerId = new() { type = (int)battle.TARGET_TYPE.PLAYER, id = Friend.UserId },
            pos = place.ToPosition(),
            totalElapsedTime = 1,
            skillParamParameter = new() { skillType = (int)kind },
            baseAttackParam = new() { cardId = 0 },
        };
    }

    [Test]
    public void One_too_many_ends_the_oldest()
    {
        KyBattleSkillRange[] traps = [.. Enumerable.Range(0, 3).Select(_ => Place(SKILL_SET_DAMAGE, 20, 1))];
        foreach (KyBattleSkillRange trap in traps) trap.SceneObject.AddComponent<KyBattleSkillRangeLimiter>().Init(7, 2, trap);
        Battle.Wait(2);
        Assert.That(traps.Select(static trap => trap != null), Is.EqualTo([false, true, true]));
    }

    [Test]
    public void A_bullet_strikes_an_enemy_as_often_as_its_row_says()
    {
        KyMasterDataCardSkillRecord row = Row(SKILL_DAMAGE, 0.2f);
        (row.effect_count, row.effect_time) = (3, 0.9f);
        var shot = new SceneObject("Shot") { Layer = LayerId.BulletObj };
        shot.Transform.Position = Enemy.Transform.Position;
        var volume = shot.AddComponent<SphereCollider>();
        (volume.IsTrigger, volume.Radius) = (true, 2);
        Put(Friend, Away - 1.6f);
        var bullet = shot.AddComponent<KyBattleSkillBullet>();
        bullet.Setup(Own, Skill(row), null, 1, 0);

        Battle.Until(() => LossOf(Enemy) > 0, "the first hit", 1);
        int one = LossOf(Enemy);
        Battle.Wait(0.2f);
        Assert.That(LossOf(Enemy), Is.EqualTo(one));
        Battle.Wait(2);
        Assert.That((LossOf(Enemy), LossOf(Friend)), Is.EqualTo((3 * one, 0)));
    }

    [Test]
    public void A_bullet_strikes_whom_it_has_passed_within_one_long_frame()
    {
        var shot = new SceneObject("Shot") { Layer = LayerId.BulletObj };
        shot.Transform.Position = Enemy.Transform.Position - Ahead * 4 + Vector3.UnitY;
        var volume = shot.AddComponent<SphereCollider>();
        (volume.IsTrigger, volume.Radius) = (true, 1);
        var body = shot.AddComponent<RigidBody>();
        (body.UseGravity, body.Velocity) = (false, Ahead * 24);
        shot.AddComponent<KyBattleSkillBullet>().Setup(Own, Skill(Row(SKILL_DAMAGE, 0.2f)), null, 1, 0);
        Battle.Stage.FrameSeconds = 0.4f;
        Battle.Step(3);
        Assert.That(LossOf(Enemy), Is.Positive);
    }

    [Test]
    public void A_withering_aura_weakens_enemies_who_come_in_and_goes_with_its_hero()
    {
        Fill(Own.HeroReal.HeroSpecialParamGrowth, Row(0));
        var aura = Own.SceneObject.AddComponent<KyBattleSkillWitheringAuraHero>();
        aura.Initialize(Own, range: 4, duration: 20, attackDefenceDownRatio: 0.5f, speedDownRatio: 0.5f, debuffDuration: 1);
        aura.TurnOn();
        Battle.Wait(0.5f);
        Assert.That(IsWeak(Enemy), Is.False);
        Put(Enemy, 3.5f);
        Battle.Wait(0.5f);
        Assert.That((IsWeak(Enemy), IsWeak(Friend)), Is.EqualTo((true, false)));
        Strike(Enemy, Own, 99999);
        Battle.Wait(2);
        Assert.That(IsWeak(Enemy), Is.False);
        ExcuseMissingLooks();

        static bool IsWeak(KyBattleHeroControl hero) => hero.Hero.GetBuffDebuffList().Exists(entry => entry.UserId != hero.UserId);
    }

    [TestCase(SKILL_FLASH, false)]
    [TestCase(SKILL_FLASH_SUICIDE, true)]
    public void A_flash_dazzles_the_player_alone_and_a_cure_ends_it_unless_it_is_the_players_own(MASTER_CARD_ID flash, bool stays)
    {
        Give(Enemy, Friend, flash, 3);
        Assert.That(Shows("fx_skill_flash"), Is.False);
        Give(Enemy, Own, flash, 3);
        Assert.That(Shows("fx_skill_flash"));
        Give(Friend, Own, SKILL_REPAIR, 0);
        Assert.That(Shows("fx_skill_flash"), Is.EqualTo(stays));
        Battle.Wait(3.2f);
        Assert.That(Shows("fx_skill_flash"), Is.False);
    }

    [Test]
    public void A_screen_weakens_enemies_blows_once_it_has_stood_a_moment()
    {
        var screen = new SceneObject("Screen").AddComponent<KyBattleSkillAttackReduceObj>();
        screen.Setup(Own, 0.4f, null);
        Battle.Wait(KyBattleController.ReduceStartDelay + 0.1f);
        Assert.That(screen.GetReduceRate(), Is.EqualTo(0.4f));
        Assert.That((screen.IsValidReduceAttack(Enemy.Hero, 0), screen.IsValidReduceAttack(Friend.Hero, 0)), Is.EqualTo((true, false)));
        screen.SceneObject.SetActive(false);
        screen.SceneObject.SetActive(true);
        Assert.That(screen.GetReduceRate(), Is.EqualTo(1));
    }

    [Test]
    public void A_field_tells_each_coming_and_going_once()
    {
        var place = new SceneObject("Field") { Layer = LayerId.BulletObj };
        place.Transform.Position = Origin + Ahead * 5;
        var volume = place.AddComponent<SphereCollider>();
        (volume.IsTrigger, volume.Radius) = (true, 1.5f);
        var field = place.AddComponent<CountingField>();
        Assert.That(() => field.TryAdd(Own), Throws.InvalidOperationException);

        Put(Enemy, 5);
        Battle.Wait(1);
        Assert.That(field.Wrappers.Single().Time, Is.EqualTo(1).Within(0.15));
        Put(Enemy, Away);
        Battle.Wait(0.3f);
        field.IsManualMode = true;
        field.Set([Own, Friend]);
        Battle.Wait(0.3f);
        field.Set([Friend]);
        place.SetActive(false);
        Assert.That(field.Events, Is.EqualTo([(Enemy, true), (Enemy, false), (Own, true), (Friend, true), (Own, false), (Friend, false)]));
    }

    private sealed class CountingField : KyBattleSkillFieldBase<KyBattleHeroControl, bool>
    {
        public List<(KyBattleHeroControl, bool)> Events { get; } = [];

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => Events.Add((targetObjectWrapper.TargetObject, true));
        protected override void OnObjectExit(ObjectWrapper targetObjectWrapper) => Events.Add((targetObjectWrapper.TargetObject, false));
    }
}
