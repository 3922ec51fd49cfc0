namespace Vandrix;

/// <summary>Fills the player's gauge in the trial, wherever the hero stands.</summary>
public sealed class KyBattleHeroAutoChargeSkillGuage : Component
{
    /// <summary>Times the speed at which a land fills it.</summary>
    public float ChargeSpeedModifier = 1;

    private KyBattleHeroControl m_control = null!;

    protected override void CreationStep() => m_control = GetComponent<KyBattleHeroControl>()!;

    protected override void FrameStep()
    {
        if (m_control.BattlePlayer is { } player && player.CanAddSkillGauge())
            player.AddSkillGauge(ChargeSpeedModifier * Time.Delta, 1, false);
    }
}
