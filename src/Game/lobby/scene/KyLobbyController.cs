/*
 * Answers the questions that battle code asks about its room and connection from
 * KyLobbyNetworkController, and carries news of the room to the lounge's other parts. Heroes come
 * in through AddPlayer or, for the player's own, SetManualPlayer, which hand them to the player
 * manager of KyLobbyMain and to the area manager. UpdateRoomStatus splits a push into host,
 * password and tune; the first two are kept in the lobbyRoom of KyGameStatus, the tune goes to the
 * battle manager.
 */
using Lobby;
using lobbymessage;

namespace Vandrix;

/// <summary>
/// What a battle's parts ask and tell, in the lounge: everything goes through its own relay, and nobody is the host of a battle.
/// </summary>
public sealed class KyLobbyController : KyBattleController
{
    private const int FirstColor = (int)EGroupId.Blue, SecondColor = (int)EGroupId.Red;

    protected override string _roomId => KyLobbyNetworkController.GetRoomId();
    protected override bool _isCustomBattle => false;
    protected override bool _isEventBattle => false;
    protected override bool _isCompeBattle => false;

    /// <summary>
    /// None while the current battle manager is of another kind, so whoever uses it here checks
    /// first and then does nothing, or answers 0.
    /// </summary>
    private static KyBattleManagerLobby? Manager => BattleManager as KyBattleManagerLobby;

    public void AddPlayer(common.LobbyPlayer aLobbyPlayer, EUserType aUserType, KyLobbyHeroControl aHeroControl)
    {
        KyLobbyMain.Instance.LobbyPlayerManagerLink.RegistPlayer(aLobbyPlayer, aUserType, aHeroControl);
        // The area manager has to exist by now: the exclamation mark only quiets the compiler and
        // checks nothing.
        AreaManger!.RegistDynamicObject(aHeroControl.Hero);
    }

    /// <summary>
    /// The hero is entered as Owner and set up before it becomes m_localPlayer, which
    /// ChangeManualPlayerOutlineColor works on.
    /// </summary>
    public void SetManualPlayer(common.LobbyPlayer aLobbyPlayer, KyLobbyHeroControl aHeroControl)
    {
        AddPlayer(aLobbyPlayer, EUserType.Owner, aHeroControl);
        SetupVandrix(aHeroControl, aHeroControl.Hero.m_GroupId);
        m_localPlayer = aHeroControl;
    }

    /// <summary>The own hero changes from one colour to the other. The others see it with its next record.</summary>
    public void ChangeManualPlayerOutlineColor()
    {
        if (m_localPlayer == null) return;
        KyBattleHero hero = m_localPlayer.Hero;
        // RegistPlayer starts a hero as blue, so the first call gives red and the second blue
        // again. A colour that is neither becomes blue.
        hero.m_GroupColorId = hero.m_GroupColorId == FirstColor ? SecondColor : FirstColor;
        KyLobbyTeamColorChanger.ChangeTeamColor((EGroupId)hero.m_GroupColorId, m_localPlayer.UserId);
    }

    public void LeavePlayer(int aUserId)
    {
        if (Manager == null) return;
        KyBattleHeroControl? hero = GetPlayerHero(aUserId);
        // Played before the manager takes the player out, since the effect needs the hero's
        // transform. An unknown id plays nothing, but the manager is told all the same.
        if (hero != null && KyLobbyEffectManager.IsValid) KyLobbyEffectManager.Instance.PlayEffectTransfer(hero.Transform);
        Manager.LeavePlayer(aUserId);
    }

    /// <summary>The things that lie about are told of a full interval later.</summary>
    public void ResetMovableObjSyncInterval()
    {
        if (Manager != null) Manager.ResetMovableObjSyncInterval();
    }

    public void UpdateRoomStatus(PshUpdateRoomStatus aRoomStatus)
    {
        ChangeRoomHostUser(aRoomStatus.hostUserId);
        ChangeRoomPassword(aRoomStatus.password);
        // Host and password are overwritten by every push, while one without stage information
        // leaves the tune as it is.
        if (aRoomStatus.stageInfo is { } stage) ChangeRoomBgm(stage.bgmId);
    }

    public void ChangeRoomHostUser(int aHostUserId)
    {
        if (KyGameStatus.Instance.lobbyRoom is { } room) room.hostUserId = aHostUserId;
    }

    public void ChangeRoomPassword(string aPassword)
    {
        if (KyGameStatus.Instance.lobbyRoom is { } room) room.password = aPassword;
        // The window is told even when no room is stored.
        if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.UpdatePassword(aPassword);
    }

    public void ChangeRoomBgm(int aBgmId)
    {
        if (Manager != null) Manager.ChangeBgm(aBgmId);
    }

    /// <summary>When the lounge was opened, in milliseconds: all its clocks count from there.</summary>
    public long GetStartRoomUnixTime() => Manager != null ? Manager.StartRoomUnixTime : 0;

    protected override void CreationStep()
    {
        base.CreationStep();
        KyLobbyPasswordController.Subscribe(SceneObject);
    }

    protected override bool _isOnline() => KyLobbyNetworkController.IsOnline();
    protected override bool _isGameLost() => KyLobbyNetworkController.IsGameRoomLost();
    protected override bool _isServer() => KyLobbyNetworkController.IsServer();
    protected override bool _isHost() => KyLobbyNetworkController.IsHost();
    protected override bool _isClient() => KyLobbyNetworkController.IsClient();

    protected override void _setPlayerCameraParam(KyBattleHeroControl hero, KyMasterDataHeroCameraRecord? record)
    {
        base._setPlayerCameraParam(hero, record);
        // Without a record the name plates stay as they were; with one, only the value 1 shows
        // them.
        if (record is not null) KyLobbyGuiPlayerNameManager.SetIsShow(record.visible_ui_name == 1);
    }
}
