using Main;
using Main.Common;
using Main.World;
using Zt.Orv.Local;
using static Vandrix.SystemTextMaster;

namespace Network;

/// <summary>Fills the network error dialog, and carries the player's answer to the channel that has failed.</summary>
[Requires(typeof(DialogTween))]
public abstract class NetworkDialogHelper : Component
{
    private const float RetrySeconds = 0.5f;

    [TemplateField(Required = true)] public Button retryButton = null!, cancelButton = null!;
    [TemplateField(Required = true)] public TextLabel retryText = null!, cancelText = null!, errorCodeText = null!, errorMsgText = null!;
    private bool isStarted;

    /// <summary>What this showing is about; none once it is closing. The same dialog is shown again later.</summary>
    private Failure? m_failure;

    /// <summary>Before the login there is nothing to go back to: the second button leads into the stage maker.</summary>
    private bool m_offersStageMaker;

    public enum ButtonMode { CLOSE_RETRY, CLOSE, RETRY }

    public TextLabel ErrorCodeText => errorCodeText;
    public TextLabel ErrorMsgText => errorMsgText;
    internal string Title { get; private set; } = "";

    /// <summary>The texts of the tables are shown, not the built-in ones.</summary>
    private protected bool HasTableTexts { get; private set; }

    private protected static string Text(TEXT_ID_NETWORK id) => KyMasterDataText.GetText(id);

    protected override void StartStep() => SetUpClicks();

    /// <param name="result">its name is that of the message's text</param>
    /// <param name="serverAddr">shown behind the code</param>
    private protected void Ready(IChannel channel, Enum result, ButtonMode buttonMode, string? serverAddr)
    {
        int code = Convert.ToInt32(result);
        string codeText = string.IsNullOrEmpty(serverAddr) ? $"{code}" : $"{code}.{serverAddr}";
        if (KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.NETWORK)) SetTableTexts($"{result}", codeText);
        else SetBuiltInTexts(code, codeText);
        Begin(new Failure(channel, channel.Held, StartsAnew: false), buttonMode);
        ExplainAccounts(code);
        SetHeroError(true);
    }

    /// <summary>Before the login there is nothing to close. Where no request is left to repeat, Retry starts the login anew.</summary>
    private protected void ReadyInitialConnectError(IChannel channel, int code)
    {
        SetBuiltInTexts(code, $"{code}");
        ExplainAccounts(code);
        Begin(new Failure(channel, channel.Held, StartsAnew: channel.Held is null), ButtonMode.RETRY);
    }

    private static void SetHeroError(bool isError)
    {
        if (MainControl.IsValid && HeroManager.IsValid) HeroManager.Instance.currentHomeHero.SetAnimatorParameter("boolError", isError);
    }

    private void SetTableTexts(string result, string codeText)
    {
        HasTableTexts = true;
        (Title, retryText.Text, cancelText.Text) =
            (Text(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_TITLE), Text(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_RETRY),
                Text(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_CLOSE));
        errorCodeText.Text = string.Format(Text(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_LABEL01), codeText);
        errorMsgText.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.NETWORK, result.GetHashCodeCompatible());
    }

    private void SetBuiltInTexts(int code, string codeText)
    {
        HasTableTexts = false;
        Title = GetText(SystemTextId.TX_NETWORK_URGENT_DIALOG_TITLE);
        retryText.Text = GetText(SystemTextId.Retry);
        cancelText.Text = GetText(SystemTextId.TX_COMMON_CLOSE);
        errorCodeText.Text = string.Format(GetText(SystemTextId.TX_NETWORK_URGENT_ERROR_CODE_LABEL), codeText);
        errorMsgText.Text = GetText((packet.Result)code switch
        {
            packet.Result.ERROR_TIMEOUT => SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_TIMEOUT,
            packet.Result.ERROR_CONNECTTING => SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_CONNECTING,
            packet.Result.ERROR_EXCEPTION_DB when !SafeFile.CanWriteIn(Application.DataFolder) => SystemTextId.CantStoreAssetBundle,
            _ => SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_COMMON,
        });
    }

    /// <summary>Our own servers fail in this way when something is wrong with their file.</summary>
    private void ExplainAccounts(int code)
    {
        if ((packet.Result)code is not (packet.Result.ERROR_EXCEPTION_DB or packet.Result.ERROR_EXCEPTION)) return;
        if (LocalPlatform.Accounts?.Look() is { } trouble) errorMsgText.Text = LocalPlatform.Describe(trouble);
    }

    private void Begin(Failure failure, ButtonMode buttonMode)
    {
        SetUpClicks();
        m_failure = failure;
        SetInteractable(true);
        retryButton.SceneObject.SetActive(buttonMode != ButtonMode.CLOSE);
        m_offersStageMaker = buttonMode == ButtonMode.RETRY && GameAvailableChecker.CanOfferStageMaker;
        if (m_offersStageMaker) cancelText.Text = GetText(SystemTextId.TX_HOME_STAGEMAKER_PLAY);
        cancelButton.SceneObject.SetActive(buttonMode != ButtonMode.RETRY || m_offersStageMaker);
    }

    private void SetUpClicks()
    {
        if (isStarted) return;
        isStarted = true;
        retryButton.Click.Add(OnRetry);
        cancelButton.Click.Add(OnCancel);
    }

    /// <summary>Answers for the player: Close where it is offered, or else Retry.</summary>
    public void Abort() => (cancelButton.SceneObject.ActiveSelf && !m_offersStageMaker ? cancelButton : retryButton).Click.Raise();

    private void OnRetry()
    {
        if (m_failure is not { } failure || !retryButton.Interactable) return;
        SetInteractable(false);
        KyAudioManager.PlaySe("se_ui_ok00", 0, 0, false, false);
        Streams.RealTime.Schedule(RetrySeconds, () =>
        {
            if (failure.StartsAnew)
            {
                failure.Channel.forceReloadMainScene = true;
                failure.Channel.CancelRetry();
            }
            // It may have been given up meanwhile.
            else if (failure.IsWaiting) failure.Channel.Retry();
            Leave(failure);
        });
    }

    private void OnCancel()
    {
        if (m_failure is not { } failure) return;
        KyAudioManager.PlaySe("se_ui_cancel00", 0, 0, false, false);
        SetInteractable(false);
        if (m_offersStageMaker) GameAvailableChecker.Instance.OpenStageMaker();
        // Requests that were made after a notice are none of its business, unless the session is over.
        if (failure.IsWaiting || failure.Channel.forceReloadMainScene) failure.Channel.CancelRetry();
        Leave(failure);
    }

    private void Leave(Failure failure)
    {
        if (IsDestroyed || !ReferenceEquals(failure, m_failure)) return;
        m_failure = null;
        if (SceneObject.ActiveSelf) GetComponent<DialogTween>()!.HideStart();
        SetHeroError(false);
    }

    private void SetInteractable(bool isInteractable) => retryButton.Interactable = cancelButton.Interactable = isInteractable;

    /// <param name="Request">none for a notice that all requests have been given up</param>
    private sealed record Failure(IChannel Channel, object? Request, bool StartsAnew)
    {
        /// <summary>The request still waits for the player's answer.</summary>
        public bool IsWaiting => Request is not null && Request == Channel.Held;
    }
}
