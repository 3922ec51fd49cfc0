namespace Vandrix;

/// <summary>A recorded battle on a surface that the camera sees.</summary>
public sealed class KyBattleManagerARReplay : KyBattleManagerReplay
{
    protected override void _onStart() => throw new NotSupportedException();
}
