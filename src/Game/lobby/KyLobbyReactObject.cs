namespace Vandrix;

/// <summary>Something in the lobby that heroes can knock about.</summary>
public sealed class KyLobbyReactObject : KyBattleObject
{
    public bool IsGround => throw new NotSupportedException();
}
