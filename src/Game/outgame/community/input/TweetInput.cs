/*
 * Runs the window in which a post or reply is written, from opening to closing. StartStep wires
 * the events once; Prepare sets up texts, tags and size on opening, and Forget clears the target
 * on closing. PrentTweetId decides between post and reply throughout, so it must be set before the
 * window opens. A tap on the button loads KyMasterDataNgword and then calls Post, which validates
 * and sends. The tags and the text share one box, so a change to either can shorten the text.
 */
using Main.CacheData;
using Main.Sns.Follow;
using Main.Util;

namespace Main.Windows;

/// <summary>
/// Where the player writes a post or a reply. Who opens it sets <see cref="PrentTweetId"/> and <see cref="GuildId"/> first. The
/// result is false when a guild's time line could not take the post.
/// </summary>
public sealed partial class TweetInput : BaseWindowCallback<ETimeLineType, bool>
{
    private const float HeightWithTags = 1010, HeightWithoutTags = 670;

    public Button btnTweet = null!;
    public TextLabel txtTweetBtn = null!;
    public CorrectedInputField inputTweet = null!;
    public TextLabel txtTweetDisplay = null!;
    public TextLabel m_txtTitle = null!, m_txtHint = null!;
    public ColumnLayout m_Window = null!;

    /// <summary>The chosen tags, below the text.</summary>
    public TextLabel txtTag = null!;
    public Tag m_Tag = new();

    /// <summary>The room for the text and the tags.</summary>
    public LayoutElement content = null!;

    /// <summary>The post that is answered; 0 for a new one.</summary>
    public long PrentTweetId { get; set; }

    /// <summary>What the window opens with, once.</summary>
    public string InitialText { get; set; } = "";
    /// <summary>
    /// Read when a guild post is sent. Forget does not reset it, so it keeps its value until an
    /// opener sets another.
    /// </summary>
    public int GuildId { get; set; }

    private static int LengthLimit => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.TIMELINE_TEXT_LIMIT).param1;
    private bool IsReply => PrentTweetId != 0;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        OnOpen.Add(Prepare);
        OnClose.Add(Forget);
        // Post waits for this table to load. If loading fails, nothing is sent and the window
        // stays open with its text.
        btnTweet
            .OnClickUnique(_ => ObservableMasterData.Load<KyMasterDataNgword>().Subscribe(_ => Post(), static _ => { }).BindTo(this))
            .BindTo(this);
        // While typing, just blank text blocks the button. Length is checked later, in the
        // Validate without parameters.
        inputTweet.OnValueChanged(text => btnTweet.Interactable = Validate(text));
        inputTweet.OnEndEdit(_ => checkTextLayoutAndTruncate());
        // The default item serves as the pattern for MakeTags and is itself not shown.
        m_Tag.m_DefaultItem.m_Root.SetActive(false);
        SceneObject.SetActive(false);
    }

    private static bool Validate(string text) => !MainUtility.IsBlank(text);

    /// <summary>Tells if the text is too long.</summary>
    private bool Validate()
    {
        // Blank text within the limit gives false without a message; the message is for length
        // alone.
        if (inputTweet.IsLessThanLimit()) return Validate(inputTweet.Text);
        MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR, TEXT_ID_MAIN.TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
        return false;
    }

    private void Prepare()
    {
        inputTweet.InputField.Text = InitialText;
        // Prefilled text makes the button ready without an edit. Post validates the text again
        // before sending.
        btnTweet.Interactable = InitialText.Length > 0;
        txtTag.Text = "";
        inputTweet.LengthLimit = LengthLimit;
        txtTweetBtn.Text = IsReply ? KyTextSetter.GetComment() : KyTextSetter.GetTweet();
        m_txtTitle.Text = IsReply ? KyTextSetter.GetComment() : KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TIMELINE_POST_TITLE);
        m_txtHint.Text = KyMasterDataText.GetText(
            IsReply ? TEXT_ID_MAIN.TX_TIMELINE_POST_HINT_REPLY
            : item == ETimeLineType.Guild ? TEXT_ID_MAIN.TX_TIMELINE_POST_HINT_GUILD
            : TEXT_ID_MAIN.TX_TIMELINE_POST_HINT);
        // A reply leaves the items of an earlier opening in m_Items, possibly still chosen. That
        // is why hasTags here and PostToFollowers both test IsReply before they use the list.
        if (!IsReply) MakeTags();
        bool hasTags = !IsReply && item != ETimeLineType.Guild && m_Tag.m_Items.Count > 0;
        m_Tag.m_Parent.SetActive(hasTags);
        var board = (RectTransform)m_Window.Transform.Parent!;
        // A new post to followers with three selectable tags gets 1010; a reply, a guild post or
        // an empty tag list gets 670.
        board.SizeDelta = board.SizeDelta with { Y = hasTags ? HeightWithTags : HeightWithoutTags };
        // The tag row and the board have just changed, so the layout is updated a frame later.
        this.CallAfterOneFrame(m_Window.UpdateLayout);
    }

    /// <summary>
    /// Makes the next opening a new, empty post unless its opener sets these again.
    /// </summary>
    private void Forget()
    {
        PrentTweetId = 0;
        InitialText = "";
    }

    /// <summary>
    /// Rebuilds the row for each new post, so no choice from the last one survives. The old copies
    /// are destroyed before the list that refers to them is cleared.
    /// </summary>
    private void MakeTags()
    {
        foreach (SNSTweetTagComponent old in m_Tag.m_Items) Destroy(old.m_Root);
        m_Tag.m_Items.Clear();
        foreach (KyMasterDataExItemTweetTagRecord record in KyMasterDataExItemTweetTag.Instance.GetSelectableRecords())
        {
            SNSTweetTagComponent tag = Copy(m_Tag.m_DefaultItem, m_Tag.m_DefaultItem.Transform.Parent!);
            tag.m_Root.SetActive(true);
            tag.Data = record;
            tag.m_Text.Text = record.ViewText;
            tag.m_ImageColor.Enabled = false;
            tag.m_Button.Click.Add(() =>
            {
                // Flips the choice and gives the mark the same value, so the two cannot differ:
                // from false, both become true.
                tag.m_ImageColor.Enabled = tag.Enable = !tag.Enable;
                ShowTags();
            });
            m_Tag.m_Items.Add(tag);
        }
    }

    private void ShowTags()
    {
        txtTag.Text = string.Join(' ', m_Tag.m_Items.Where(static tag => tag.Enable).Select(static tag => tag.m_Text.Text));
        // Another tag can take a further line, which leaves less room for the text.
        checkTextLayoutAndTruncate();
    }

    /// <summary>Text and tags share the box: the text loses its end until both fit.</summary>
    private void checkTextLayoutAndTruncate()
    {
        // With a content height of 400, spacing of 10 and tags of 40, the text may take 350.
        // Characters are cut from the end one at a time until it fits, or until none are left,
        // which ends the loop even if the tags alone are too tall. The room is worked out once, as
        // the loop does not change the tags.
        float room = content.PreferredHeight - m_Window.Spacing.Y - txtTag.PreferredHeight;
        while (inputTweet.Text.Length > 0 && txtTweetDisplay.PreferredHeight > room) inputTweet.InputField.Text = inputTweet.Text[..^1];
    }

    /// <summary>The row of tags.</summary>
    [TemplateRecord]
    public sealed class Tag
    {
        public SceneObject m_Parent = null!;
        public SNSTweetTagComponent m_DefaultItem = null!;
        /// <summary>
        /// Filled by MakeTags at run time, in the order of the selectable records.
        /// </summary>
        [NotInTemplate] public List<SNSTweetTagComponent> m_Items = [];
    }
}
