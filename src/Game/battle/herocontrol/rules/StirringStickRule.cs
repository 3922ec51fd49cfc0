namespace Vandrix;

/// <summary>Between two throws the hero holds its weapon, and not the stick.</summary>
public sealed class StirringStickRule : HeroRule
{
    private bool m_ar00ForceHADisable;

    /// <summary>Who was stopped in the middle of a throw does not go on with it.</summary>
    public override bool RefusesAction => m_ar00ForceHADisable;

    public override void UpdateAction()
    {
        bool isStopped = Hero.IsFreezeDebuff(false) || KyBattleTimeScaleManager.IsFreezeTime();
        m_ar00ForceHADisable = isStopped || (m_ar00ForceHADisable && Hero.IsHeroAction());
    }

    public override void EndFrame()
    {
        if (!Hero.IsIdle()) return;
        Hero.HeroAnimation.SetBoneScale("Stirringstick1", Vector3.Zero);
        Hero.HeroAnimation.SetBoneScale("weapon1", Vector3.One);
    }
}
