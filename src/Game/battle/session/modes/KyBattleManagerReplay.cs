namespace Vandrix;

/// <summary>A battle that is watched: recorded, or while it runs.</summary>
public partial class KyBattleManagerReplay : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
