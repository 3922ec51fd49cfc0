using System.Collections;
using common;
using lobbybattle;

namespace Vandrix;

/// <summary>
/// Knows what lies about in the lounge. What there is, and where, is the word of the client that is the relay's host.
/// </summary>
public sealed class KyLobbyMovableObjectManager : Singleton<KyLobbyMovableObjectManager>
{
    /// <summary>More than this no lounge has: a host that tells of them is not believed.</summary>
    private const int MostObjects = 32;
    private const float FarthestPlace = 1000, HighestSpeed = 200;

    public MovableObjectLink[] m_templateLink = [];
    private readonly List<KyLobbyMovableObject> m_movableObjList = [];

    /// <summary>Where the stage has placed each thing, by its id: there it goes home, also when the host has it made anew.</summary>
    private readonly Dictionary<int, Vector3> m_homes = [];

    /// <summary>What a kind of thing is made from.</summary>
    [TemplateRecord]
    public sealed class MovableObjectLink
    {
        public ELobbyMovableObject type;
        public SceneObject? template;
    }

    /// <returns>false when it is known, or there is no manager</returns>
    public static bool AddObject(KyLobbyMovableObject obj)
    {
        if (!IsValid || Instance.m_movableObjList.Contains(obj)) return false;
        Instance.m_movableObjList.Add(obj);
        Instance.m_homes.TryAdd(obj.m_id, obj.m_defaultPos);
        return true;
    }

    public static KyLobbyMovableObject? CreateObject(int aType, Vector3 aPos) =>
        CreateObject(aType, aPos, GetMovableObjects().Select(static obj => obj.m_id).DefaultIfEmpty().Max() + 1);

    /// <returns>none when nothing of that kind can be made</returns>
    public static KyLobbyMovableObject? CreateObject(int aType, Vector3 aPos, int aId)
    {
        SceneObject? template = IsValid ? Array.Find(Instance.m_templateLink, link => (int)link.type == aType)?.template : null;
        if (template == null) return null;

        SceneObject made = Copy(template);
        made.Transform.Position = aPos;
        var obj = made.GetComponent<KyLobbyMovableObject>()!;
        obj.Kind = (ELobbyMovableObject)aType;
        obj.Init(aId);
        obj.m_defaultPos = Instance.m_homes.GetValueOrDefault(aId, aPos);
        AddObject(obj);
        return obj;
    }

    public static void ForgetObject(KyLobbyMovableObject obj)
    {
        if (IsValid) Instance.m_movableObjList.Remove(obj);
    }

    public static void RemoveObject(int aId)
    {
        for (int i = GetMovableObjects().Count - 1; i >= 0; i--)
        {
            KyLobbyMovableObject obj = GetMovableObjects()[i];
            if (obj.m_id != aId) continue;
            GetMovableObjects().RemoveAt(i);
            if (obj != null) Destroy(obj.SceneObject);
        }
    }

    public static void RePopObject(int aId)
    {
        KyLobbyMovableObject? obj = GetMovableObject(aId);
        if (obj != null) obj.RePop();
    }

    public static KyLobbyMovableObject? GetMovableObject(int aId) => GetMovableObjects().Find(obj => obj.m_id == aId);

    /// <summary>In the order in which they came.</summary>
    public static List<KyLobbyMovableObject> GetMovableObjects() => IsValid ? Instance.m_movableObjList : [];

    /// <summary>Adds what the host tells of each.</summary>
    public static void WriteObjects(List<MovableObjectInfo> records)
    {
        foreach (KyLobbyMovableObject obj in GetMovableObjects()) records.Add(obj.GetInfo());
    }

    /// <summary>The host's word decides what there is; anybody else may only tell how a thing moves.</summary>
    /// <param name="aSenderId">the user whose client has sent it</param>
    public static void SyncObj(UdpMltSyncMovableObject aData, int aSenderId)
    {
        if (!IsValid || aData.infoList.Count > MostObjects || !aData.infoList.TrueForAll(IsSound)) return;

        bool isFromHost = KyLobbyNetworkController.IsHostUser(aSenderId);
        if (isFromHost) Instance.RemoveOthers(aData.infoList);
        foreach (MovableObjectInfo info in aData.infoList)
        {
            KyLobbyMovableObject? obj = GetMovableObject(info.id);
            if (obj == null && isFromHost)
                obj = CreateObject(info.type, KyLobbyNetworkUtility.ConvertPositionToVector(info.position), info.id);
            if (obj == null) continue;
            if (!obj.SceneObject.ActiveSelf) obj.SceneObject.SetActive(true);
            if (isFromHost) obj.SetInfo(info);
            else obj.SetMotion(info);
        }
    }

    protected override IEnumerator? StartRoutineStep() => ShowWhenHost();

    /// <summary>
    /// On the other clients they show when the host tells of them, or when the host has gone and this one takes its place.
    /// </summary>
    private static IEnumerator ShowWhenHost()
    {
        while (!KyLobbyMain.IsValid || !KyLobbyMain.Instance.IsReadyLobbySystem || !KyLobbyNetworkController.IsHostUser())
            yield return null;
        foreach (KyLobbyMovableObject obj in GetMovableObjects()) obj.SceneObject.SetActive(true);
    }

    private void RemoveOthers(List<MovableObjectInfo> told)
    {
        for (int i = m_movableObjList.Count - 1; i >= 0; i--)
        {
            int id = m_movableObjList[i].m_id;
            if (!told.Exists(info => info.id == id)) RemoveObject(id);
        }
    }

    /// <summary>A ball that is nowhere, or faster than any blow, would be lost to all.</summary>
    private static bool IsSound(MovableObjectInfo info) => info is { position: not null, rotation: { } turn }
        && IsWithin(info.position, FarthestPlace) && IsWithin(info.velocity, HighestSpeed) && IsWithin(info.angularVelocity, HighestSpeed)
        && float.IsNormal(turn.x * turn.x + turn.y * turn.y + turn.z * turn.z + turn.w * turn.w);

    private static bool IsWithin(Position? value, float limit) =>
        KyLobbyNetworkUtility.ConvertPositionToVector(value).Length() <= limit;
}
