namespace Vandrix;

/// <summary>Shows the host's entries to whoever is the host when the menu opens.</summary>
public sealed class KyConfigMenuLobbyController : Component
{
    private KyConfigMenuContentEnable[]? m_contentEnableList;

    protected override void CreationStep() => LoungeEntries.OnOpen(this, _ =>
    {
        m_contentEnableList ??= KyConfigMenueWindow.Instance.GetComponentsInChildren<KyConfigMenuContentEnable>(includeInactive: true);
        foreach (KyConfigMenuContentEnable content in m_contentEnableList)
            if (content.IsEnableLobbyHostOnly()) content.SceneObject.SetActive(content.IsVisible());
    });
}
