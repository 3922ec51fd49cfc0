/*
 * Offers the kinds of battle and lounge for a gate and remembers the one tapped. Ready hands over
 * the gate and the callback for leaving without a choice; BeforeDisplay then loads the master data
 * and sets up the entries. A tap stores the choice and starts one of the create methods in the
 * other half of the class. A success goes through Finish, which drops the callback, while a step
 * back goes through Cancel, which calls it once.
 */
using System.Reactive.Linq;
using common;
using Main;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using message;
using static common.LobbyAdapterType;

namespace Vandrix;

/// <summary>Where the player who has taken a gate chooses what it leads to.</summary>
public sealed partial class KyLobbyGuiAdapterMenu : MainContentView
{
    private const string LoungeIcon = "Lounge/icon/ui_Main_LoungeRoot_MenuLounge_Custom";

    public Button m_btnLobbyCustom = null!;
    public Image m_imgLobbyCustom = null!;
    public RankMatchButtonController m_RankMatchButtonController = new();
    public EnjoyMatchButtonController m_EnjoyMatchButtonController = new(), m_TwoOnTwoButtonController = new();
    public Button m_btnBattleCustom = null!;

    /// <summary>The choice that was tapped last.</summary>
    private LobbyAdapterType m_lastSelectedAdapterType;
    private int m_adapterId;

    /// <summary>Called when the player leaves without a choice; none from the choice on.</summary>
    private Action? m_onCancelCallback;

    /// <summary>From the step back until the menu has gone, so that nothing is chosen meanwhile.</summary>
    private bool m_isBlocking;

    public LobbyAdapterType LastSelectedAdapterType => m_lastSelectedAdapterType;

    /// <summary>
    /// Comes before a choice is made: the id is what a custom lounge is fixed to.
    /// </summary>
    public void Ready(int aAdapterId, Action? aOnCancelCallback)
    {
        m_adapterId = aAdapterId;
        m_onCancelCallback = aOnCancelCallback;
    }

    /// <summary>The player is no longer at the gate. There is nothing to do here.</summary>
    public void LeaveAdapter() { }

    /// <summary>
    /// SetUpEntries reads these tables, so it runs only when they have been loaded.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataArenaStageInfo>(),
        ObservableMasterData.Load<KyMasterDataArenaRankMatch>(),
        ObservableMasterData.Load<KyMasterDataArenaEnjoyMatch>(),
        ObservableMasterData.Load<KyMasterDataArenaCustomRule>(),
        ObservableMasterData.Load<KyMasterDataAll>(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.ARENATEXT),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.ARENA)).ThenShow(_ => SetUpEntries());

    public override void OnActive(bool active)
    {
        // Lifts only the block that this menu has set on the way back, not one that a running
        // request holds.
        if (!active && m_isBlocking) BlockOnTheWayBack(false);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Bind(m_btnLobbyCustom, LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM, CreateCustomLounge);
        Bind(m_RankMatchButtonController.Button, LOBBY_ADAPTER_TYPE_BATTLE_ARENA, CreateArenaRoom);
        Bind(m_EnjoyMatchButtonController.Button, LOBBY_ADAPTER_TYPE_BATTLE_ENJOY, CreateArenaRoom);
        Bind(m_TwoOnTwoButtonController.Button, LOBBY_ADAPTER_TYPE_BATTLE_2ON2, CreateArenaRoom);
        // Unlike the others, this creates nothing yet: the stage list comes first, and
        // CreateCustomRoom follows once stage and rules are chosen. The choice is stored only
        // after the check, so a refused tap leaves the last one in place.
        m_btnBattleCustom.OnClickUnique(_ =>
        {
            if (!KyLobbyUtility.CanJoinCustomBattle()) return;
            m_lastSelectedAdapterType = LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM;
            KyLobbyViewManager.Instance.ShowStageList(aIsStack: true, aOnFinishedCallback: null);
        }).BindTo(this);
        OnViewBack.Add(Cancel);
        // Blocks from the step back on; OnActive releases it when the menu becomes inactive.
        OnBackPrev.Add(() => BlockOnTheWayBack(true));
    }

    private void BlockOnTheWayBack(bool isBlocking)
    {
        m_isBlocking = isBlocking;
        Manager.SetBlocking(isBlocking);
    }

    /// <summary>
    /// The choice is stored before create runs, because CreateArenaRoom reads it from the field.
    /// </summary>
    private void Bind(Button button, LobbyAdapterType choice, Action create) => button.OnClickUnique(_ =>
    {
        m_lastSelectedAdapterType = choice;
        create();
    }).BindTo(this);

    private void SetUpEntries()
    {
        m_imgLobbyCustom.ShowLoaded(LoungeIcon).BindTo(this);
        structure.User? user = ObservableUserData.User;
        KyMasterDataAllRecord ranks = KyMasterDataAll.GetRequired(vdx_Param_All_ID.ENJOY_ARENA_PARAM);
        // The best rank ever reached opens the entries below, so a player who has dropped keeps
        // them. Without user data it is 0.
        int best = (int)(user?.mostBattleRank ?? 0);
        m_RankMatchButtonController.SetupProperty((int)(user?.battleRank ?? 0));
        // param1 holds the lowest rank for the enjoy arena, param2 the one for two-on-two.
        SetUpArena(m_EnjoyMatchButtonController, isTwoOnTwo: false, lowest: (int)ranks.param1, best);
        SetUpArena(m_TwoOnTwoButtonController, isTwoOnTwo: true, lowest: (int)ranks.param2, best);
    }

    private static void SetUpArena(EnjoyMatchButtonController entry, bool isTwoOnTwo, int lowest, int best)
    {
        // Reaching the limit is enough: with a lowest rank of 5, a best rank of 5 opens the entry
        // and 4 leaves it closed.
        entry.SetupProperty(KyMasterDataArenaEnjoyMatch.Instance.CurrentArena(isTwoOnTwo), best >= lowest);
        BattleMenuUtility.TellOpeningRank(entry.closedObject, (structure.BattleRank)lowest);
    }

    private void Cancel()
    {
        // Taken out of the field before the call, so that a second Cancel, even one from within
        // the callback, does nothing.
        Action? cancel = m_onCancelCallback;
        m_onCancelCallback = null;
        cancel?.Invoke();
    }

    /// <summary>Back to the lounge, where everybody is told.</summary>
    private void Finish(string announcement)
    {
        // Dropped before the screens close, so that a Cancel raised by the closing does not give
        // up the gate just taken.
        m_onCancelCallback = null;
        Manager.OnClickCloseAllButton();
        Announce(announcement);
    }

    /// <summary>
    /// Sends the key and the player's name joined by a colon, as in "LOBBY_RECRUIT_2ON2_BATTLE:"
    /// and then the name.
    /// </summary>
    private static void Announce(string what) => KyLobbyNetworkUtility
        .SendChat(MessageType.MESTYPE_SYSTEM, $"{what}:{KyLobbyMain.Instance.OwnerLobbyPlayer!.name}", aStampId: 0)
        .Subscribe();
}
