using System.Reactive;
using Main.Windows;
using message;
using Network.WebSocket;
using packet;

namespace Main;

/// <summary>The config menu's entry for the player's broadcasting account. The menu closes: it would cover the windows.</summary>
public sealed class KyConfigPelupeluLinkage : Component
{
    public Button button = null!;

    public void OpenCheckWindow(Unit unit) => ObservableSocket.Request(new ReqGetPelupeluInfo()).HoldTaps().Subscribe(
        static answer => Show(new(answer.isLinked, answer.pelupeluUserId, answer.nickName)),
        static error =>
        {
            Result? result = (error as ResultException)?.Result();
            if (result == Result.ERROR_OAUTH_PELUPELU_LINK_REMOVED) Show(PelupeluIdLinkageCheckWindow.Context.NotLinked);
            else if (result == Result.ERROR_OAUTH_PELUPELU_CONNECT)
                OutgameDialogManager.Instance.ShowConfirmDialog(
                    KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_PELUPELU_ID_LINKAGE),
                    KyMasterDataText.GetText(TEXT_ID_NETWORK.ERROR_OAUTH_PELUPELU_CONNECT),
                    null,
                    null,
                    null);
        }).BindTo(this);

    protected override void StartStep()
    {
        bool isOffered = KyMasterDataAll.GetById(vdx_Param_All_ID.PELUPELU_COOPERATION_AVAIRABLE) is { param2: >= 1 };
        SceneObject.SetActive(isOffered);
        if (isOffered) button.OnClickUniqueAsObservable().Subscribe(OpenCheckWindow).BindTo(this);
    }

    private static void Show(PelupeluIdLinkageCheckWindow.Context context)
    {
        KyConfigMenueWindow.Close();
        WindowsManager.Instance.Show<PelupeluIdLinkageCheckWindow, PelupeluIdLinkageCheckWindow.Context>(context);
    }
}
