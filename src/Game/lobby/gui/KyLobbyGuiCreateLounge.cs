/*
 * Collects name, password, subject, stage and music for a lounge and hands them over as a request,
 * without sending it. Ready comes first and chooses between a new plan and a change of the last
 * one; BeforeDisplay then loads the choices and _initView fills the fields. Create checks the
 * name, keeps the plan in m_reqCreateChatRoom and calls the callback. The kept plan is what edit
 * mode starts from the next time.
 */
using System.Reactive.Linq;
using common;
using Main;
using Main.Account;
using Main.Common;
using Main.Util;
using Main.Windows;
using message;

namespace Vandrix;

/// <summary>Where a player plans a lounge of his own. The lounge itself is made later, by whoever has asked for the plan.</summary>
public sealed class KyLobbyGuiCreateLounge : MainContentView
{
    private const int PasswordDigits = 4;

    public ScrollView m_scroll = null!;
    public CorrectedInputField correctedInput = null!;
    public TextLabel m_txtNameDisplay = null!, m_txtNameLen = null!, m_txtNameLimit = null!;
    public Button m_btnPass = null!;
    public TextLabel m_txtPassOnOff = null!;
    public DropDown m_dropLabel = null!, m_dropStage = null!, m_dropBgm = null!;
    public Button m_btnCreate = null!;
    public TextLabel m_txtBtnCreate = null!;

    /// <summary>Where the tables tell none.</summary>
    public int m_nameLimit = 20;
    public Button m_btnMinimize = null!;

    /// <summary>
    /// The entries as last offered. The drop-downs are set and read through these lists, so each
    /// list has to match what its drop-down shows.
    /// </summary>
    private List<DropdownInfo<int>> m_labelInfo = [], m_stageInfo = [], m_bgmInfo = [];
    private Action<ReqCreateChatRoom>? m_onFinishedCallback;
    /// <summary>
    /// Empty means a lounge without a password.
    /// </summary>
    private string m_password = "";
    private ReqCreateChatRoom? m_reqCreateChatRoom;
    private bool m_isEditMode;

    /// <param name="aIsEditMode">the last plan is changed</param>
    public void Ready(bool aIsEditMode, Action<ReqCreateChatRoom>? aOnFinishedCallback)
    {
        (m_isEditMode, m_onFinishedCallback) = (aIsEditMode, aOnFinishedCallback);
        // In edit mode the minimize button takes the place of the usual back button; both lead
        // back.
        hideBackButton = aIsEditMode;
        m_btnMinimize.SceneObject.SetActive(aIsEditMode);
    }

    /// <summary>The last plan; none before the first.</summary>
    public ReqCreateChatRoom? GetCreateCustomLoungeInfo() => m_reqCreateChatRoom;

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose()
    {
        if (!SceneObject.ActiveInHierarchy) return;
        WindowsManager.Instance.CloseWindow();
        Back();
    }

    /// <summary>
    /// The choices are loaded first because _initView builds the drop-downs from LoungeChoices.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => LoungeChoices.Load().ThenShow(_initView);

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
        correctedInput.LengthLabel = m_txtNameLen;
        // Trims and checks the name when editing ends. Create checks it again, since it alone
        // decides whether a plan is made.
        correctedInput.OnEndEdit(_ => MainUtility.InputAfterProc(
            correctedInput.Text.Trim(), correctedInput.InputField, m_txtNameLen, m_nameLimit, aIsCheckLineFeed: true, richOn: false));
        m_btnPass.Click.Add(AskForPassword);
        m_btnCreate.Click.Add(Create);
        m_btnMinimize.Click.Add(Back);
    }

    private static void Tell(string message) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_ERROR_TITLE), message, okAction: null, okName: null);

    private void _initView()
    {
        m_scroll.VerticalNormalizedPosition = 1;
        // Has to run before the plan's values are chosen below, because Choose works on the lists
        // that are renewed here.
        _setDropdown();
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH) is { } limits) m_nameLimit = (int)limits.param1;
        correctedInput.LengthLimit = m_nameLimit;
        m_txtNameLimit.Text = $"{m_nameLimit}";
        // Null for a new lounge, and also in edit mode before any plan exists; name and password
        // then start empty.
        ReqCreateChatRoom? plan = m_isEditMode ? m_reqCreateChatRoom : null;
        correctedInput.InputField.Text = plan?.roomName ?? "";
        // Called without a plan too, so that a password left from an earlier visit is cleared.
        _updatePassword(plan?.password ?? "");
        if (plan is not null)
        {
            m_dropLabel.Choose(m_labelInfo, plan.attrId);
            m_dropStage.Choose(m_stageInfo, plan.bgId);
            m_dropBgm.Choose(m_bgmInfo, plan.bgmId);
        }
        m_txtBtnCreate.Text = KyMasterDataText.GetText(
            m_isEditMode ? TEXT_ID_LOBBY.TX_LOBBY_LOUNGE_EDIT_BUTTON : TEXT_ID_LOBBY.TX_LOBBY_LOUNGE_CREATE_BUTTON);
    }

    private void _setDropdown()
    {
        m_dropLabel.Offer(m_labelInfo = LoungeChoices.Subjects());
        m_dropStage.Offer(m_stageInfo = LoungeChoices.Stages());
        m_dropBgm.Offer(m_bgmInfo = LoungeChoices.Music());
    }

    private void _updatePassword(string password)
    {
        m_password = password;
        m_txtPassOnOff.Text = password.Length == 0
            ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMPE_ITEM_PASSWORD_OFF)
            : string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMPE_ITEM_PASSWORD_DISPLAY), password);
    }

    private void AskForPassword()
    {
        string notice = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LOUNGE_CONFIRM_PASSWORD_NOTICE);
        // The window starts from the present password and returns its answer to _updatePassword,
        // which renews field and label together.
        WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(
            new InputPassword.Info(m_password, notice, "", PasswordDigits), _updatePassword);
    }

    private void Create()
    {
        if (!_checkInputTxt()) return;
        // Kept before the callback runs, so GetCreateCustomLoungeInfo already returns the new plan
        // inside it.
        m_reqCreateChatRoom = new ReqCreateChatRoom
        {
            type = ChatType.CHAT_TYPE_PRIVATE,
            attrId = m_dropLabel.Chosen(m_labelInfo),
            password = m_password,
            bgId = m_dropStage.Chosen(m_stageInfo),
            bgmId = m_dropBgm.Chosen(m_bgmInfo),
            joinMax = KyLobbyParam.Instance.ROOM_MEMBER_CAPACITY,
            roomName = correctedInput.Text,
        };
        m_onFinishedCallback?.Invoke(m_reqCreateChatRoom);
    }

    private bool _checkInputTxt()
    {
        if (MainUtility.IsBlank(correctedInput.Text))
        {
            Tell(KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_ERROR_LOUNGE_NAME_EMPTY));
            return false;
        }
        // Measured before CheckInputField is given the field, so the result stands for the name as
        // it was entered. It is reported last: a name that is both invalid and too long brings
        // only the message about invalid text.
        bool isShortEnough = correctedInput.IsLessThanLimit();
        if (!MainUtility.CheckInputField(correctedInput.InputField, m_txtNameLen))
        {
            Tell(KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_ERROR_LOUNGE_NAME_INVALID));
            return false;
        }
        if (!isShortEnough) Tell(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_ERROR_TEXT_LENGTH_EXCEED));
        return isShortEnough;
    }
}
