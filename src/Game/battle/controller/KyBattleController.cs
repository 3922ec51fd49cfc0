namespace Vandrix;

/// <summary>
/// The middle of a battle, which all its parts ask and tell; also the lobby and the stage maker have one. It knows little itself and
/// passes most things on. Without one, questions are answered with none, 0 or false, and commands do nothing.
/// </summary>
public partial class KyBattleController : Singleton<KyBattleController>
{
    public const int LAYER_ID_DEFAULT = LayerId.Default, LAYER_ID_STAGE = LayerId.StageCollider;

    // What the template leaves empty is looked for in the scene.
    public KyCameraManager? m_CameraManager;
    public KyStageManager? m_StageManager;
    public KyBattleStickInput? m_UIStick;
    public KyBattleMinimap? m_minimap;
    public KyBattleGuiChallengeCondition? m_challengeCondition;

    /// <summary>The hero that the player steers; none in replays, for spectators and before it exists.</summary>
    [NotInTemplate] public KyBattleHeroControl? m_localPlayer;

    private KyBattleAreaManager m_areaManager = null!;
    private int m_winnerGroupId;

    public static KyBattleManagerBase? BattleManager => IsValid ? KyBattleManagerSwitcher.battleManager : null;

    // The kind of battle

    public static bool IsSingle() => IsMode(KyGameStatus.EBattleMode.Single);
    public static bool IsMulti() => IsMode(KyGameStatus.EBattleMode.Multi);
    public static bool IsTrial() => IsMode(KyGameStatus.EBattleMode.Trial);
    public static bool IsReplay() => IsMode(KyGameStatus.EBattleMode.Replay);
    public static bool IsTutorial() => IsMode(KyGameStatus.EBattleMode.Tutorial);
    public static bool IsSpectate() => IsMode(KyGameStatus.EBattleMode.Spectate);
    public static bool IsARReplay() => IsMode(KyGameStatus.EBattleMode.ARReplay);
    public static bool IsLobby() => IsMode(KyGameStatus.EBattleMode.Lobby);
    public static bool IsStageMaker() => IsMode(KyGameStatus.EBattleMode.StageMaker);
    public static bool IsReplayOrSpectate() => IsValid && (IsReplay() || IsSpectate() || IsARReplay());
    public static bool IsCustomBattle => IsValid && Instance._isCustomBattle;
    public static bool IsEventBattle => IsValid && Instance._isEventBattle;
    public static bool IsCompeBattle => IsValid && Instance._isCompeBattle;
    public static bool Is2on2Battle => BattleManager != null && BattleManager.Is2on2Battle;

    /// <summary>What a custom, event or competition battle changes; none in any other.</summary>
    public static KyGameStatus.CustomRule? CustomRule
    {
        get
        {
            if (!KyGameStatus.IsValid) return null;
            if (IsCustomBattle) return KyGameStatus.Instance.customRule;
            if (IsEventBattle) return KyGameStatus.Instance.eventRule;
            return IsCompeBattle ? KyGameStatus.Instance.compeRule : null;
        }
    }

    // The connection

    public static bool IsOnline => IsValid && Instance._isOnline();
    public static bool IsGameLost => IsValid && Instance._isGameLost();
    public static string RoomId => IsValid ? Instance._roomId : "";
    public static bool IsServer() => IsValid && Instance._isServer();
    public static bool IsHost() => IsValid && Instance._isHost();
    public static bool IsClient() => IsValid && Instance._isClient();

    /// <summary>None for a battle that was not played in a room of the server.</summary>
    private static common.BattleType? RoomType => IsMulti() || IsSpectate() ? KyGameStatus.Instance.battleRoom?.battleType
        : IsReplayOrSpectate() ? KyGameStatus.Instance.replayGame?.replayInfo.GetBattleType()
        : null;

    protected virtual string _roomId => KyNetworkController.GetRoomId();
    protected virtual bool _isCustomBattle => RoomType == common.BattleType.BATTLE_TYPE_CUSTOM;
    protected virtual bool _isEventBattle => RoomType == common.BattleType.BATTLE_TYPE_ENJOY;
    protected virtual bool _isCompeBattle => RoomType == common.BattleType.BATTLE_TYPE_COMPETITION;

    protected virtual bool _isOnline() => KyNetworkController.IsOnline();
    protected virtual bool _isGameLost() => KyNetworkController.IsGameRoomLost();
    protected virtual bool _isServer() => KyNetworkController.IsServer();
    protected virtual bool _isClient() => _isOnline() && !_isHost();

    protected virtual bool _isHost()
    {
        if (IsReplay() || IsARReplay()) return false;
        if (IsTutorial() || IsTrial()) return true;
        if (BattleManager != null && (BattleManager.IsPlayVersus || BattleManager.IsPlayCoop)) return BattleManager.IsServerHost;
        return KyNetworkController.IsHost();
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_CameraManager = OrInScene(m_CameraManager);
        m_StageManager = OrInScene(m_StageManager);
        m_UIStick = OrInScene(m_UIStick);
        m_minimap = OrInScene(m_minimap);
        m_challengeCondition = OrInScene(m_challengeCondition);
        m_areaManager = SceneObject.GetOrAddComponent<KyBattleAreaManager>();
    }

    protected override void FrameStep() => UpdateRepeatedHits();

    private static bool IsMode(KyGameStatus.EBattleMode mode) => KyGameStatus.IsValid && KyGameStatus.Instance.battleMode == mode;

    private static T? OrInScene<T>(T? given) where T : Component
    {
        if (given != null) return given;
        List<T> found = SceneObject.FindAll<T>(includeInactive: true);
        return found.FirstOrDefault();
    }
}
