/*
 * Holds the list that react objects join on waking and leave on destruction; without a valid
 * instance, joining does nothing and lookups give null or an empty list.
 */
namespace Vandrix;

/// <summary>Knows the things in the lounge that answer attacks.</summary>
public sealed class KyLobbyReactObjectManager : Singleton<KyLobbyReactObjectManager>
{
    public readonly List<KyBattleObject> m_objectList = [];

    public static void AddObject(KyLobbyReactObject obj)
    {
        if (IsValid) Instance.m_objectList.Add(obj);
    }

    public static void RemoveObject(KyLobbyReactObject obj)
    {
        if (IsValid) Instance.m_objectList.Remove(obj);
    }

    public static KyBattleObject? GetObject(int aId) => IsValid ? Instance.m_objectList.Find(obj => obj.m_Id == aId) : null;
    /// <summary>
    /// Hands out the live list, which changes as objects come and go.
    /// </summary>
    public static List<KyBattleObject> GetObjects() => IsValid ? Instance.m_objectList : [];
}
