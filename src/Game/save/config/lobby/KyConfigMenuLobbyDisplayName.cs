/*
 * Flips the names over the heroes at each tap. The flag lives only in this component and is not
 * saved, so a new one starts with true.
 */
namespace Vandrix;

/// <summary>Whether names stand over the heroes. Each lounge begins with them.</summary>
public sealed class KyConfigMenuLobbyDisplayName : KyConfigMenuContentBase
{
    public TextLabel m_txtValue = null!;
    private bool m_isDisplayName = true;

    public void OnSwitch()
    {
        m_isDisplayName = !m_isDisplayName;
        Show();
        // The flag and its label have already changed by now, even if there is no name manager to
        // follow them.
        if (!KyLobbyGuiPlayerNameManager.IsValid) return;
        if (m_isDisplayName)
        {
            // The force flag is lifted before showing, and set only after hiding.
            KyLobbyGuiPlayerNameManager.Instance.IsForceHidePlayerName = false;
            KyLobbyGuiPlayerNameManager.ShowPlayerName();
        }
        else
        {
            KyLobbyGuiPlayerNameManager.HidePlayerName();
            KyLobbyGuiPlayerNameManager.Instance.IsForceHidePlayerName = true;
        }
    }

    protected override void _onStart() => Show();

    private void Show() => ConfigRows.ShowFlag(m_txtValue, m_isDisplayName, ConfigRows.OnOffText(m_isDisplayName));
}
