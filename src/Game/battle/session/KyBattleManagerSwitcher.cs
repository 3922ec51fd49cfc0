/*
 * Picks the battle manager for the scene and makes it reachable through the static battleManager.
 * CreationStep first settles the battle mode, which the Lobby and StageMaker scenes dictate by
 * their names, then adds the matching component and finally sets where the menu leads afterwards.
 * The static mode properties read KyGameStatus each time, so they follow later changes of the
 * mode, while the manager stays the one that was added.
 */
using static Vandrix.KyGameStatus;

namespace Vandrix;

/// <summary>Gives its scene the battle manager of the mode that is played.</summary>
public sealed class KyBattleManagerSwitcher : Singleton<KyBattleManagerSwitcher>
{
    private const string LobbyScene = "Lobby";

    private KyBattleManagerBase? m_battleManager;

    public static bool IsSingleBattle => Is(EBattleMode.Single);
    public static bool IsMultiBattle => Is(EBattleMode.Multi);
    public static bool IsTrialBattle => Is(EBattleMode.Trial);
    public static bool IsReplayBattle => Is(EBattleMode.Replay);
    public static bool IsTutorialBattle => Is(EBattleMode.Tutorial);
    public static bool IsSpectateBattle => Is(EBattleMode.Spectate);
    public static bool IsARReplayBattle => Is(EBattleMode.ARReplay);
    public static bool IsLobby => Is(EBattleMode.Lobby);
    public static bool IsStageMaker => Is(EBattleMode.StageMaker);

    /// <summary>None outside battle scenes.</summary>
    public static KyBattleManagerBase? battleManager => IsValid ? Instance.m_battleManager : null;

    protected override void CreationStep()
    {
        // An instance that fails the check must neither touch the shared status nor add a second
        // manager.
        if (!CheckInstance()) return;
        KyGameStatus status = KyGameStatus.Instance;
        // These scenes overrule whatever mode the status still holds from before. It has to happen
        // before AddManager, which goes by the mode alone.
        if (Scenes.Active.Name == LobbyScene) status.battleMode = EBattleMode.Lobby;
        if (Scenes.Active.Name == KySceneNameDefine.StageMaker) status.battleMode = EBattleMode.StageMaker;
        // The default that DestinationAfter falls back on. Without it, the destination of an
        // earlier battle would remain for modes that have none of their own.
        status.menuDestination = EMenuDestination.Top;
        status.SetIsRequestRematch(false);
        m_battleManager = AddManager(status.battleMode);
        status.menuDestination = DestinationAfter(status);
    }

    /// <summary>
    /// False for every mode as long as there is no KyGameStatus.
    /// </summary>
    private static bool Is(EBattleMode mode) => KyGameStatus.IsValid && KyGameStatus.Instance.battleMode == mode;

    /// <summary>
    /// The order of the arms matters: the Trial arm with a condition must stand before the plain
    /// one, or it would never be reached. Multi without a compeRoom matches no arm of its own and
    /// keeps the present destination, as Lobby and Tutorial do.
    /// </summary>
    private static EMenuDestination DestinationAfter(KyGameStatus status) => status.battleMode switch
    {
        EBattleMode.Multi or EBattleMode.Spectate when status.compeRoom is not null => EMenuDestination.Competition,
        EBattleMode.Single => EMenuDestination.Challenge,
        EBattleMode.Trial when status.stageMakerStageData.IsUseStageMakerStage => EMenuDestination.StageMakerMenu,
        EBattleMode.Trial => EMenuDestination.Trial,
        EBattleMode.Replay => EMenuDestination.Replay,
        _ => status.menuDestination,
    };

    /// <summary>
    /// Replay and Spectate share one manager class, which has to tell them apart by the mode. A
    /// mode without an arm gives null, so users of battleManager must expect null even inside a
    /// scene with a switcher.
    /// </summary>
    private KyBattleManagerBase? AddManager(EBattleMode mode) => mode switch
    {
        EBattleMode.Multi => SceneObject.AddComponent<KyBattleManager>(),
        EBattleMode.Single => SceneObject.AddComponent<KyBattleManagerSingle>(),
        EBattleMode.Trial => SceneObject.AddComponent<KyBattleManagerTrial>(),
        EBattleMode.Replay or EBattleMode.Spectate => SceneObject.AddComponent<KyBattleManagerReplay>(),
        EBattleMode.Tutorial => SceneObject.AddComponent<KyBattleManagerTutorial>(),
        EBattleMode.ARReplay => SceneObject.AddComponent<KyBattleManagerARReplay>(),
        EBattleMode.Lobby => SceneObject.AddComponent<KyBattleManagerLobby>(),
        EBattleMode.StageMaker => SceneObject.AddComponent<KyBattleManagerStageMaker>(),
        _ => null,
    };
}
