namespace Vandrix;

/// <summary>Shows in a lesson's window how much of the task is done.</summary>
public sealed class KyTutorialProgressBar : Component
{
    public Image m_imageProgressBar = null!;
    public TextLabel m_textParam = null!, m_textMaxParam = null!;

    /// <summary>
    /// The greatest number with what stands before it. It waits for the number itself, which some tasks leave out at first.
    /// </summary>
    public SceneObject? m_goMaxParam;
    public float m_progressInter = 8;

    private float m_curProgress, m_targetProgress;
    private string m_paramFormat = "{0}";

    public void SetParamFormat(string aFormat) => m_paramFormat = aFormat;

    public void SetMaxParam(string aMaxStr) => m_textMaxParam.Text = aMaxStr;

    public void SetParam(float aProgress, float aParam)
    {
        m_targetProgress = Math.Clamp(aProgress, 0, 1);
        ShowNumber(string.Format(m_paramFormat, aParam));
    }

    public void SetParam(float aProgress, int aParam)
    {
        m_targetProgress = aProgress;
        ShowNumber(string.Format(m_paramFormat, aParam));
    }

    protected override void EnablingStep() => m_imageProgressBar.FillAmount = m_curProgress = 0;

    protected override void FrameStep()
    {
        if (m_curProgress == m_targetProgress) return;
        m_curProgress = KyGameUtility.CalcInterpolation(m_curProgress, m_targetProgress, m_progressInter, Time.UnscaledDelta);
        m_imageProgressBar.FillAmount = m_curProgress;
    }

    private void ShowNumber(string number)
    {
        m_textParam.Text = number;
        if (m_goMaxParam != null) m_goMaxParam.SetActive(number.Length > 0);
    }
}
