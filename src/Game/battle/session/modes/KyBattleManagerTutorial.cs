namespace Vandrix;

/// <summary>A battle that the tutorial leads.</summary>
public sealed class KyBattleManagerTutorial : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
