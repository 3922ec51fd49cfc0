/*
 * Shows the terms for a data rescue and, once the player agrees, asks the server for an inquiry
 * code and opens the support's form with it. StartStep connects the buttons once and hides the
 * window; BeforeOpen sets the texts and readies the button for each opening.
 */
using Main.Common;
using message;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>The terms on which lost data is looked for. Who agrees gets a number for the support's form.</summary>
public sealed class DataRescueAgreementDialog : BaseWindow<VoidItem>
{
    public TextLabel txtHeader = null!, txtMessage = null!, txtTerms = null!, txtAgreement = null!;
    public Button btnTerms = null!, btnAgreement = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnTerms.Click.Add(static () => MainControl.Instance.SimpleHtmlWindow.Open(SimpleHtmlWindow.TERM_OF_SERVICE_INDEX));
        btnAgreement.Click.Add(Agree);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(VoidItem item)
    {
        txtHeader.Text = SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_HOME_DATARESCUE_BUTTON_NAME);
        txtMessage.Text = GetText(TX_MAIN_SIGNUP_ROOT_UI_AGREEMENT_FOR_DATARESCUE);
        txtTerms.Text = GetText(TX_MAIN_SIGNUP_ROOT_UI_AGREEMENT);
        txtAgreement.Text = GetText(TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_OPEN);
        // A successful request leaves the button off, so it has to be switched on again here.
        btnAgreement.Interactable = true;
    }

    private void Agree()
    {
        // Blocks a second request while this one runs. Only a failure switches the button back on,
        // so that the player can try again.
        btnAgreement.Interactable = false;
        var request = new ReqCreateUserForSalvage { sno = KyGameStatus.Instance.userSno ?? "", region = GameChannel.Region };
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            // KyConfigMenuTransferInput reads this flag at sign-up to choose the request for a
            // salvage account.
            KyGameStatus.Instance.IsSalvageAccount = true;
            MainUtility.OpenDataRescueForm(answer.inquiryCode);
            Close();
        }, _ => btnAgreement.Interactable = true).BindTo(this);
    }
}
