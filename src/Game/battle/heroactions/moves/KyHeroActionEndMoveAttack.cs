namespace Vandrix;

/// <summary>A slide that ends in a blow at all around, with the effect of the next slot.</summary>
public sealed class KyHeroActionEndMoveAttack(KySkillParamGrowth.Parameter actionParameter, KySkillParamGrowth.Parameter attackParameter)
    : KyHeroActionEndMove(actionParameter)
{
    /// <summary>The blow begins in the air when the ground is no farther below.</summary>
    private const float StrikingHeight = 2;

    private readonly List<float> m_AttackParameter = [];
    private bool isAttacked;

    public override void Initialize()
    {
        base.Initialize();
        m_AttackParameter.AddEffect(attackParameter);
        m_AttackParameter.Add(Record.id);
    }

    protected override void ExecuteHeroAction(Vector3 from, Vector3 to)
    {
        isAttacked = false;
        Hero.Resettrg_hero_action_after_end();
        base.ExecuteHeroAction(from, to);
    }

    protected override bool UpdateLanding()
    {
        if (!HasArrived) return false;
        if (!isAttacked && (Hero.IsGround() || IsGroundNear()))
        {
            Hero.trg_hero_action_after_end();
            isAttacked = true;
        }
        return Hero.IsGround();
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects()) Strike(target, m_AttackParameter, attackRate, attribute);
    }

    private bool IsGroundNear()
    {
        float lift = Hero.Height / 2;
        return Physics.RayCast(Position + Vector3.UnitY * lift, -Vector3.UnitY, out _, lift + StrikingHeight, Hero.LAYER_MASK_BG);
    }
}
