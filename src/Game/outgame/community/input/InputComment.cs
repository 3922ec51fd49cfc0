using Main.Util;

namespace Main.Windows;

/// <summary>Lets the player change a text, and hands it back. It is opened with the text and its longest length.</summary>
public sealed class InputComment : BaseWindowCallback<Tuple<string, int>, string>
{
    public CorrectedInputField m_inputComment = null!;
    public Button m_btnSubmit = null!;
    public ScrollView m_scroolRect = null!;

    private string m_prevComment = "";
    private int m_commentLimit;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnSubmit.Click.Add(Submit);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Tuple<string, int> aCommentAndLimit)
    {
        (m_prevComment, m_commentLimit) = aCommentAndLimit;
        m_scroolRect.VerticalNormalizedPosition = 1;
        m_inputComment.LengthLimit = m_commentLimit;
        MainUtility.InputAfterProc(m_prevComment, m_inputComment.InputField, null, m_commentLimit, aIsCheckLineFeed: false, richOn: false);
    }

    private void Submit()
    {
        if (!_checkInputTxt()) return;
        DoSubmitDelegate(m_inputComment.Text);
        Close();
    }

    /// <summary>Words that must not be shown stay in the field, masked.</summary>
    private bool _checkInputTxt()
    {
        if (m_inputComment.Text.Length == 0 || MainUtility.CheckInputField(m_inputComment.InputField, null)) return true;
        MainUtility.Tell(TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_ERROR_TITLE, TEXT_ID_MAIN.TX_GUILD_TOP_COMMENT_ERROR_MSG);
        return false;
    }
}
