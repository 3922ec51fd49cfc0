/*
 * Gathers the filled slots after the row's first into one list in Initialize, and on the skill
 * event the owner's client sends it to the hero itself.
 */
namespace Vandrix;

/// <summary>Gives the hero the effects of the row's second and third slot.</summary>
public class KyHeroActionEndBuffOnce(float chargeTime) : ChargedHeroAction(chargeTime)
{
    private readonly List<float> m_SkillParamBuffer = [];

    public override void Initialize()
    {
        base.Initialize();
        for (int index = 1; index < KyGameDefine.SKILL_TYPE_MAX; index++)
            if (Growth.GetSkillId(index) > 0) m_SkillParamBuffer.AddEffect(Growth.EffectAt(index));
        m_SkillParamBuffer.Add(Record.id);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        // The row's id is in the list in any case, so a count of 1 means that no slot was filled.
        if (heroControl.IsLocalPlayer && m_SkillParamBuffer.Count > 1) Send(Hero, NewAttack(ATK_ATTR.NONE, m_SkillParamBuffer));
    }
}
