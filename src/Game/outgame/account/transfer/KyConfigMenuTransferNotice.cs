/*
 * Warns the player before a transfer and hands the TransferContext on to the form. BeforeOpen
 * picks the texts and notes whether a map application can be opened, and ShowDetail later acts on
 * that note. Continue goes to the input of a code after a sign-up, else to the form's own start.
 */
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Where a transfer of an account was begun, and what follows it.</summary>
public sealed record TransferContext(bool IsFromSignUp, Action? SuccessCallback);

/// <summary>What the player must know before an account is moved.</summary>
public sealed class KyConfigMenuTransferNotice : BaseWindow<TransferContext>
{
    public Button m_btnOk = null!, m_btnDetail = null!;
    public TextLabel m_txtDetail = null!, m_txtNotice = null!;
    public KyConfigMenuTransferForm m_transferForm = null!;

    private bool m_isEnableMapApplication;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnOk.Click.Add(Continue);
        m_btnDetail.Click.Add(ShowDetail);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(TransferContext item)
    {
        m_txtNotice.Text = GetText(item.IsFromSignUp ? TX_TRANSFER_NOTICE_SIGNUP : TX_TRANSFER_NOTICE);
        // Kept in a field so that the text shown and what the detail button does rest on the same
        // answer.
        m_isEnableMapApplication = KyCommonPlugin.CanOpenApplication(GetText(TX_TAKEOVER_NOTICE_MAP_APP_ANDROID));
        m_txtDetail.Text = GetText(m_isEnableMapApplication ? TX_TAKEOVER_NOTICE_CONFIRM_LOCATION : TX_TAKEOVER_NOTICE_DETAIL);
    }

    private void Continue()
    {
        if (item.IsFromSignUp) m_transferForm.OpenTransferInput(item);
        else m_transferForm.OpenTransferForm(item);
        Close();
    }

    private void ShowDetail()
    {
        if (!m_isEnableMapApplication)
        {
            MainControl.Instance.SimpleHtmlWindow.OpenTakeoverView(
                MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.MAIN, (int)TX_TAKEOVER_NOTICE_DETAIL_URL));
            return;
        }
        Close();
        // The location arrives after the window has closed. The window is then shown again with
        // the same item before the map opens, so the player comes back to it with the context
        // intact.
        LocationUtility.GetLocationAsObservable(LocationUtility.LocationUseReason.DataTransfer).Subscribe(place =>
        {
            Manager.Show<KyConfigMenuTransferNotice, TransferContext>(item);
            LocationUtility.ShowOnMap(place);
        }).BindTo(this);
    }
}
