namespace Vandrix;

/// <summary>Lets the back key press a button, also one that is switched off.</summary>
public sealed class AndroidBackKeyChecker : Component
{
    public Button? m_button;

    protected override void StartStep()
    {
        if (!YbUtility.HasBackKey || m_button == null) Enabled = false;
    }

    protected override void FrameStep()
    {
        if (YbUtility.IsPushAndroidBackKey()) m_button!.Click.Raise();
    }
}
