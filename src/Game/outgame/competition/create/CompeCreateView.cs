/*
 * Runs the form with which a player or an operator sets up a competition. Ready hands in the known
 * competitions and the maintenance data before the form is shown; BeforeDisplay then loads the
 * master data and texts and calls Prepare, which sets limits, restores the last values and
 * refreshes the labels. StartStep connects the inputs and buttons, and the create button leads to
 * the checks and the request. Chosen values stay in the selectors and fields until CurrentSettings
 * or MakeRoom reads them, while the password, the prizes and the cost are kept in members.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using static Main.CacheData.ObservableUserData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Competition;

/// <summary>The form for a competition of one's own. It remembers what the player has chosen last.</summary>
public sealed partial class CompeCreateView : MainContentView
{
    private const int PasswordDigits = 4;

    public ScrollView m_scroll = null!;

    /// <summary>The editor of the rules. Without it the rules are the saved ones.</summary>
    public Battle.Common.RegulationView? m_viewCustom;
    public Util.CorrectedInputField m_inputName = null!, m_inputComment = null!;
    public TextLabel m_txtNameLen = null!, m_txtNameLimit = null!, m_txtCommentLen = null!, m_txtCommentLimit = null!;
    public MultiLineInputFieldResizer m_resizerComment = null!;
    public Button m_btnPass = null!, m_btnCustom = null!, m_btnPrize = null!, m_btnCreate = null!;
    public TextLabel m_txtPassOnOff = null!, m_txtCustomOnOff = null!, m_txtCost = null!;

    /// <summary>What the player pays: nothing for the operators' competitions.</summary>
    private int m_cost;

    /// <summary>Four digits, or empty.</summary>
    private string m_password = "";

    /// <summary>It belongs to the window in which the prizes are chosen.</summary>
    private CompePrizeList m_prizeList = null!;
    /// <summary>
    /// Read from master data in Prepare; Fill needs them, so they are set before _loadAndInit.
    /// </summary>
    private int m_nameLimit, m_commentLimit;

    /// <summary>A new competition has to find a time among them.</summary>
    private List<CompeInfoItem> m_compeInfoList = [];

    /// <summary>When the form was opened.</summary>
    private DateTime m_baseTime;
    private structure.MaintenanceData m_maintenanceData = new();

    private static BattleRegulationList Rules => BattleRegulationHolderCurrent.BattleRegulationListFix();

    /// <summary>
    /// Call this before the form is shown, as IsOpen judges the starts by both. Missing maintenance
    /// data becomes an empty record, which spares the later code a null check.
    /// </summary>
    public void Ready(List<CompeInfoItem> aCompeInfoList, structure.MaintenanceData? aMaintenanceData) =>
        (m_compeInfoList, m_maintenanceData) = (aCompeInfoList, aMaintenanceData ?? new());

    /// <summary>
    /// Prepare waits for all five loads, because it reads required records and texts at once.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataAll>(),
            Load<KyMasterDataCustomRule>(),
            Load<KyMasterDataCompeReward>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            LoadText(TEXT_GROUP_INDEX.NETWORK))
        .ThenShow(_ => Prepare());

    /// <summary>
    /// Only the label for the rules is refreshed; the form is not prepared again, so its inputs
    /// stay.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) => _updateCustomOnOff();

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        _saveSettings();
        return base.OnBackButton(preview);
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_inputName.LengthLabel = m_txtNameLen;
        m_inputComment.InputField.ValueChanged.Add(m_resizerComment.SetData);
        m_inputComment.LengthLabel = m_txtCommentLen;
        m_btnPass.Click.Add(AskForPassword);
        m_btnCustom.Click.Add(EditRules);
        m_btnPrize.Click.Add(() => WindowsManager.Instance.Show<CompeSelectPrize, bool, CompePrizeList>(
            Rules.Is2on2(), prizes => _updateCost(prizes.GetCost())));
        m_btnCreate.OnClickUnique(_ => _onClickCreate()).BindTo(this);
        this.OpenListsAtChosen();
        // A longer battle ends later and may run into the maintenance, so the starts are judged
        // again.
        m_dropCompeTime.ValueChanged.Add(_ => _setDropdownEntryTime());
        m_dropEntryTime.ValueChanged.Add(_updateEntryTimeDisplay);
        // Choosing one limit pushes the other so that lowest <= highest. With positions 2 and 4,
        // raising the lowest to 6 moves the highest to 6 as well. Positions can stand for ranks
        // because both selectors offer the same list.
        m_dropRankMin.ValueChanged.Add(lowest => m_dropRankMax.Value = Math.Max(m_dropRankMax.Value, lowest));
        m_dropRankMax.ValueChanged.Add(highest => m_dropRankMin.Value = Math.Min(m_dropRankMin.Value, highest));
    }

    private static void SetLimit(Util.CorrectedInputField field, TextLabel label, int limit)
    {
        field.LengthLimit = limit;
        label.Text = $"{limit}";
    }

    private void Prepare()
    {
        // Must precede _loadAndInit, where the starts are judged from this time.
        m_baseTime = ServerDateTime.Now();
        m_scroll.VerticalNormalizedPosition = 1;
        m_goEntryTime.SetActive(!IsOperationAccount());
        m_goOpenTime.SetActive(IsOperationAccount());
        KyMasterDataAllRecord limits = KyMasterDataAll.GetRequired(COMPE_TEXT_LIMIT);
        (m_nameLimit, m_commentLimit) = ((int)limits.param1, (int)limits.param2);
        SetLimit(m_inputName, m_txtNameLimit, m_nameLimit);
        SetLimit(m_inputComment, m_txtCommentLimit, m_commentLimit);
        // Rules reads the current holder, so the switch comes before _updateCustomOnOff.
        BattleRegulationSwitchHolder(EBattleRegulationEditType.Compe);
        _loadAndInit();
        // _loadAndInit has set the password and the prize list, which these labels and the cost
        // depend on.
        _updatePassOnOff();
        _updateCustomOnOff();
        _updateCost(m_prizeList.GetCost());
    }

    private void AskForPassword() => WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(
        new(m_password, GetText(TX_COMPE_CREATE_PASSWORD_NOTICE), "", PasswordDigits),
        password =>
        {
            m_password = password;
            _updatePassOnOff();
        });

    private void EditRules()
    {
        if (m_viewCustom == null) return;
        BattleRegulationHolderCurrent.Revert();
        m_viewCustom.Show(EBattleRegulationEditType.Compe, aIsTabEnable: false);
    }

    private void _updatePassOnOff() => m_txtPassOnOff.Text = m_password.Length == 0
        ? GetText(TX_COMPE_ITEM_PASSWORD_OFF)
        : string.Format(GetText(TX_COMPE_ITEM_PASSWORD_DISPLAY), m_password);

    private void _updateCustomOnOff()
    {
        bool hasRules = Rules.regulations.Exists(static rule => rule.enabled);
        m_txtCustomOnOff.Text = GetText(hasRules ? TX_COMPE_ITEM_CUSTOM_ON : TX_COMPE_ITEM_CUSTOM_OFF);
    }

    private void _updateCost(int aCost)
    {
        // _onClickCreate compares and shows m_cost, so 0 lets operators past the balance check.
        m_cost = IsOperationAccount() ? 0 : aCost;
        m_txtCost.Text = $"{aCost:N0}";
    }
}
