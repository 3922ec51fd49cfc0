/*
 * Fills the cards and passes taps on. StartStep adds the listeners once, and they read the
 * callback fields at the moment of the tap, so SetData can be called anew for each opening without
 * adding further listeners.
 */
using Network.WebSocket;

namespace Vandrix;

/// <summary>The cards of the two accounts between which the player chooses: that of this device, and the linked one.</summary>
public sealed class KyIdpMappingLinkData : Component
{
    public TextLabel m_txtNameOverwrite = null!, m_txtNameRevert = null!, m_txtDateRevert = null!;
    public Image m_imgRankOverwrite = null!, m_imgRankRevert = null!;
    public Button m_btnOverwrite = null!, m_btnRevert = null!;
    public SceneObject m_goRevert = null!, m_goRevertNoData = null!;

    private Action? m_callbackOverwrite, m_callbackRevert;

    /// <param name="revert">none: nothing is linked yet</param>
    public void SetData(KyIdpMappingLinkInfo overwrite, KyIdpMappingLinkInfo? revert, Action? onOverwrite, Action? onRevert)
    {
        (m_callbackOverwrite, m_callbackRevert) = (onOverwrite, onRevert);
        // Just one of these two is shown, depending on whether there is a linked account.
        m_goRevert.SetActive(revert is not null);
        m_goRevertNoData.SetActive(revert is null);
        m_txtNameOverwrite.Text = overwrite.Name;
        m_imgRankOverwrite.ShowLoaded(overwrite.Rank.RankPath()).BindTo(this);
        // Nothing more to fill: name, rank and date of the linked card come from revert.
        if (revert is null) return;
        m_txtNameRevert.Text = revert.Name;
        m_imgRankRevert.ShowLoaded(revert.Rank.RankPath()).BindTo(this);
        m_txtDateRevert.Text = revert.LastLoginDate.Format09();
    }

    protected override void StartStep()
    {
        m_btnOverwrite.Click.Add(() => m_callbackOverwrite?.Invoke());
        m_btnRevert.Click.Add(() => m_callbackRevert?.Invoke());
    }
}
