/*
 * Offers the two ways of a transfer: getting a code for this account, or opening the input panel
 * to fetch another one. For a code, the device's location is found first and sent with the
 * request, and the answer is shown in the issue panel together with the player's name. Errors go
 * through MessageOf to Tell.
 */
using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;
using packet;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>The choice between moving this account away and fetching another one.</summary>
public sealed class KyConfigMenuTransferForm : TransferPanel
{
    public KyConfigMenuTransferIssue mTransferIssue = null!;
    public KyConfigMenuTransferInput mTransferInput = null!;
    public Button mBtnTransferInput = null!;

    public void OpenTransferForm(TransferContext context) => SceneObject.SetActive(true);

    public void OpenTransferInput(TransferContext context)
    {
        // Init comes before the panel is shown, because it stores the context and decides which
        // parts are visible.
        mTransferInput.Init(context);
        mTransferInput.SceneObject.SetActive(true);
    }

    /// <summary>
    /// The location is part of the request, so the request is only built once Locate has delivered
    /// a place.
    /// </summary>
    public void OpenTransferIssue() => Begin(
        static () => Locate().SelectMany(static place => ObservableSocket.Request(new ReqTransferCodeIssue
        {
            user_id = KyGameStatus.Instance.userId,
            sno = KyGameStatus.Instance.userSno ?? "",
            latitude = place.Latitude,
            longitude = place.Longitude,
        })),
        answer => Open(answer.transferCode, ObservableUserData.User!.name),
        static error => Tell(error, MessageOf));

    public void Open(string code, string name)
    {
        mTransferIssue.Init();
        mTransferIssue.SceneObject.SetActive(true);
        (mTransferIssue.mTextCode.Text, mTransferIssue.mTextName.Text) = (code, name);
    }

    /// <summary>The panels above it come first.</summary>
    public override bool OnClickAndroidBackKey()
    {
        // False leaves the key to the panel that is open on top; for example, the input panel
        // closes itself and this form stays.
        if (mTransferIssue.SceneObject.ActiveInHierarchy || mTransferInput.SceneObject.ActiveInHierarchy) return false;
        Check();
        return true;
    }

    protected override void StartStep()
    {
        // From here the player already has an account, so the input panel sends the plain transfer
        // request and starts the game anew afterwards, without a callback.
        mBtnTransferInput.Click.Add(() => OpenTransferInput(new TransferContext(IsFromSignUp: false, SuccessCallback: null)));
        CloseOnInvitation();
    }

    protected override void Hide() => SceneObject.SetActive(false);

    /// <summary>
    /// Names the texts for errors that can be explained to the player here; null means that this
    /// panel has none for the result.
    /// </summary>
    private static TEXT_ID_MAIN? MessageOf(Result result) => result switch
    {
        Result.ERROR_TRANSFER_CANT_SAVE_REDIS => TX_ERROR_TRANSFER_CANT_SAVE_REDIS,
        Result.ERROR_TRANSFER_CANT_EXPIRE_REDIS => TX_ERROR_TRANSFER_CANT_EXPIRE_REDIS,
        Result.ERROR_TRANSFER_LOCATION => TX_ERROR_TRANSFER_LOCATION,
        _ => null,
    };
}
