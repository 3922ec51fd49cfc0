namespace Vandrix;

/// <summary>A trunk that fights beside its hero.</summary>
public sealed class KyHeroActionTrunk : Component
{
    public int Index => throw new NotSupportedException();
}
