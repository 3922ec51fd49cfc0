using static Vandrix.SystemTextMaster.SystemTextId;

namespace Vandrix;

/// <summary>Tells that an account could not be linked.</summary>
public sealed class KyldpMappingErrorDialog : LinkingDialog<KyldpMappingErrorDialog>
{
    private Action? m_cbMappingFail;

    public static bool OpenIdpMappingFail(Action aCallback)
    {
        if (!IsValid) return false;
        Instance.m_cbMappingFail = aCallback;
        Instance.m_txtOk.Text = Text(Okay);
        Instance.m_btnOk.SceneObject.SetActive(true);
        Instance.Show(Text(Failed), Text(TX_HOME_SAVE_LINK_NA_TEXT00));
        return true;
    }

    public static void Close()
    {
        if (IsValid) Instance.LeaveSlowly();
    }

    public static bool IsClose() => IsValid && Instance.WidgetState == EWidgetState.Close;

    /// <returns>false when the dialog is not open, and the press is for somebody else</returns>
    public static bool PressBackKey()
    {
        if (!IsValid || !Instance.IsShown) return false;
        Instance.OnOk();
        return true;
    }

    public void OnOk()
    {
        if (!IsShown) return;
        LeaveSlowly();
        Answer(ref m_cbMappingFail);
    }
}
