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
            (action, false, Text(TX_BATTLE_UI_DEATH_HERO_ACTION_TEMPLATE, KyMasterDataText.GetText(TEXT_ID_CARD.TX_HERO_ACTION0002)),
                true),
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
}
