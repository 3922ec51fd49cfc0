namespace Vandrix;

/// <summary>An online battle.</summary>
public sealed class KyBattleManager : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
