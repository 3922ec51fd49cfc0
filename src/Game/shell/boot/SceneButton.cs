namespace Boot;

/// <summary>Switches the button on its object off while the scene that it leads to is not part of the game, and says so.</summary>
[Requires(typeof(Button))]
[TemplateArguments(nameof(m_scene))]
public sealed class SceneButton : Component
{
    public string m_scene = "";

    /// <summary>What the scene is to show is chosen on the home's screens.</summary>
    public bool m_isForHome;

    /// <summary>The one is shown while the scene is missing, the other while it is there.</summary>
    public SceneObject? m_whenMissing, m_whenThere;

    protected override void CreationStep()
    {
        bool exists = Scenes.Exists(m_scene) && !m_isForHome;
        GetComponent<Button>()!.Interactable = exists;
        if (m_whenMissing != null) m_whenMissing.SetActive(!exists);
        if (m_whenThere != null) m_whenThere.SetActive(exists);
    }
}
