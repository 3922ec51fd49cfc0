using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

public sealed class BuffRuleTests
{
    [Test]
    public void Of_one_category_the_strongest_buff_and_the_strongest_debuff_count_and_all_others_multiply()
    {
        List<KyBattleObjectBuffDebuff> entries =
        [
            Entry(SKILL_UP_ATTACK, 2, category: 1), Entry(SKILL_UP_ATTACK, 3, category: 1),
            Entry(SKILL_DOWN_ATTACK, 0.5f, category: 1), Entry(SKILL_DOWN_ATTACK, 0.9f, category: 1),
            Entry(SKILL_UP_ATTACK, 5), Entry(SKILL_UP_ATTACK, 7), Entry(SKILL_UP_DEFENCE, 11, category: 1), Entry(SKILL_UP_ATTACK, 13),
        ];
        entries[^1].IsEnable = false;
        Assert.That(KyBattleUtility.CalcBuffDebuffParam(10, entries, EBuffDebuffPotencyType.Attack), Is.EqualTo(10 * 3 * 0.5 * 5 * 7));
        Assert.That(KyBattleUtility.CalcBuffDebuffParam(10, entries, EBuffDebuffPotencyType.Defence), Is.EqualTo(110));
    }

    [TestCase(EAttributeType.Water, false, 1)]
    [TestCase(EAttributeType.Fire, false, 2)]
    [TestCase(EAttributeType.Water, true, 3)]
    [TestCase(EAttributeType.Fire, true, 6)]
    public void A_buff_for_an_element_or_for_cards_holds_only_for_such_attacks(EAttributeType element, bool isCard, float factor)
    {
        List<KyBattleObjectBuffDebuff> entries = [Entry(SKILL_ATTRIBUTE_UP_ATTACK, 2), Entry(SKILL_CARD_UP_ATTACK, 3)];
        entries[0].SkillParam.param3 = (int)EAttributeType.Fire;
        ATK_ATTR attr = KyBattleUtility.ElementOf(element) | (isCard ? ATK_ATTR.SKILL : ATK_ATTR.NORMAL);
        Assert.That(KyBattleUtility.CalcBuffDebuffParam(1, entries, EBuffDebuffPotencyType.AnyAttack, attr), Is.EqualTo(factor));
    }

    [Test]
    public void A_listener_may_change_the_list_and_broken_entries_are_not_announced_as_ended()
    {
        using var stage = new Stage();
        var body = new SceneObject("Body").AddComponent<KyBattleObject>();
        List<MASTER_CARD_ID> ended = [];
        body.onBuffDebuffRemovedSubject.Subscribe(entry =>
        {
            ended.Add(entry.Effect);
            if (entry.Effect == SKILL_GUARD) body.AddBuffDebuff(Entry(SKILL_STAN, 0));
        });
        body.AddBuffDebuff(Entry(SKILL_GUARD, 0.5f));
        body.AddBuffDebuff(Entry(SKILL_SILENT, 0));
        Assert.That((body.IsGuardBuff, body.IsSkillDisabledDebuff), Is.EqualTo((true, true)));

        body.ClearBuffDebuff();
        Assert.That(body.BuffDebuffFlag, Is.EqualTo(EBuffDebuffFlag.STUN));
        Assert.That(body.DestroyBuffDebuff(static _ => true), Is.True);
        Assert.That(ended, Is.EqualTo(new[] { SKILL_GUARD, SKILL_SILENT }));
        Assert.That(body.BuffDebuffFlag, Is.EqualTo(EBuffDebuffFlag.NONE));
    }

    private static KyBattleObjectBuffDebuff Entry(MASTER_CARD_ID effect, float value, int category = 0) =>
        new() { SkillParam = new() { skillType = (int)effect, param2 = value }, param = value, Category = category };
}
