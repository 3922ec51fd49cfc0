namespace Vandrix;

/// <summary>Tells that stages are kept on this device alone.</summary>
public sealed class KyStageMakerUiLocalSaveModeIcon : Singleton<KyStageMakerUiLocalSaveModeIcon>
{
    [TemplateField(Required = true)] public SceneObject m_goIcon = null!;

    public void SetVisible(bool isVisible) => m_goIcon.SetActive(isVisible);
}
