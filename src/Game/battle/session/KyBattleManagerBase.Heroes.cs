/*
 * Turns player records into heroes and files them in the manager's lists. CreateHero asks the
 * factory, waits for its answer and passes the hero to a callback, which decides where it belongs:
 * TakeOwnHero for the local player, AddRoomPlayer for people and bots of the room. The user type
 * is settled before creation by UserTypeOf, and AddRoomPlayer later sorts the hero by the type it
 * carries. OnRemovePlayerCallback undoes the filing, so a list added to one side has to be added
 * to the other. Gaze quality and the camera for the detail levels are set on heroes that exist
 * already.
 */
using System.Collections;
using Main.CacheData;
using static Vandrix.KyConfigQualityLevelDefine;

namespace Vandrix;

/// <summary>Players get their heroes.</summary>
public abstract partial class KyBattleManagerBase : KyConfigParam.IEventReceiver
{
    /// <summary>
    /// Both stand in for a cpuLevel of 0: the short CreateHero then takes 3, StateCreatePlayers
    /// takes 1. A level of 5 stays 5 in either.
    /// </summary>
    private const int DefaultAiLevel = 3, RoomBotAiLevel = 1;

    public virtual IEnumerator CreateHero(structure.Player aPlayer, EUserType aUserType, Action<KyBattleHeroControl> aCallback,
        Action<KyBattleHeroControl>? aBeforeLoading = null) =>
        CreateHero(aPlayer, aUserType, "", aPlayer.cpuLevel == 0 ? DefaultAiLevel : aPlayer.cpuLevel, aCallback, aBeforeLoading);

    /// <summary>
    /// The hero is in none of the manager's lists: the callback sees to that. It is not called when no hero could be made.
    /// </summary>
    /// <param name="aBeforeLoading">gets the hero when its model is there, before its clips, cards and sounds are</param>
    public virtual IEnumerator CreateHero(structure.Player aPlayer, EUserType aUserType, string aAiFileName, int aAiLevel,
        Action<KyBattleHeroControl> aCallback, Action<KyBattleHeroControl>? aBeforeLoading = null)
    {
        // The answer needs a flag of its own, since null is a valid answer too: waiting for a hero
        // alone would hang for good after a failed creation.
        KyBattleHeroControl? hero = null;
        bool isAnswered = false;
        KyBattleFactory.CreateHero(aPlayer, aUserType, aAiFileName, aAiLevel, created =>
        {
            hero = created;
            isAnswered = true;
        }, aBeforeLoading);
        while (!isAnswered) yield return null;
        if (hero == null)
        {
            // The routine ends without the callback, so a caller that yields on it goes on as
            // after a success and must look at its own lists or fields to tell the difference.
            OnHeroFailed();
            yield break;
        }
        ReleaseUnused();
        LetDetailFollowPlayerCamera(hero);
        aCallback(hero);
    }

    /// <summary>One after the other, all but the player with that user id.</summary>
    public IEnumerator StateCreatePlayers(int aUserId, List<structure.Player> aPlayers)
    {
        // Each creation is yielded on, so the next starts when the one before has been filed or
        // has failed. A failure does not end the loop.
        foreach (structure.Player player in aPlayers)
        {
            // A player without a user compares null with the id, which is false, so that player
            // does get a hero.
            if (player.user?.userId == aUserId) continue;
            yield return CreateHero(player, UserTypeOf(player), "", player.cpuLevel == 0 ? RoomBotAiLevel : player.cpuLevel, AddRoomPlayer);
        }
    }

    public virtual void OnAddPlayerCallback(structure.Player aPlayerInfo) =>
        StartRoutine(CreateHero(aPlayerInfo, UserTypeOf(aPlayerInfo), AddRoomPlayer));

    public void OnRemovePlayerCallback(int aUserId)
    {
        // The search covers the others alone: the id of the local player finds nothing here, and
        // the own hero stays.
        KyBattleHeroControl? hero = m_listOtherPlayer.Find(other => other.UserId == aUserId);
        if (hero != null)
        {
            m_listOtherPlayer.Remove(hero);
            m_allPlayerList.Remove(hero);
            // Does nothing for a hero that another client runs, as it was not in this list.
            m_cpuPlayers.Remove(hero);
            Destroy(hero.SceneObject);
        }
        // Told even when no hero was found, for instance when the player leaves while the hero is
        // still loading.
        KyBattleController.RemovePlayer(aUserId);
    }

    public virtual void OnQualityLevelChanged(int aLevel) => SetGraphicLevel(aLevel);

    public void SetGraphicLevel(int aLevel)
    {
        foreach (KyBattleHeroControl other in m_listOtherPlayer) SetIk(other, aLevel, ENABLE_OTHER_IK, ENABLE_OTHER_IK_ITE);
        // The own hero has thresholds of its own, so at one and the same level it may have IK
        // while the others have none. It may also be missing still when the level changes.
        if (m_player != null) SetIk(m_player, aLevel, ENABLE_SELF_IK, ENABLE_SELF_IK_ITE);
    }

    /// <summary>Online the watchdog ends a battle whose heroes never come; modes without one end it here.</summary>
    protected void OnHeroFailed()
    {
        if (!m_isCheckLoadTimeOut) ShowLoadError();
    }

    /// <summary>None when the player does not own the hero.</summary>
    protected static structure.HeroInfo? CopyOfOwnedHero(int heroId) => YbUtility.Clone(ObservableUserData.Hero.Get(heroId));

    protected IEnumerator CreateOwnHero(structure.Player player) => CreateHero(player, EUserType.Owner, TakeOwnHero);

    protected void TakeOwnHero(KyBattleHeroControl hero)
    {
        // The own hero goes into m_player and the list of all, but not among the others; code that
        // walks m_listOtherPlayer has to treat it separately, as SetGraphicLevel does.
        m_player = hero;
        KyBattleHeroParam param = hero.HeroParam;
        if (KyBattleLightEffect.IsValid) KyBattleLightEffect.SetSpecialLightRot(param.m_specialLightRot, param.m_specialLightPower);
        m_allPlayerList.Add(hero);
    }

    protected void AddOtherPlayer(KyBattleHeroControl hero)
    {
        m_listOtherPlayer.Add(hero);
        m_allPlayerList.Add(hero);
    }

    /// <summary>A hero that another client runs.</summary>
    protected void AddRemotePlayer(KyBattleHeroControl hero)
    {
        // Cleared before the hero is filed, so whoever finds it in the lists sees that no sync has
        // come yet.
        hero.IsReceivedFirstSync = false;
        hero.IsReceivedFirstSyncBuff = false;
        AddOtherPlayer(hero);
    }

    /// <summary>
    /// Highest index first, as b is compared with a: 1, 3, 2 becomes 3, 2, 1.
    /// </summary>
    protected void SortOtherPlayers() => m_listOtherPlayer.Sort(static (a, b) => PlayerIndexOf(b).CompareTo(PlayerIndexOf(a)));

    /// <summary>
    /// Needs a hero whose player info is linked; without it this throws.
    /// </summary>
    private static int PlayerIndexOf(KyBattleHeroControl hero) => hero.BattlePlayer.m_playerInfoLink!.playerIndex;

    private static void SetIk(KyBattleHeroControl hero, int level, int bodyFrom, int iterationsFrom)
    {
        // The thresholds are inclusive: with a bodyFrom of 2, level 2 turns the IK on and level 1
        // turns it off.
        hero.Gaze.EnableIK(level >= bodyFrom);
        hero.Gaze.EnableLookIK(level >= ENABLE_LOOK_IK);
        hero.Gaze.SetIKIterationCount(level >= iterationsFrom ? 1 : 0);
    }

    protected static void LetDetailFollowPlayerCamera(KyBattleHeroControl hero)
    {
        YbLinkModel? link = hero.GetComponent<YbLinkModel>();
        // A hero without a linked model, or whose model has no instance yet, is left as it is.
        if (link == null || link.InstancedSceneObject == null) return;
        LodSwitcher? switcher = link.InstancedSceneObject.GetComponent<LodSwitcher>();
        Transform? camera = KyBattleController.GetBattleCameraTransform();
        if (switcher != null && camera != null) switcher.CustomCamera = camera.GetComponentInChildren<Camera>();
    }

    /// <summary>
    /// A bot is a computer player on the server host alone; elsewhere it is a remote hero like any
    /// other, so that one client does its thinking.
    /// </summary>
    private EUserType UserTypeOf(structure.Player player) => player.isBot && IsServerHost ? EUserType.Cpu : EUserType.Other;

    private void AddRoomPlayer(KyBattleHeroControl hero)
    {
        // Goes by the type on the hero, not by who is host now, which may have changed during the
        // loading.
        if (hero.BattlePlayer.m_userType == EUserType.Cpu) AddThinkingPlayer(hero);
        else AddRemotePlayer(hero);
    }
}
