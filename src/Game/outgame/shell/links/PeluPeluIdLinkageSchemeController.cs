using Main.Events;

namespace Main;

/// <summary>Shows the player how the linking of a broadcasting account has ended, once nothing else is going on.</summary>
public sealed class PeluPeluIdLinkageSchemeController
{
    /// <summary>Waits for that moment. Null when nothing is to be shown.</summary>
    private IDisposable? reservedInvoke;

    public void StartObserve(SceneObject owner) => MessageBroker.Default.Receive<PeluPeluIdLinkageCompletedMessage>()
        .Subscribe(message => InvokeSafe(owner, message)).BindTo(owner.Transform);

    public void InvokeSafe(SceneObject owner, PeluPeluIdLinkageCompletedMessage message)
    {
        if (reservedInvoke is not null) return;
        reservedInvoke = UrlSchemeUtility.InvokeSafeAsObservable().Subscribe(_ =>
        {
            Invoke();
            reservedInvoke = null;
        }).BindTo(owner.Transform);
    }

    public void Invoke()
    {
        if (PeluPeluIdLinkageScheme.ResultCode < 0) return;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_PELUPELU_ID_LINKAGE),
            PeluPeluIdLinkageScheme.GetResultMessage(PeluPeluIdLinkageScheme.ResultCode),
            null,
            null);
    }
}
