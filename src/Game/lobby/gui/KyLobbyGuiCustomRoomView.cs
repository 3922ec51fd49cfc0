/*
 * Fits the two-team screen of CustomTeamsView to a gate in the lounge. Ready stores the room and
 * the start callback and has to come before BeforeDisplay, which reads the room to set up the
 * teams. Both start buttons end in the same callback.
 */
using System.Reactive.Linq;
using Main.Battle.Custom;
using Main.Common;
using Main.Windows;
using message;
using static Vandrix.TEXT_ID_LOBBY;

namespace Vandrix;

/// <summary>The two teams that gather at a gate for a custom battle.</summary>
public sealed class KyLobbyGuiCustomRoomView : CustomTeamsView
{
    public Button btnBack = null!;

    private Action? m_onBattleStart;

    public void Ready(PshCustomRoom aCustomRoomInfo, Action? aOnBattleStart)
    {
        m_customRoomInfo = aCustomRoomInfo;
        m_onBattleStart = aOnBattleStart;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        // The player counts as a watcher if his id is among the room's audience.
        Reset(isWatching: m_customRoomInfo.audiences.Exists(static watcher => watcher.userId == Me));
        TakeRoom(joinAsAudience);
        ShowTeams();
        return Observable.Return(true);
    }

    /// <summary>Leaves the screen, if it is shown.</summary>
    public override void ForceClose()
    {
        if (!SceneObject.ActiveInHierarchy) return;
        WindowsManager.Instance.CloseWindow();
        Back();
    }

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
        btnBack.OnClickUnique(_ => Back()).BindTo(this);
        btnStart.OnClickUnique(_ => Start(btnStart)).BindTo(this);
        btnStartForce.OnClickUnique(_ => Start(btnStartForce)).BindTo(this);
    }

    /// <summary>
    /// The hint for the host's waiting is used when bots fill the free places, otherwise the one
    /// about empty places.
    /// </summary>
    protected override string HintOfFreePlaces(bool areFilledByBots) =>
        KyMasterDataText.GetText(areFilledByBots ? TX_LOBBY_GATE_HINT_HOST : TX_LOBBY_GATE_HINT_EMPTY_PLACES);

    private void Start(Button tapped)
    {
        // Without a callback nothing starts, and the button stays usable.
        if (m_onBattleStart is null) return;
        m_onBattleStart();
        tapped.Interactable = false;
    }
}
