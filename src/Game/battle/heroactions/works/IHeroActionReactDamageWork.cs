namespace Vandrix;

/// <summary>A work whose holder may answer an attack.</summary>
public interface IHeroActionReactDamageWork
{
    /// <summary>Seconds for which the holder cannot be hurt after its answer.</summary>
    float InvincibleTime { get; }

    /// <summary>The answer needs an attacker to go for.</summary>
    bool RequiresTarget { get; }

    bool CanReact(KyBattleObject damager, AttackParam attackParam, bool weak, bool invincible);
    bool IsInvincible(KyBattleObject damager, AttackParam attackParam);
    void ExecDamageReaction(KyBattleHeroControl target);
    void FinishReact();
}
