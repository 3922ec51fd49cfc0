/*
 * Fetches an account with the code and name typed in by the player. Init must run first, since its
 * context decides which parts are shown, which request is sent and what follows. Transfer then
 * asks for confirmation, finds the location, sends the request and calls Finish on success. A
 * player from the menu restarts the game, while one from sign-up goes on through the context's
 * callback.
 */
using System.Reactive.Linq;
using Main.Util;
using message;
using Network.WebSocket;
using packet;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Takes the code and the name that the other device shows, and fetches the account.</summary>
public sealed class KyConfigMenuTransferInput : TransferPanel
{
    public KyConfigMenuTransferForm mTransferForm = null!;
    public CorrectedInputField mTextName = null!, mTextCode = null!;
    public List<SceneObject> mUserNameItems = [], mCloseAndAllClose = [];
    public SceneObject mCloseOnly = null!;

    private TransferContext m_context = null!;

    public void Init(TransferContext context)
    {
        m_context = context;
        // Both limits come from master data, and GetRequired is used because the fields cannot be
        // set up without them.
        mTextName.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_TEXT_LIMIT).param1;
        mTextCode.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.DATA_TRANSFER_CODE_LEN).param1;
        bool isNameShown = ShowsUserName();
        foreach (SceneObject part in mUserNameItems) part.SetActive(isNameShown);
        // The part that closes the form as well is only offered from the menu; at sign-up
        // mCloseOnly takes its place.
        foreach (SceneObject part in mCloseAndAllClose) part.SetActive(!context.IsFromSignUp);
        mCloseOnly.SetActive(context.IsFromSignUp);
    }

    /// <summary>
    /// Each step starts only when the one before has delivered a value. If the player declines,
    /// Where lets nothing through, so neither the location nor the account is asked for.
    /// </summary>
    public void Transfer() => Begin(
        () => Confirm().Where(static isConfirmed => isConfirmed).SelectMany(static _ => Locate()).SelectMany(Send),
        resultCode =>
        {
            // Only code 0 leads on to Finish.
            if (resultCode == 0) Finish();
        },
        static error => Tell(error, MessageOf));

    public void CloseAll()
    {
        Check();
        mTransferForm.SceneObject.SetActive(false);
    }

    /// <summary>A new player has no account that could have been moved away.</summary>
    public void CloseOnly() => Hide();

    public override bool OnClickAndroidBackKey()
    {
        // Closes just this panel; the form below stays open, unlike with CloseAll.
        CloseOnly();
        return true;
    }

    protected override void StartStep() => CloseOnInvitation();

    protected override void Hide()
    {
        SceneObject.SetActive(false);
        // Both fields are emptied, so a code and name typed earlier are not there at the next
        // opening.
        mTextName.InputField.Text = mTextCode.InputField.Text = "";
    }

    /// <summary>
    /// Has its own set of errors, most of them about the code, the name or the account to be
    /// fetched; null means that there is no text for the result here.
    /// </summary>
    private static TEXT_ID_MAIN? MessageOf(Result result) => result switch
    {
        Result.ERROR_TRANSFER_NULL_DATA => TX_ERROR_TRANSFER_NULL_DATA,
        Result.ERROR_TRANSFER_NOT_FOUND => TX_ERROR_TRANSFER_NOT_FOUND,
        Result.ERROR_TRANSFER_CANT_TRANSFER => TX_ERROR_TRANSFER_CANT_TRANSFER,
        Result.ERROR_TRANSFER_TRANSFER_DUPLICAION => TX_ERROR_TRANSFER_TRANSFER_DUPLICAION,
        Result.ERROR_TRANSFER_WRONG_NAME => TX_ERROR_TRANSFER_WRONG_NAME,
        Result.ERROR_TRANSFER_CANT_ITSELF_TRANSFER => TX_ERROR_TRANSFER_CANT_ITSELF_TRANSFER,
        Result.ERROR_TRANSFER_LOCATION => TX_ERROR_TRANSFER_LOCATION,
        Result.ERROR_TRANSFER_DIFFER_REGION => TX_ERROR_TRANSFER_DIFFER_REGION,
        _ => null,
    };

    private static IObservable<bool> Confirm() => OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
        GetText(TX_HOME_COMMON_CONFIRM),
        GetText(TX_TRANSFER_READY),
        GetText(TX_TRANSFER_EXE),
        GetText(TX_TRANSFER_CANCEL),
        handleBackButtonOnBlocking: false);

    /// <summary>
    /// Picks one of three requests. From the menu it is the plain one; at sign-up it depends on
    /// IsSalvageAccount, which DataRescueAgreementDialog sets. The two for sign-up also carry sno
    /// and region. All three answers are reduced to their resultCode, so Transfer can treat them
    /// alike.
    /// </summary>
    private IObservable<int> Send(LocationUtility.LocationInfo place)
    {
        string sno = KyGameStatus.Instance.userSno ?? "";
        if (!m_context.IsFromSignUp)
            return ObservableSocket.Request(Fill(new ReqTransferAccount(), place)).Select(static answer => answer.resultCode);
        if (KyGameStatus.Instance.IsSalvageAccount)
            return ObservableSocket
                .Request(Fill(new ReqTransferAccountFromSalvage { sno = sno, region = GameChannel.Region }, place))
                .Select(static answer => answer.resultCode);
        return ObservableSocket
            .Request(Fill(new ReqTransferAccountFirst { sno = sno, region = GameChannel.Region }, place))
            .Select(static answer => answer.resultCode);
    }

    /// <summary>
    /// Sets the fields that the three requests share through ITransferRequest, and returns the
    /// request so that it can be passed straight on.
    /// </summary>
    private T Fill<T>(T request, LocationUtility.LocationInfo place) where T : ITransferRequest
    {
        (request.transferCode, request.userName) = (mTextCode.Text, mTextName.Text);
        (request.latitude, request.longitude) = (place.Latitude, place.Longitude);
        return request;
    }

    private void Finish()
    {
        // Nothing below waits for this deletion, and a failure is only logged, so it cannot hold
        // up a transfer that has already succeeded.
        KyStageMakerDataHolder.DeleteLocalDataOfOthers().Subscribe(static _ => { }, Log.Exception);
        // With the context from KyConfigMenuTransferForm, IsFromSignUp is false: the game starts
        // anew and the callback is not reached.
        if (!m_context.IsFromSignUp)
        {
            StartAnew();
            return;
        }
        // The cached user data goes before the callback runs, so that the sign-up does not carry
        // on with data from before the transfer.
        CacheData.ObservableUserData.Clear();
        CloseOnly();
        m_context.SuccessCallback?.Invoke();
    }
}
