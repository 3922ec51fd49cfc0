using common;
using Lobby.Windows;
using Main.Windows;
using static common.LobbyAdapterStatus;

namespace Game.Tests;

/// <summary>What comes to nothing in a lounge leaves the player free to go on.</summary>
public sealed class LoungeRefusalTests
{
    private BattleStage _lounge = null!;

    private static LobbyPlayerStatusInfo Own => KyLobbyMain.Instance.OwnerLobbyPlayer!.statusInfo!;

    [OneTimeSetUp] public void Start() => _lounge = LoungeStage.Enter();
    [OneTimeTearDown] public void End() => _lounge.Dispose();

    [Test]
    public void Who_leaves_a_gate_without_standing_at_one_still_gets_into_the_next()
    {
        KyLobbyPlayerStatusManager places = KyLobbyMain.Instance.LobbyPlayerStatusManagerLink;
        bool hasLeft = false;
        places.LeaveAdapter(Own.adapterId, aIsLeaveChatRoom: false, () => hasLeft = true);
        Assert.That((hasLeft, Own.adapterStatus), Is.EqualTo((true, LOBBY_ADAPTER_STATUS_NONE)));

        KyLobbyAdapter gate = SceneObject.FindAll<KyLobbyAdapter>()[0];
        places.EnterAdapter(gate, KyLobbyMain.Instance.OwnerHero!.BattlePlayer, LOBBY_ADAPTER_STATUS_ENTRANT, aIsForceRequest: false);
        _lounge.Until(static () => Own.adapterStatus == LOBBY_ADAPTER_STATUS_ENTRANT, "the player stands at the gate", 5);
    }

    [Test]
    public void A_host_who_was_refused_can_confirm_his_successor_again()
    {
        var mira = new LobbyPlayer { userId = 901, name = "Mira", heroId = (int)MASTER_HERO_ID.GN_MG00 };
        WindowsManager.Instance.Show<LobbyConfirmTransferHost, LobbyConfirmTransferHost.Argument>(new(mira));
        _lounge.Wait(1);
        LobbyConfirmTransferHost question = BattleStage.Find<LobbyConfirmTransferHost>()!;
        _lounge.Tap(question.submitButton);
        _lounge.Until(static () => OutgameDialogManager.Instance.IsOpenedModalDialog(), "the refusal is shown", 5);
        Assert.That(question.submitButton.Interactable);
    }
}
