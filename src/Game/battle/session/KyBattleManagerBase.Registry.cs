/*
 * Holds the heroes and skill ranges of the battle and finds them by id, transform or group. The
 * list of all heroes is the one that lookups walk; the others and the thinking computer players
 * are kept in further lists beside it, so adding or removing a hero has to touch each list it
 * belongs to. Kills are stored as user ids and turned into a hero when asked for. GetTargetObject
 * leads from the type and id of a target to a hero's body or to an object held by the stage or
 * lobby, and gives null for what it can't place.
 */
using battle;

namespace Vandrix;

/// <summary>Who and what takes part.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// In the order in which the heroes were filed, which on loading is not the order of their
    /// player indexes.
    /// </summary>
    protected readonly List<KyBattleHeroControl> m_allPlayerList = [];

    /// <summary>All but the local player.</summary>
    protected readonly List<KyBattleHeroControl> m_listOtherPlayer = [];

    /// <summary>The computer players that think on this client.</summary>
    protected readonly List<KyBattleHeroControl> m_cpuPlayers = [];
    /// <summary>
    /// Null until TakeOwnHero has run, so code that may run during loading has to check it.
    /// </summary>
    protected KyBattleHeroControl? m_player;
    protected common.LobbyPlayer? m_myLobbyPlayer;

    /// <summary>By the user id of a killed player, that of the killer.</summary>
    protected readonly Dictionary<int, int> m_lastKillPlayer = [];
    protected readonly List<KyBattleSkillRange> m_listSkillRangeObject = [];

    /// <summary>
    /// Callers see later changes. Adding or removing a hero while someone walks the list with
    /// foreach makes that loop throw.
    /// </summary>
    public List<KyBattleHeroControl> AllPlayerList => m_allPlayerList;

    /// <summary>The manager's own list, not a copy.</summary>
    public List<KyBattleHeroControl> GetAllPlayer() => m_allPlayerList;

    public KyBattleHeroControl? GetPlayerHero(int aUserId)
    {
        foreach (KyBattleHeroControl hero in m_allPlayerList)
            if (hero.UserId == aUserId) return hero;
        return null;
    }

    public KyBattleHeroControl? GetPlayerHero(Transform? aTransform)
    {
        // Compares with the root of the hero: the transform of one of its child parts finds
        // nothing.
        foreach (KyBattleHeroControl hero in m_allPlayerList)
            if (hero.Transform == aTransform) return hero;
        return null;
    }

    /// <summary>
    /// A new list on each call, empty when the group has nobody, so the caller may change it
    /// freely.
    /// </summary>
    public List<KyBattleHeroControl> GetPlayersByGroupId(int aGroupId) => m_allPlayerList.FindAll(hero => GroupOf(hero) == aGroupId);

    /// <summary>
    /// A later kill replaces the earlier one: killed by 7 and then by 9, the player has 9 here.
    /// </summary>
    public void SetLastKillPlayer(int aKilledUserId, int aKillerUserId) => m_lastKillPlayer[aKilledUserId] = aKillerUserId;

    /// <summary>
    /// Null has two meanings: no kill was recorded, or the killer has left the list since.
    /// </summary>
    public KyBattleObject? GetLastKillPlayer(int aUserId) => m_lastKillPlayer.TryGetValue(aUserId, out int killer) ? BodyOf(killer) : null;

    /// <returns>false: it was there already</returns>
    public virtual bool AddSkillRangeObject(KyBattleSkillRange aObj)
    {
        // Compares the objects, not their ids. Should two ranges share an id, both are kept and
        // GetSkillRangeObject finds the one added first.
        if (m_listSkillRangeObject.Contains(aObj)) return false;
        m_listSkillRangeObject.Add(aObj);
        return true;
    }

    public bool RemoveSkillRangeObject(KyBattleSkillRange aObj) => m_listSkillRangeObject.Remove(aObj);

    public bool RemoveSkillRangeObject(int aObjectId)
    {
        // Removes at most one range, the first with that id, and gives false when there is none.
        KyBattleSkillRange? found = GetSkillRangeObject(aObjectId);
        return found != null && RemoveSkillRangeObject(found);
    }

    public KyBattleSkillRange? GetSkillRangeObject(int aObjectId)
    {
        foreach (KyBattleSkillRange range in m_listSkillRangeObject)
            if (range.m_Id == aObjectId) return range;
        return null;
    }

    public KyBattleObject? GetTargetObject(structure.Target? aTarget) =>
        aTarget is null ? null : GetTargetObject(aTarget.type, aTarget.id);

    /// <summary>Skill objects and falling floors are found by their own ids, not here.</summary>
    public KyBattleObject? GetTargetObject(int aType, int aId) => (TARGET_TYPE)aType switch
    {
        TARGET_TYPE.PLAYER => BodyOf(aId),
        TARGET_TYPE.LAND => KyBattleController.GetLandPoint(aId),
        TARGET_TYPE.RELAYPOINT => KyBattleController.GetRelayPoint(aId),
        TARGET_TYPE.TITAN => KyBattleController.GetStageObject(aType, aId),
        TARGET_TYPE.MOVABLEOBJECT when KyLobbyReactObjectManager.IsValid => KyLobbyReactObjectManager.GetObject(aId),
        _ => null,
    };

    protected static int GroupOf(KyBattleHeroControl hero) => hero.Hero.GroupId;

    private KyBattleHero? BodyOf(int userId)
    {
        // An unknown or departed user gives null, which target lookup and last kill pass on to
        // their callers.
        KyBattleHeroControl? hero = GetPlayerHero(userId);
        return hero == null ? null : hero.Hero;
    }
}
