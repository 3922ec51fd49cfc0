namespace Vandrix;

/// <summary>On a hero's shell: the model of the flyer that hunts for it.</summary>
public sealed class KyHeroActionEagleControlParam : Component
{
    public SceneObject m_TemplateEagle = null!;

    public SceneObject TemplateEagle => m_TemplateEagle;
}
