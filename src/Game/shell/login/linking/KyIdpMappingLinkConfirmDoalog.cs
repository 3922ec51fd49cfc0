using Network.WebSocket;

namespace Vandrix;

/// <summary>Shows what the player gives up by choosing one of two accounts, and asks once more.</summary>
public sealed class KyIdpMappingLinkConfirmDoalog : Component
{
    public SceneObject m_goDeleteInfo = null!, m_goDateOverwriteRoot = null!, m_goDateRevertRoot = null!;
    public TextLabel m_txtName = null!, m_txtDateRevert = null!;
    public Image m_imgRank = null!;
    public Button m_btnMapping = null!, m_btnCancel = null!;

    private Action? m_callbackMapping, m_callbackCancel;

    /// <param name="aIsOverwrite">this device's account is kept, and the linked one given up</param>
    public void SetData(
        bool aIsOverwrite, KyIdpMappingLinkInfo overwrite, KyIdpMappingLinkInfo? revert, Action? onMapping, Action? onCancel)
    {
        (m_callbackMapping, m_callbackCancel) = (onMapping, onCancel);
        KyIdpMappingLinkInfo? lost = aIsOverwrite ? revert : overwrite;
        m_goDeleteInfo.SetActive(lost is not null);
        if (lost is null) return;
        m_txtName.Text = lost.Name;
        m_imgRank.ShowLoaded(lost.Rank.RankPath()).BindTo(this);
        m_goDateOverwriteRoot.SetActive(!aIsOverwrite);
        m_goDateRevertRoot.SetActive(aIsOverwrite);
        if (aIsOverwrite) m_txtDateRevert.Text = lost.LastLoginDate.Format09();
    }

    /// <summary>As a tap on its button.</summary>
    public void Cancel() => m_callbackCancel?.Invoke();

    protected override void StartStep()
    {
        m_btnMapping.Click.Add(() => m_callbackMapping?.Invoke());
        m_btnCancel.Click.Add(Cancel);
    }
}
