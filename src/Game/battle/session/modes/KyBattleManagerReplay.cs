namespace Vandrix;

/// <summary>A battle that is watched: recorded, or while it runs.</summary>
public class KyBattleManagerReplay : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
