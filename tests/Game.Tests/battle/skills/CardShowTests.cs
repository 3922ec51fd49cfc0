using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The cards whose work is done by a show of their own.</summary>
public sealed class CardShowTests : SkillFixture
{
    private Vector3 Home => KyBattleController.GetRespawnPoint(Own.Hero.GroupId, Own.RespawnPointId)!.Position;

    private static int Card(string name) => File.ReadLines(Path.Combine(Resources.Folders[0], "cards/cards.txt"))
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(words => words is ["card", _, var file, ..] && file == "cd_" + name)
        .Select(static words => int.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture)).Single();

    private static bool IsMuddy(KyStageLand land) =>
        land.GetLandBuffDebuffList().Exists(static entry => entry.EffectId == (int)SKILL_FREELAND_PURPLE);

    private static int Count<T>() where T : Component => SceneObject.FindAll<T>().Count;

    private static bool IsSaid(TEXT_ID_BATTLE line) => BattleStage.Texts().Exists(text => text.Contains(KyMasterDataText.GetText(line)));

    private void Play()
    {
        Battle.Until(() => Own.Hero.IsIdle(), "the hero is free");
        Battle.Wait(0.3f);
        Own.BattlePlayer.SyncCooldownTime(0, 0);
        Assert.That(Own.SkillAttack(0));
        Battle.Until(() => !Own.Hero.IsIdle(), "the card is played");
        Battle.Wait(1.3f);
    }

    [Test]
    public void A_battle_loads_only_its_own_heroes()
    {
        Begin("cm00");
        string[] heroes = ["cm00", "kz00", "hm00", "an00"];
        Assert.That(heroes.Where(static hero => KyBattleFactory.IsEffectTemplateContains($"fx_{hero}_attack01")), Is.EqualTo(heroes[..2]));
    }

    [TestCase(0.1f, "leaps")]
    [TestCase(0.3f, "falls")]
    [TestCase(0.6f, "is dazed")]
    [TestCase(0.9f, "goes home")]
    public void The_synchronised_number_draws_the_straw(float number, string outcome)
    {
        Begin("an00", Card("straws"));
        Own.Cards.TakeLuck(number);
        KySkillParamGrowth.Parameter times = Own.BattlePlayer.GetSkillParamGrowth(0)!.EffectAt(0);
        var attack = new AttackParam();
        Own.SceneObject.AddComponent<KyBattleSkillRandomTactics>().Setup(Own, ref times, ref attack);
        Battle.Wait(times.param1 + times.param3 - 0.1f);
        Assert.That(Happened(), Is.Empty, "not before its time");
        Battle.Wait(1);
        Assert.That(Happened(), Is.EqualTo([outcome]));

        IEnumerable<string> Happened()
        {
            if (Own.Hero.Hp < 1) yield return "falls";
            else if (Vector3.Distance(Own.Transform.Position, Home) < 3) yield return "goes home";
            else if (Own.Transform.Position.Y > 1) yield return "leaps";
            if (Own.Hero.IsStanDebuff) yield return "is dazed";
        }
    }

    [Test]
    public void Who_falls_before_the_straw_counts_lies_where_he_fell()
    {
        const float home = 0.9f;
        Begin("an00", Card("straws"));
        Own.Cards.TakeLuck(home);
        KySkillParamGrowth.Parameter times = Own.BattlePlayer.GetSkillParamGrowth(0)!.EffectAt(0);
        var attack = new AttackParam();
        Own.SceneObject.AddComponent<KyBattleSkillRandomTactics>().Setup(Own, ref times, ref attack);
        Battle.Wait(times.param1);
        Battle.KnockOut(Own, Enemy);
        Vector3 place = Own.Transform.Position;
        Battle.Wait(times.param3 + 1);
        Assert.That(Own.BattlePlayer.m_battlePlayerScore.DeathCount, Is.EqualTo(1));
        Assert.That(Vector3.Distance(Own.Transform.Position, place), Is.LessThan(1));
    }

    [TestCase(1.0f, 1)]
    [TestCase(0.4f, -1)]
    public void The_stile_pushes_an_enemy_back_to_its_side_and_spares_friends(float ahead, int side)
    {
        Begin("an00", Card("stile"));
        Put(Enemy, 9);
        Play();
        Battle.Wait(0.5f);
        float wall = BattleStage.Find<KyBattleSkillMiniWallField>()!.Transform.Position.X;
        Put(Own, -9);
        Put(Friend, ahead);
        Battle.Wait(0.4f);
        Assert.That(Friend.Hero.IsStanDebuff, Is.False);
        Put(Friend, -11);
        Put(Enemy, ahead);
        Battle.Until(() => Enemy.Hero.IsStanDebuff, "the enemy is stunned", 1);
        Battle.Wait(0.5f);
        Assert.That((Enemy.Transform.Position.X - wall) * side, Is.GreaterThan(0.7f));
    }

    [Test]
    public void The_calf_muddies_the_nearest_free_land_and_then_another_where_the_mud_hurts_enemies()
    {
        Begin("an00", Card("calf"));
        Play();
        Vector3 start = BattleStage.Find<KyBattleFxRuvoruza>()!.Transform.Position;
        KyStageLand nearest = Battle.Lands.MinBy(land => Vector3.Distance(land.Transform.Position, start))!;
        Battle.Until(() => Battle.Lands.Exists(IsMuddy), "a land is muddy");
        Assert.That(Battle.Lands.Where(IsMuddy), Is.EqualTo([nearest]));
        Enemy.Warp(nearest.Transform.Position + new Vector3(4, 0, 0), Quaternion.Identity, true);
        Friend.Warp(nearest.Transform.Position - new Vector3(4, 0, 0), Quaternion.Identity, true);
        Battle.Until(() => Battle.Lands.Count(IsMuddy) == 2, "a second land is muddy");
        Assert.That((LossOf(Enemy) > 0, LossOf(Friend), nearest.GetLandBuffDebuffList().Count), Is.EqualTo((true, 0, 1)));
    }

    [Test]
    public void A_calf_whose_hero_changes_hands_goes_on_counting_its_steps()
    {
        Begin("an00", Card("calf"));
        Play();
        KyBattleFxRuvoruza calf = BattleStage.Find<KyBattleFxRuvoruza>()!;
        Own.BattlePlayer.m_userType = EUserType.Other;
        calf.ApplySync(new structure.SyncSkillObjInfo { ruvoruzaState = new() { stateCnt = 40 } });
        Own.BattlePlayer.m_userType = EUserType.Cpu;
        Battle.Wait(4);
        var told = new structure.SyncSkillObjInfo();
        calf.PrepareSync(told);
        Assert.That(told.ruvoruzaState!.stateCnt, Is.GreaterThan(40), "or the other clients take none of them");
    }

    [TestCase(false)]
    [TestCase(true, Description = "who stands in the way does not deflect it")]
    public void The_box_throws_its_owner_home_unhurt_and_it_is_solid_again_there(bool isCrowded)
    {
        Begin("an00", Card("jack"));
        Play();
        for (int frame = 0; isCrowded && frame < 8; frame++)
        {
            Enemy.Warp(Own.Transform.Position + new Vector3(0.3f, 0, -0.3f), Quaternion.Identity, true);
            Battle.Step();
        }
        Assert.That((Own.IsPenetrateWall, Strike(Enemy, Own)), Is.EqualTo((true, 0)));
        Battle.Until(() => !Own.IsPenetrateWall, "the flight is over");
        Battle.Until(() => Own.Hero.IsIdle(), "the hero stands again");
        Assert.That(Vector3.Distance(Own.Transform.Position, Home), Is.LessThan(10));
        Assert.That((Own.IsDead, Own.DisableColliderReason.IsEnable, Own.Hero.IsMutekiNotHide(false)), Is.EqualTo((false, true, false)));
    }

    [Test]
    public void A_guild_sign_lights_up_its_role_only_and_a_second_one_takes_its_place()
    {
        Begin("an00", Card("guild"));
        Play();
        Battle.Wait(0.5f);
        Vector3 sign = BattleStage.Find<KyBattleSkillRoleSymbolLoop>()!.Transform.Position;
        Assert.That(Shows("fx_skill_fesbase02_aura"), Is.False);
        Own.Warp(sign + Vector3.UnitX * 3, Quaternion.Identity, true);
        Battle.Until(() => Shows("fx_skill_fesbase02_aura"), "the attacker glows", 1);
        Put(Own, 0);
        Battle.Until(() => !Shows("fx_skill_fesbase02_aura"), "the glow has gone", 3);

        KyBattleSkillRoleSymbol.CreateSymbolEffect(Own, sign, (int)MASTER_HERO_ID.HERO_GUNNER, (int)MASTER_HERO_ID.HERO_ATTACKER);
        Assert.That((Count<KyBattleSkillRoleSymbol>(), Shows("fx_skill_fesbase02")), Is.EqualTo((1, false)), "no fading sign");
        Own.Warp(sign + Vector3.UnitX * 3, Quaternion.Identity, true);
        Battle.Wait(1.5f);
        Assert.That((Shows("fx_skill_fesbase01"), Shows("fx_skill_fesbase02_aura")), Is.EqualTo((true, false)), "another role's is plain");
        Battle.Until(() => Count<KyBattleSkillRoleSymbol>() == 0, "it has faded", 25);
        Assert.That(KyBattleFactory.Instance.roleSymbolFxManager.SymbolCount, Is.Zero);
    }

    [Test]
    public void The_story_goes_on_from_use_to_use_without_the_aside_of_its_own_teller()
    {
        Begin("an00", Card("story"));
        Play();
        Assert.That((IsSaid(TEXT_ID_BATTLE.TX_BATTLE_STORY_1), IsSaid(TEXT_ID_BATTLE.TX_BATTLE_STORY_2)), Is.EqualTo((true, false)));
        Battle.Until(() => IsSaid(TEXT_ID_BATTLE.TX_BATTLE_STORY_2), "its second line follows");
        Battle.Until(() => Count<KyBattleSkillStoryTeller>() == 0, "the book is shut");
        Play();
        Assert.That(IsSaid(TEXT_ID_BATTLE.TX_BATTLE_STORY_3));
        Battle.Until(() => Count<KyBattleSkillStoryTeller>() == 0, "the book is shut");
        Assert.That(IsSaid(TEXT_ID_BATTLE.TX_BATTLE_STORY_ASIDE), Is.False);
    }

    [Test]
    public void Three_washes_fly_at_most_and_Mossel_remarks_on_them_when_he_plants_his_post()
    {
        Begin("jt00", Card("washing"));
        for (int use = 0; use < 4; use++) Play();
        Assert.That(Count<KyBattleSkillStarstormChatData>(), Is.EqualTo(3));
        Assert.That(KyBattleController.GetRemarkChatMessageCount(), Is.Zero);
        Battle.Until(() => Own.Hero.IsIdle(), "the hero is free");
        Hold(0.5f);
        Release();
        Assert.That(KyBattleController.GetRemarkChatMessageCount(), Is.EqualTo(1));
    }

    [Test]
    public void Washing_flies_as_far_before_either_home()
    {
        Begin("an00", Card("washing"));
        Assert.That(DistanceBeforeHome(Own), Is.Positive.And.EqualTo(DistanceBeforeHome(Enemy)).Within(0.1f));

        static float DistanceBeforeHome(KyBattleHeroControl caster)
        {
            Transform home = KyBattleController.GetRespawnPoint(KyBattleUtility.GetGroupIdInverse(caster.Hero.GroupId), 1)!;
            Vector3 washing = KyBattleSkillStarstorm.CalculatePosition(caster, home, 3);
            return Vector3.Dot(washing - home.Position, home.Forward);
        }
    }

    [TestCase("board", "fx_skill_scanline2D_dokkiri01")]
    [TestCase("fireflies", "fx_skill_fm_01_cake")]
    public void Something_is_left_where_an_enemy_falls_while_the_show_lasts(string card, string left)
    {
        Begin("an00", Card(card));
        Play();
        Battle.KnockOut(Enemy, Own);
        Battle.Until(() => Shows(left), "it lies there", 2);
        Battle.Wait(12);
        Battle.KnockOut(FarEnemy, Own);
        Battle.Wait(0.3f);
        Assert.That(Shows(left), Is.False);
    }

    [Test]
    public void The_lullaby_tucks_its_loser_in_and_Vernis_sings_to_it()
    {
        Begin("hm00", Card("lullaby"));
        Enemy.Hero.SetHp(1);
        Play();
        Battle.Until(() => IsSaid(TEXT_ID_BATTLE.TX_BATTLE_LULLABY_1), "she sings", 3);
        Battle.Until(() => IsSaid(TEXT_ID_BATTLE.TX_BATTLE_LULLABY_2), "she goes on");
        Battle.Until(() => Count<KyBattleSkillRequiem>() == 0, "the cot has gone");
    }

    [Test]
    public void A_card_for_a_far_land_places_all_its_objects_there_and_none_of_their_looks_at_its_hero()
    {
        Begin("an00", Card("mole"));
        Battle.Capture(EGroupId.Red, Battle.Lands[3]);
        Play();
        Assert.That((Count<KyBattleSkillRange>(), Shows("fx_skill_mole_01")), Is.EqualTo((2, false)));
        Battle.Wait(2);
        FarEnemy.Warp(Battle.Lands[3].Transform.Position + Vector3.UnitX * 2, Quaternion.Identity, true);
        Battle.Until(() => FarEnemy.Hero.IsSilentDebuff, "who comes later is silenced", 3);
    }

    [TestCase(3, 3)]
    [TestCase(9, 0)]
    public void The_plum_bough_strikes_three_times_whom_its_first_gust_reaches(float distance, int blows)
    {
        Begin("an00", Card("plum"));
        Put(Enemy, distance);
        KyBattleController.SetVandrixTarget(Own, Enemy.Hero);
        Assert.That(Own.SkillAttack(0));
        HashSet<int> losses = [];
        for (int frame = 0; frame < 120; frame++, Battle.Step()) losses.Add(LossOf(Enemy));
        Assert.That(losses.Count - 1, Is.EqualTo(blows));
    }

    [Test]
    public void Who_runs_over_the_fallen_plum_petals_stirs_them_up()
    {
        Begin("an00", Card("plum"));
        Put(Enemy, 9);
        Play();
        Battle.Until(() => Own.Hero.IsIdle(), "the hero is free");
        Assert.That(Shows("Step"), Is.False, "nobody moves");
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.W));
        Battle.Until(() => Shows("Step"), "petals fly", 2);
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.W));
        Battle.Until(() => !Shows("Step"), "they have settled", 3);
    }

    [Test]
    public void A_loose_board_sings_under_whoever_steps_on_it()
    {
        Begin("an00", Card("boards"));
        Put(Enemy, 9);
        Play();
        Battle.Wait(2);
        KyBattleFxPianoKey[] boards = BattleStage.Find<KyBattleSkillPiano>()!.GetComponentsInChildren<KyBattleFxPianoKey>();
        Assert.That(boards.Where(static board => !board.m_particle!.IsStopped), Is.Empty);
        Enemy.Warp(boards[2].Transform.Position, Quaternion.Identity, true);
        Battle.Until(() => !boards[2].m_particle!.IsStopped, "it sings", 1);
        Assert.That(boards.Count(static board => !board.m_particle!.IsStopped), Is.EqualTo(1));
    }

    [Test]
    public void The_barrel_runs_the_way_that_its_rider_looks()
    {
        Begin("an00", Card("barrel"));
        Put(Enemy, -9);
        Play();
        Assert.That(Vector3.Dot((Own.Transform.Position - Origin).Normalized(), Ahead), Is.GreaterThan(0.95f));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void The_barrel_crashes_into_a_low_terrace_unless_stairs_lead_up(bool hasStairs)
    {
        const float Edge = 6, Top = 0.9f, Slope = 27;
        Begin("an00", Card("barrel"));
        Put(Enemy, -9);
        Build(Origin + Ahead * (Edge + 6), new Vector3(12, 2 * Top, 20), 0);
        if (hasStairs) Build(Origin + Ahead * (Edge - 1.78f) - Vector3.UnitY * 0.06f, new Vector3(4, 0.1f, 20), Slope);
        Play();
        Battle.Wait(0.4f);
        KyBattleObjectBuffDebuff? ride = Own.Hero.GetBuffDebuffList().Find(static entry => entry.Effect == SKILL_RUN_CHAIN_SAW);
        Assert.That(ride is { IsEnable: true }, Is.EqualTo(hasStairs), $"at {Own.Transform.Position}");

        static void Build(Vector3 place, Vector3 size, float slope)
        {
            var ground = new SceneObject("Ground") { Layer = LayerId.Default };
            ground.Transform.Position = place;
            ground.Transform.Rotation = Maths.Euler(0, 0, slope);
            ground.AddComponent<BoxCollider>().Size = size;
        }
    }

    [Test]
    public void A_heros_own_belt_carries_it_ahead_while_it_lasts()
    {
        Begin("an00");
        Put(Enemy, -9);
        var belt = new SceneObject("Belt");
        belt.Transform.SetParent(Own.Transform, keepWorldPlacement: false);
        belt.AddComponent<KyBattleSkillSelfBeltConveyor>().Setup(Own, Skill(Row(SKILL_HERO_FRONT_EXTEND_DAMAGE_AREA_CONSTANT_MOVE, p4: 4)));
        Battle.Wait(1);
        EngineObject.Destroy(belt);
        Battle.Wait(1);
        Assert.That(Vector3.Dot(Own.Transform.Position - Origin, Ahead), Is.EqualTo(4).Within(1));
    }
}
