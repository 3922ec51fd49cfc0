using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

public sealed class AttackParamTests
{
    [Test]
    public void The_row_id_stays_last_while_effects_come_and_go()
    {
        var attack = new AttackParam();
        attack.AddParam(SKILL_DAMAGE, 1, 2, 3, 4);
        attack.SetSkillRecordId(77);
        attack.AddParam(SKILL_STAN, 5, 6, 7, 8);
        Assert.That((attack.GetParamNum(), attack.GetParam4(1), attack.GetParam1(2), attack.GetSkillRecordId()),
            Is.EqualTo((2, 8f, 0f, 77)));

        AttackParam shallow = attack;
        attack.RemoveEffects(static effect => effect == SKILL_DAMAGE);
        Assert.That(attack.param, Is.EqualTo(new float[] { (int)SKILL_STAN, 5, 6, 7, 8, 77 }));
        Assert.That(shallow.ContainEffectId(SKILL_DAMAGE), Is.True);
    }

    [Test]
    public void Two_targets_of_one_attack_share_no_list()
    {
        using var stage = new Stage();
        var attack = new AttackParam();
        attack.AddParam(SKILL_DAMAGE, 1);
        KyBattleObject[] targets = [new SceneObject("One").AddComponent<KyBattleObject>(),
            new SceneObject("Two").AddComponent<KyBattleObject>()];
        foreach (KyBattleObject target in targets)
        {
            target.EnableDamageList();
            target.SendAttack(ref attack);
        }
        targets[0].m_receiveAttackList![0].param![1] = 9;
        Assert.That(targets[1].m_receiveAttackList![0].GetParam1(0), Is.EqualTo(1));
    }

    [TestCase(float.NaN, 0, 1)]
    [TestCase(0.9f, 0, 1)]
    [TestCase(12.9f, 12, 12)]
    [TestCase(float.PositiveInfinity, int.MaxValue, int.MaxValue)]
    [TestCase(-1e20f, int.MinValue, 1)]
    public void A_power_never_wraps_around(float value, int cut, int clamped)
    {
        (AttackParam one, AttackParam other) = (new AttackParam(), new AttackParam());
        one.SetAndFixOverflowPower(value);
        other.SetAndClampPower(value);
        Assert.That((one.power, other.power), Is.EqualTo((cut, clamped)));
    }
}
