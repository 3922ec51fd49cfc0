using battle;
using static Vandrix.TEXT_ID_BATTLE;

namespace Game.Tests;

/// <summary>The widgets that tell what happens in a battle, in the real scene.</summary>
public sealed class BattleNewsTests
{
    private BattleStage _battle = null!;

    [SetUp]
    public void Begin()
    {
        _battle = SingleMatchTests.Quiet(seconds: 120);
        _battle.Wait(1);
    }

    [TearDown]
    public void End() => _battle.Dispose();

    private static string Text(TEXT_ID_BATTLE id, string name = "") => string.Format(KyMasterDataText.GetText(id), name);

    private static List<string> Numbers() =>
        BattleStage.Texts(KyBattleGuiPlayerDamageManager.Instance).FindAll(static text => text.Length > 0);

    [Test]
    public void The_kill_feed_names_the_cause_keeps_the_first_death_and_closes_by_itself()
    {
        KyBattleHero killer = _battle.Enemies[0].Hero;
        var action = new AttackParam { owner = killer, attr = ATK_ATTR.HERO_ACTION };
        action.SetSkillRecordId(7010);
        (AttackParam Attack, bool IsWeak, string Line, bool NamesKiller)[] deaths =
        [
            (new() { owner = killer }, true, Text(TX_BATTLE_UI_DEATH_WEAK_ATTACK), true),
            (new() { owner = killer, attr = ATK_ATTR.FALL }, false, Text(TX_BATTLE_UI_DEATH_FALL_HELL), false),
            (new() { owner = killer, attr = ATK_ATTR.SKILL, card_id = 100001 }, false,
                Text(TX_BATTLE_UI_DEATH_CARD_SKILL, KyMasterDataCard.Instance.GetRecordById(100001)!.Name()), true),
            (new() { owner = killer, attr = ATK_ATTR.SKILL, card_id = 5 }, false, Text(TX_BATTLE_UI_DEATH_UNKNOWN), true),
            (action, false, Text(TX_BATTLE_UI_DEATH_HERO_ACTION_TEMPLATE, KyMasterDataText.GetText(TEXT_ID_CARD.TX_HERO_ACTION0002)), true),
        ];
        KyBattleGuiKillPlayerInfoManager feed = KyBattleGuiKillPlayerInfoManager.Instance;
        foreach ((AttackParam attack, bool isWeak, string line, bool namesKiller) in deaths)
        {
            KyBattleGuiKillPlayerInfoManager.Open(attack, isWeak);
            KyBattleGuiKillPlayerInfoManager.Open(new AttackParam(), false);
            Assert.That(BattleStage.Texts(feed), Does.Contain(line));
            Assert.That(BattleStage.Texts(feed).Contains(_battle.Enemies[0].BattlePlayer.GetName()), Is.EqualTo(namesKiller), line);
            _battle.Until(() => BattleStage.Texts(feed).Count == 0, "the window has closed");
        }
    }

    [Test]
    public void Numbers_are_capped_grow_with_the_weight_of_the_hit_and_are_used_again()
    {
        KyMasterDataAllRecord sizes = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_HITUI_SCALE);
        Transform own = _battle.Own.Transform;
        int pool = KyBattleGuiPlayerDamageManager.Instance.Transform.ChildCount;
        KyBattleGuiPlayerDamageManager.EmitDamage(own, 123456, 1000, 1, false, true, true, false);
        KyBattleGuiPlayerDamageManager.EmitDamage(own, 7, 1, 1000, false, true, true, aIsHeal: true);
        KyBattleGuiPlayerDamageManager.EmitDamage(own, 5, 1, 1, false, true, true, false, isOverrideOffset: true, own.Forward * -100);
        _battle.Wait(0.4f);

        Assert.That(Numbers(), Is.EqualTo(new[] { "99999", "7", Text(TX_BATTLE_MARK_HEAL) }), "the third is behind the camera");
        Assert.That(KyBattleGuiPlayerDamageManager.Instance.GetComponentsInChildren<KyBattleGuiPlayerDamage>()
            .Select(static number => number.m_twScale.Value.X),
            Is.EqualTo(new[] { sizes.param6, sizes.param1 }).Within(0.01));
        _battle.Wait(1);
        Assert.That((Numbers().Count, KyBattleGuiPlayerDamageManager.Instance.Transform.ChildCount), Is.EqualTo((0, pool)));
    }

    [Test]
    public void Numbers_and_words_that_are_shown_at_the_same_time_keep_apart()
    {
        KyBattleHeroControl[] heroes = [_battle.Own, _battle.Friends[0], _battle.Enemies[0]];
        foreach ((int i, KyBattleHeroControl hero) in heroes.Index())
            hero.Warp(_battle.Own.Transform.Position + Vector3.UnitX * (i * 0.4f), Quaternion.Identity, true);
        int most = 0;
        for (int frame = 0; frame < 40; frame++)
        {
            if (frame % 4 == 0) KyBattleGuiPlayerDamageManager.EmitDamage(heroes[frame / 4 % 3].Transform, 2075, 9, 1, frame % 8 == 0, true, true, false);
            if (frame == 10) KyBattleGuiBuffDebuffPopupManager.Emit(1, _battle.Own.Transform, (int)MASTER_CARD_ID.SKILL_UP_ATTACK);
            _battle.Step();
            Rect[] shown = [.. FloatingTextSpacer.Instance.GetComponentsInChildren<FloatingText>().Select(static text => AreaOf(text.m_txtDamage))];
            most = Math.Max(most, shown.Length);
            for (int one = 0; one < shown.Length; one++)
                for (int other = 0; other < one; other++) Assert.That(shown[one].Overlaps(shown[other]), Is.False, $"frame {frame}: {shown[one]}, {shown[other]}");
        }
        Assert.That(most, Is.GreaterThan(3));
    }

    [Test]
    public void A_number_covers_neither_the_head_of_whom_it_is_about_nor_any_plate()
    {
        KyBattleHeroControl own = _battle.Own, target = _battle.Enemies[0], friend = _battle.Friends[0];
        foreach ((KyBattleHeroControl hero, Vector3 place) in new[] { (own, Vector3.Zero), (target, new(0, 0, 2.5f)), (friend, new(0.7f, 0, 3)) })
            hero.Warp(new Vector3(0, 0, -26) + place, Quaternion.Identity, true);
        _battle.Until(() => own.TargetObj == target.Hero, "it has turned to the enemy");
        own.Attacks.Allow(false);
        _battle.Wait(1.5f);
        foreach (KyBattleHeroControl hero in new[] { own, target, friend })
        {
            KyBattleGuiPlayerDamageManager.EmitDamage(hero.Transform, 2075, 9, 1, aIsWeak: true, hero == own, true, false);
            _battle.Step();
            KyBattleGuiPlayerDamage number = KyBattleGuiPlayerDamageManager.Instance.GetComponentsInChildren<KyBattleGuiPlayerDamage>().Single();
            for (; number.IsActive; _battle.Step())
            {
                Vector3 head = App.MainCamera!.WorldToScreenPoint(hero.Hero.m_heroAnim.FindTransform("Character1_Head")!.Position);
                foreach (Rect line in new[] { AreaOf(number.m_txtDamage), AreaOf(number.m_txtWeak) })
                {
                    Assert.That(line.Contains(new Vector2(head.X, head.Y)), Is.False, $"{hero.Name}: {line}, {head}");
                }
                foreach (KyBattleGuiPlayerName plate in KyBattleGuiPlayerNameManager.Plates.Where(static plate => plate.IsSeenInBattle))
                    Assert.That(number.Area.Overlaps(plate.Area), Is.False, $"{hero.Name}: {number.Area}, {plate.m_txtName.Text} {plate.Area}");
            }
        }
    }

    [Test]
    public void The_own_plate_and_the_targets_are_whole_in_a_crowd()
    {
        KyBattleHeroControl own = _battle.Own, target = _battle.Enemies[0], friend = _battle.Friends[0];
        foreach ((KyBattleHeroControl hero, float ahead) in new[] { (own, 0f), (target, 0.5f), (friend, -1f) })
            hero.Warp(new Vector3(0.2f * ahead, 0, -24 + ahead), Quaternion.Identity, true);
        _battle.Until(() => own.TargetObj == target.Hero, "it has turned to the enemy");
        _battle.Wait(1);
        KyBattleGuiPlayerName[] plates = [.. KyBattleGuiPlayerNameManager.Instance.GetComponentsInChildren<KyBattleGuiPlayerName>()
            .OrderBy(static plate => plate.Transform.SiblingIndex)];
        Assert.That(plates.Select(static plate => plate.BattlePlayerLink), Is.EqualTo(new[] { friend.BattlePlayer, target.BattlePlayer, own.BattlePlayer }));
        Rect[] areas = [.. plates.Select(static plate => Rect.Intersect(ScreenPoint.AreaOf(plate.m_txtName.RectTransform), new Rect(0, 0, 9999, 9999)))];
        Assert.That(areas[1].Overlaps(areas[2]), Is.False, $"{areas[1]}, {areas[2]}");
    }

    [Test]
    public void A_level_is_announced_to_who_plays_the_hero_and_not_to_who_watches([Values] bool isWatched)
    {
        if (isWatched) KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Replay;
        KyBattlePlayerManager.AddTeamLevel(_battle.Own.BattlePlayer.m_groupId);
        Assert.That(_battle.Own.BattlePlayer.GetHeroLevel(), Is.EqualTo(2));
        Assert.That(KyBattleGuiLevelUpManager.Instance.m_goAwakeStarRoot.ActiveSelf, Is.EqualTo(!isWatched));
    }

    [Test]
    public void Nobody_loses_points_by_coming_back_to_a_battle()
    {
        KyBattlePlayerScore own = _battle.Own.BattlePlayer.m_battlePlayerScore;
        own.AddCaptureCount(1);
        int points = own.BattleScore();
        own.CatchUp(new common.BattleScore { battleScore = points - 5, deathCount = 2 });
        Assert.That((own.BattleScore(), own.DeathCount), Is.EqualTo((points, 2)));
        own.CatchUp(new common.BattleScore { battleScore = points + 5, deathCount = 3, captureCount = 1 });
        Assert.That((own.BattleScore(), own.DeathCount), Is.EqualTo((points + 5, 3)));
    }

    [Test]
    public void A_watcher_sees_the_plate_of_whom_he_follows_above_all_others()
    {
        KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Replay;
        foreach (KyBattleHeroControl watched in new[] { _battle.Enemies[0], _battle.Friends[0] })
        {
            KyBattleController.SetPlayerCamera(watched);
            _battle.Wait(0.2f);
            KyBattleGuiPlayerName top = KyBattleGuiPlayerNameManager.Instance.GetComponentsInChildren<KyBattleGuiPlayerName>()
                .MaxBy(static plate => plate.Transform.SiblingIndex)!;
            Assert.That(top.BattlePlayerLink, Is.SameAs(watched.BattlePlayer));
        }
    }

    [TestCase(KyGameStatus.EBattleMode.Single, TX_BATTLE_UI_GROUP_RED, true)]
    [TestCase(KyGameStatus.EBattleMode.Replay, TX_BATTLE_UI_TEAM_RED, false)]
    public void A_player_is_greeted_with_his_side_and_a_watcher_with_the_team_that_he_follows(
        KyGameStatus.EBattleMode mode, TEXT_ID_BATTLE greeting, bool isToldTheRule)
    {
        KyGameStatus.Instance.battleMode = mode;
        SceneObject call = EngineObject.Copy(Resources.Load<SceneObject>("ui/battle/calls/GroupRed")!, KyBattleGuiController.Instance.m_tfAnnounceGroupRoot);
        _battle.Step();
        KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Single;
        string[] told = isToldTheRule ? [Text(greeting), KyBattleController.RuleText!] : [Text(greeting)];
        Assert.That(BattleStage.Texts(call.Transform), Is.EqualTo(told));
    }

    [Test]
    public void A_match_that_ends_by_all_lands_is_over_at_once_and_names_the_last_of_them()
    {
        _battle.Capture(EGroupId.Blue, _battle.Lands.Take(4));
        _battle.Wait(8);
        _battle.Capture(EGroupId.Blue, _battle.Lands[4]);
        string call = Text(TX_BATTLE_UI_CALL_FINISH);
        _battle.Until(() => BattleStage.Texts().Contains(call), "the end is called", seconds: 1);
        var banner = (KyBattleGuiCutInStageLandCapture)KyBattleGuiCutInManagerStageLandCapture.Instance.m_cutinList[0];
        int seen = 0;
        _battle.Until(() =>
        {
            if (banner.m_goRoot.ActiveInHierarchy && banner.m_txtStageLandName.Text.EndsWith("[E]", StringComparison.Ordinal)) seen++;
            return !BattleStage.Texts().Contains(call);
        }, "the call has gone", seconds: 5);
        Assert.That(seen, Is.GreaterThan(30));
    }

    [Test]
    public void The_words_of_one_heros_buffs_come_one_after_the_other()
    {
        _battle.Wait(2);
        foreach (MASTER_CARD_ID effect in new[] { MASTER_CARD_ID.SKILL_UP_ATTACK, MASTER_CARD_ID.SKILL_DASH_JUMP,
            MASTER_CARD_ID.SKILL_STAN })
            KyBattleGuiBuffDebuffPopupManager.Emit(_battle.Own.UserId, _battle.Own.Transform, (int)effect);
        _battle.Step(3);
        Assert.That(BattleStage.Texts(KyBattleGuiBuffDebuffPopupManager.Instance),
            Is.EqualTo(new[] { Text(TX_BATTLE_UI_PLAYER_BUFF_ATTACK) }));
        _battle.Step(7);
        Assert.That(BattleStage.Texts(KyBattleGuiBuffDebuffPopupManager.Instance),
            Is.EquivalentTo(new[] { Text(TX_BATTLE_UI_PLAYER_BUFF_ATTACK), Text(TX_BATTLE_UI_PLAYER_DEBUFF_STAN) }));
    }

    [Test]
    public void The_list_has_the_team_mates_alone_and_shows_one_as_out_until_the_return()
    {
        KyBattleGuiAllyHeroHp entry = KyBattleGuiAllyHeroManager.Instance.GetComponentsInChildren<KyBattleGuiAllyHeroHp>().Single();
        Assert.That(entry.BattlePlayerLink, Is.SameAs(_battle.Friends[0].BattlePlayer));
        _battle.KnockOut(_battle.Friends[0], by: _battle.Enemies[0]);
        Assert.That((entry.m_goDeadIcon.ActiveSelf, entry.m_imgGauge.FillAmount), Is.EqualTo((true, 0f)));
        _battle.Until(() => !entry.m_goDeadIcon.ActiveSelf, "the team-mate is back", seconds: 20);
        Assert.That(entry.m_imgGauge.FillAmount, Is.EqualTo(1));
    }

    [Test]
    public void The_score_counts_up_to_each_gain_and_keeps_six_digits()
    {
        foreach ((int points, string shown) in new[] { (450, "000450"), (1234567, "234567") })
        {
            _battle.Own.BattlePlayer.m_battlePlayerScore.CopyFromBattleScoreStructure(new common.BattleScore { battleScore = points });
            _battle.Until(() => KyBattleGuiHeroScore.Instance.m_txtScore.Text == shown, $"the score is {shown}", seconds: 2);
        }
    }

    [Test]
    public void A_side_flashes_while_it_lacks_only_one_land()
    {
        SceneObject warning = KyBattleGuiBaseDestruction.Instance.m_twtgtBlue.m_goTarget!;
        _battle.Capture(EGroupId.Blue, _battle.Lands.Take(4));
        _battle.Until(() => warning.ActiveSelf, "blue flashes");
        _battle.Step(3);
        Assert.That(KyBattleGuiBaseDestruction.Instance.m_imgScoreBlueList[0].Sprite!.Name, Does.EndWith("04"));
        _battle.Capture(EGroupId.Red, _battle.Lands[1]);
        _battle.Until(() => !warning.ActiveSelf, "the flashing ends");
    }

    private static Rect AreaOf(TextLabel line)
    {
        Vector3 scale = line.Transform.WorldScale, middle = line.Transform.Position;
        (float width, float height) = (line.PreferredWidth * scale.X, line.FontSize * scale.Y);
        return new Rect(middle.X - width / 2, middle.Y - height / 2, width, height);
    }
}
