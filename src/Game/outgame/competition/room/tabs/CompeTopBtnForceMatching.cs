namespace Main.Competition;

/// <summary>A button that players never see.</summary>
public sealed class CompeTopBtnForceMatching : Component
{
    public Button m_btnForceMatching = null!;

    protected override void StartStep() => SceneObject.SetActive(false);
}
