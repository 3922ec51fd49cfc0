namespace Vandrix;

/// <summary>The stage maker, whose hero moves as it does in a battle.</summary>
public sealed class KyBattleManagerStageMaker : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
