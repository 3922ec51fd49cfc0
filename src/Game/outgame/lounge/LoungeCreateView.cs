/*
 * Runs the form for a new lounge: name, password, and drop-downs for capacity, subject, stage and
 * music. BeforeDisplay loads the choices and only then lets Prepare fill and reset the form. The
 * handlers added in CreationStep keep the length counters current while the player types and clean
 * the text when editing ends.
 */
using System.Reactive.Linq;
using Main.Account;
using Main.Common;

namespace Main.Sns.Lounge;

/// <summary>
/// The form for a lounge of one's own, in the home scene. It only checks the name: lounges are made at the gates of other ones.
/// </summary>
public sealed class LoungeCreateView : MainContentView
{
    private static readonly int[] s_capacities = [3, 6, 12, 20, 40, 60, 80, 100];

    public ScrollView m_scroll = null!;
    public InputField m_inputName = null!, m_inputPassword = null!;
    public TextLabel m_txtNameDisplay = null!, m_txtNameLen = null!, m_txtNameLimit = null!;
    public TextLabel m_txtPasswordDisplay = null!, m_txtPasswordLen = null!, m_txtPasswordLimit = null!;
    public DropDown m_dropConnectMax = null!, m_dropLabel = null!, m_dropStage = null!, m_dropBgm = null!;
    public Button m_btnCreate = null!;
    public int m_nameLimit = 20, m_passwordLimit = 4;

    private List<DropdownInfo<int>> m_commectMaxInfo = [], m_labelInfo = [], m_stageInfo = [], m_bgmInfo = [];

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => LoungeChoices.Load().ThenShow(Prepare);

    protected override void CreationStep()
    {
        base.CreationStep();
        m_inputName.ValueChanged.Add(text => m_txtNameLen.Text = $"{text.Length}");
        m_inputPassword.ValueChanged.Add(text => m_txtPasswordLen.Text = $"{text.Length}");
        // Both fields are cleaned from the text of their display labels, not from the input
        // field's own. Only the name is trimmed here; outer spaces of the password are passed on.
        m_inputName.EndEdit.Add(_ => Clean(m_txtNameDisplay.Text.Trim(), m_inputName, m_txtNameLen, m_nameLimit));
        m_inputPassword.EndEdit.Add(_ => Clean(m_txtPasswordDisplay.Text, m_inputPassword, m_txtPasswordLen, m_passwordLimit));
    }

    private static void Clean(string text, InputField field, TextLabel length, int limit) =>
        MainUtility.InputAfterProc(text, field, length, limit, aIsCheckLineFeed: true, richOn: false);

    private static void Tell(TEXT_ID_LOBBY message) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_ERROR_TITLE), KyMasterDataText.GetText(message), null, null);

    private void Prepare()
    {
        m_scroll.VerticalNormalizedPosition = 1;
        // Prepare runs for each display, so the handler is removed here and added again in the
        // last step. Without the clearing, each return to the form would add one more CheckName to
        // a single tap.
        m_btnCreate.Click.Clear();
        // Each capacity becomes a pair of label and value: 12 gives "12人" and 12.
        m_dropConnectMax.Offer(m_commectMaxInfo = s_capacities.Select(static guests => ($"{guests}人", guests)).Number());
        m_dropLabel.Offer(m_labelInfo = LoungeChoices.Subjects());
        m_dropStage.Offer(m_stageInfo = LoungeChoices.Stages());
        m_dropBgm.Offer(m_bgmInfo = LoungeChoices.Music());
        (m_txtNameLimit.Text, m_txtPasswordLimit.Text) = ($"{m_nameLimit}", $"{m_passwordLimit}");
        (m_inputName.Text, m_inputPassword.Text) = ("", "");
        (m_txtNameLen.Text, m_txtPasswordLen.Text) = ("0", "0");
        m_btnCreate.Click.Add(CheckName);
    }

    private void CheckName()
    {
        // Blank is tested first, so that an empty name gets its own message and not the one for an
        // invalid name.
        if (MainUtility.IsBlank(m_inputName.Text)) Tell(TEXT_ID_LOBBY.TX_LOBBY_ERROR_LOUNGE_NAME_EMPTY);
        else if (!MainUtility.CheckInputField(m_inputName, m_txtNameLen)) Tell(TEXT_ID_LOBBY.TX_LOBBY_ERROR_LOUNGE_NAME_INVALID);
    }
}
