namespace Vandrix;

/// <summary>Hands an effect that a clip has just made over to its hero's action, which fits it to what is going on.</summary>
public sealed class KyBattleFxHASpecificControl : Component
{
    /// <summary>The code of the action that it serves; 0 for none.</summary>
    public int heroActionSkillId;

    public void Apply(IReadOnlyList<KyHeroAction>? heroActions)
    {
        if (heroActions is null) return;
        foreach (KyHeroAction action in heroActions)
            if (action is IEffectAdjustingAction taker && (int)taker.ActionCode == heroActionSkillId) taker.AdjustEffect(SceneObject);
    }
}
