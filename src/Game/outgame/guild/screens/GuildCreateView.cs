/*
 * Runs one form for founding a guild and for changing one. Ready sets the mode and the guild, and
 * has to come before BeforeDisplay, which loads the icon table, builds the option lists, sets the
 * length limits and fills in the values. That order matters, as filling chooses among the options
 * just built and looks up the emblem. StartStep wires the controls, and the submit button leads to
 * _onClickCreate or _onClickEdit, which read the same fields and lists.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

/// <summary>Founds a guild, or changes one.</summary>
public sealed partial class GuildCreateView : MainContentView
{
    public ScrollView m_scroll = null!;
    public TextLabel m_txtTitle = null!, m_txtInfo = null!;
    public Util.CorrectedInputField m_inputName = null!, m_inputShortName = null!, m_inputDescription = null!, m_inputNotice = null!;
    public TextLabel m_txtNameLen = null!, m_txtShortNameLen = null!, m_txtDescriptionLen = null!, m_txtNoticeLen = null!;
    public TextLabel m_txtNameLimit = null!, m_txtShortNameLimit = null!, m_txtDescriptionLimit = null!, m_txtNoticeLimit = null!;
    public MultiLineInputFieldResizer m_resizerDescription = null!, m_resizerNotice = null!;
    public GuildIconComponent m_guildIcon = null!;
    public Button m_btnIcon = null!, m_btnSubmit = null!;
    public TextLabel m_txtSubmit = null!;
    public DropDown m_dropCondition = null!, m_dropRank = null!, m_dropHideMember = null!;

    [NotInTemplate] public EInputType m_inputType;

    /// <summary>The caller's record, which takes over what has been changed.</summary>
    [NotInTemplate] public Guild? m_targetGuild;

    /// <summary>
    /// The handlers in StartStep read these when they run, so limits set later by SetLimits still
    /// reach them.
    /// </summary>
    private int m_nameLimit, m_shortNameLimit, m_descriptionLimit, m_noticeLimit;
    /// <summary>
    /// Each entry pairs a caption with the value that goes into the request. Choosing and reading
    /// back both go through these lists.
    /// </summary>
    private List<DropdownInfo<int>> m_conditionInfo = [], m_rankInfo = [];
    private List<DropdownInfo<bool>> m_hideMemberInfo = [];

    public enum EInputType { Create = 0, Edit = 1 }

    private bool IsEdit => m_inputType == EInputType.Edit;

    public void Ready(EInputType aInputType, Guild? aTargetGuild) => (m_inputType, m_targetGuild) = (aInputType, aTargetGuild);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ObservableMasterData
        .Load<KyMasterDataExItemGuildIcon>()
        .ThenShow(_ =>
        {
            m_scroll.VerticalNormalizedPosition = 1;
            _setDropdown();
            SetLimits();
            // Founding takes the same path with a blank record, so both modes set every control
            // and nothing remains from an earlier display.
            if (IsEdit) Fill(m_targetGuild!);
            else Fill(new Guild { joinType = Guild.JoinType.FREE });
            m_txtTitle.Text = Text(IsEdit ? TX_GUILD_EDIT_MENU_TITLE : TX_GUILD_CREATE_MENU_TITLE);
            m_txtInfo.Text = Text(IsEdit ? TX_GUILD_EDIT_INFO_01 : TX_GUILD_CREATE_INFO_01);
            m_txtSubmit.Text = Text(IsEdit ? TX_GUILD_EDIT_SUBMIT : TX_GUILD_CREATE_SUBMIT);
        });

    protected override void StartStep()
    {
        base.StartStep();
        this.OpenListsAtChosen();
        m_inputName.LengthLabel = m_txtNameLen;
        m_inputShortName.LengthLabel = m_txtShortNameLen;
        m_inputDescription.LengthLabel = m_txtDescriptionLen;
        m_inputNotice.LengthLabel = m_txtNoticeLen;
        // While typing, the resizer gets the text as it stands; when editing ends, it gets what
        // InputAfterProc returns.
        m_inputDescription.InputField.ValueChanged.Add(m_resizerDescription.SetData);
        m_inputDescription.OnEndEdit(text => m_resizerDescription.SetData(
            MainUtility.InputAfterProc(text, m_inputDescription.InputField, m_txtDescriptionLen, m_descriptionLimit, false, false)));
        m_inputNotice.InputField.ValueChanged.Add(m_resizerNotice.SetData);
        m_inputNotice.OnEndEdit(text => m_resizerNotice.SetData(
            MainUtility.InputAfterProc(text, m_inputNotice.InputField, m_txtNoticeLen, m_noticeLimit, true, false)));
        // The picked id goes to ShowIcon and lives in m_guildIcon only; the guild's record changes
        // after a successful submit.
        m_btnIcon.Click.Add(() => WindowsManager.Instance.Show<GuildSelectIcon, int, int>(m_guildIcon.Item.GuildIcon?.id ?? 0, ShowIcon));
        // The mode is read at each press, since Ready can change it after the button was wired.
        m_btnSubmit.OnClickUnique(_ =>
        {
            if (IsEdit) _onClickEdit();
            else _onClickCreate();
        }).BindTo(this);
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    /// <summary>
    /// Runs on each display, because the highest rank and the edited guild's own rank can differ
    /// from the last time.
    /// </summary>
    private void _setDropdown()
    {
        m_conditionInfo = ((Guild.JoinType[])[Guild.JoinType.FREE, Guild.JoinType.APPROVAL, Guild.JoinType.STOP])
            .Select(static type => (GuildUtility.GetJoinTypeToString(type), (int)type))
            .Number();
        // A limit of 20 gives 21 entries, 0 to 20, where 0 asks for no rank. A guild being edited
        // with a joinRank of 25 gets that as a 22nd entry, so Fill can choose it and saving does
        // not change it.
        int highest = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.BATTLE_RANK_LIMIT).param1;
        List<int> ranks = [.. Enumerable.Range(0, highest + 1)];
        // A guild keeps its condition also when that is not offered any more.
        if (IsEdit && m_targetGuild!.joinRank > highest) ranks.Add(m_targetGuild.joinRank);
        m_rankInfo = ranks.Select(static rank => (GuildUtility.GetJoinRankToString((BattleRank)rank), rank)).Number();
        m_hideMemberInfo =
        [
            new(0, Text(TX_GUILD_CREATE_MEMBER_PUBLIC), false),
            new(1, Text(TX_GUILD_CREATE_MEMBER_PRIVATE), true),
        ];
        m_dropCondition.Offer(m_conditionInfo);
        m_dropRank.Offer(m_rankInfo);
        m_dropHideMember.Offer(m_hideMemberInfo);
    }

    private void SetLimits()
    {
        // Without this master record the limits keep the values they had.
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH) is { } limits)
        {
            (m_nameLimit, m_shortNameLimit) = ((int)limits.param1, (int)limits.param2);
            (m_descriptionLimit, m_noticeLimit) = ((int)limits.param3, (int)limits.param4);
        }
        SetLimit(m_inputName, m_txtNameLimit, m_nameLimit);
        SetLimit(m_inputShortName, m_txtShortNameLimit, m_shortNameLimit);
        SetLimit(m_inputDescription, m_txtDescriptionLimit, m_descriptionLimit);
        SetLimit(m_inputNotice, m_txtNoticeLimit, m_noticeLimit);

        // Sets the field's limit and its label from the same number, so the player reads the limit
        // that applies.
        static void SetLimit(Util.CorrectedInputField field, TextLabel label, int limit)
        {
            field.LengthLimit = limit;
            label.Text = $"{limit}";
        }
    }

    /// <summary>
    /// Needs the lists from _setDropdown, as the drop-downs are set by value. The two long texts go
    /// in through their resizers, the names straight into the input fields.
    /// </summary>
    private void Fill(Guild guild)
    {
        m_inputName.InputField.Text = guild.Name();
        m_inputShortName.InputField.Text = guild.ShortName();
        m_resizerDescription.Init(guild.Description());
        m_resizerNotice.Init(guild.Notice());
        ShowIcon(guild.iconId);
        m_dropCondition.Choose(m_conditionInfo, (int)guild.joinType);
        m_dropRank.Choose(m_rankInfo, guild.joinRank);
        m_dropHideMember.Choose(m_hideMemberInfo, guild.isHideMember);
    }

    /// <summary>
    /// Serves Fill and the icon window alike, and the item made here is where the submit reads the
    /// icon id. An id that the table lacks becomes the first emblem. Rank 0 asks for no badge,
    /// though GUILD_ICON_RANK_VISIBILITY can still impose one.
    /// </summary>
    private void ShowIcon(int id) => m_guildIcon.SetData(new GuildIconItem(id, false, 0, null));
}
