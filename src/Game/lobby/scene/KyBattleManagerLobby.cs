namespace Vandrix;

/// <summary>The lobby, whose heroes move as they do in a battle.</summary>
public sealed class KyBattleManagerLobby : KyBattleManagerBase
{
    protected override void _onStart() => throw new NotSupportedException();
}
