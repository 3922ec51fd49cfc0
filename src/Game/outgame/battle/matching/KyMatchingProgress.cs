namespace Vandrix;

/// <summary>The text that grows step by step, from the wait for a match until its battle has loaded.</summary>
public sealed class KyMatchingProgress : Singleton<KyMatchingProgress>
{
    public TextLabel m_txtProgress = null!;

    private string m_progressChar = "";

    public static void SetVisible(bool aVisible)
    {
        if (!IsValid) return;
        Instance.m_txtProgress.SceneObject.SetActive(aVisible);
        if (aVisible) Instance.m_progressChar = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_PROGRESS_CHAR);
    }

    public static void Clear()
    {
        if (IsValid) Instance.m_txtProgress.Text = "";
    }

    public static void AddProgress()
    {
        if (IsValid) Instance.m_txtProgress.Text += Instance.m_progressChar;
    }
}
