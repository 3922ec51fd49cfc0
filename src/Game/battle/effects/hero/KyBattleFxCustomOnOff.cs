namespace Vandrix;

/// <summary>Switches parts of an effect by the state of its owner.</summary>
public sealed class KyBattleFxCustomOnOff : Component
{
    public enum PlayMode { HeroEffect }
    public enum ConditionType { None, EagleCoopAttack, EagleCoopSpecialSkill, RevengeCounterAttack, VarudiruDashStart }
    public PlayMode m_PlayMode;
    [NotInTemplate] public Condition[] m_Conditions = [];
    public KyBattleObject? Owner { get; set; }
    public KyBattleObject? Target { get; set; }
    public void Play() => throw new NotSupportedException();

    /// <summary>What switches a part.</summary>
    public sealed class Condition
    {
        public ConditionType type;
    }
}
