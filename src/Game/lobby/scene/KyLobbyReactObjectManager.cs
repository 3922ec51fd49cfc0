namespace Vandrix;

/// <summary>The things in the lobby that heroes can push about.</summary>
public sealed class KyLobbyReactObjectManager : Singleton<KyLobbyReactObjectManager>
{
    public List<KyBattleObject> m_objectList => throw new NotSupportedException();

    public static KyBattleObject? GetObject(int aId) => throw new NotSupportedException();
}
