namespace Vandrix;

/// <summary>Hands an effect over to its hero's action.</summary>
public sealed class KyBattleFxHASpecificControl : Component
{
    public void Apply(List<KyHeroAction>? heroActions) => throw new NotSupportedException();
}
