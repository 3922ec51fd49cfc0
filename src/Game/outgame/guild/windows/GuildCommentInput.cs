/*
 * Lets the player edit the comment for one guild and sends it to the server. BeforeOpen takes the
 * guild and the present comment and sets the length limit; Submit compares, checks and sends, then
 * gives the new text to the caller and closes. StartStep registers the window with the Manager and
 * leaves it inactive.
 */
using Main.Community.UserGuild;
using message;
using Network.WebSocket;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>
/// The line that the player shows to the members of a guild. It is opened with the present one; the answer is the new one.
/// </summary>
public sealed class GuildCommentInput : BaseWindowCallback<(Guild, string), string>
{
    public Util.CorrectedInputField m_inputComment = null!;
    public TextLabel m_txtCommentLen = null!, m_txtCommentLimit = null!;
    public Button m_btnSubmit = null!;
    private Guild m_guild = null!;
    private string m_prevComment = "";
    private int m_commentLimit;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_inputComment.LengthLabel = m_txtCommentLen;
        m_btnSubmit.OnClickUnique(_ => Submit()).BindTo(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Guild, string) item)
    {
        (m_guild, m_prevComment) = item;
        m_commentLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH).param5;
        m_inputComment.LengthLimit = m_commentLimit;
        m_txtCommentLimit.Text = $"{m_commentLimit}";
        MainUtility.InputAfterProc(m_prevComment, m_inputComment.InputField, m_txtCommentLen, m_commentLimit, true, false);
    }

    private void Submit()
    {
        string text = m_inputComment.Text;
        // An unchanged text closes the window without a request, a check or an answer to the
        // caller.
        if (text == m_prevComment)
        {
            Close();
            return;
        }
        if (!IsValid()) return;
        ObservableSocket.Request(new ReqSetGuildUserMessage { guildId = m_guild.guildId, guildUserMessage = text })
            .HoldTaps()
            .Subscribe(_ =>
            {
                // The caller hears of the text after the server has accepted it, and before the
                // window closes.
                DoSubmitDelegate(text);
                Close();
            }, error =>
            {
                GuildUtility.DispErrorAndBackIfNotJoin(m_guild, error);
                Close();
            })
            .BindTo(this);
    }

    /// <summary>An empty comment is one, too.</summary>
    private bool IsValid()
    {
        if (!m_inputComment.IsLessThanLimit())
        {
            MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return false;
        }
        // The order lets an empty text through before CheckInputField sees it; a text of 3
        // characters has to pass that check, or the dialog follows.
        if (m_inputComment.Text.Length == 0 || MainUtility.CheckInputField(m_inputComment.InputField, null)) return true;
        MainUtility.Tell(TX_MAIN_COMMON_WINDOW_ERROR_TITLE, TX_GUILD_TOP_COMMENT_ERROR_MSG);
        return false;
    }
}
