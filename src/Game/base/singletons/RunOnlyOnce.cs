namespace Vandrix;

/// <summary>Hides its object after the object's first start: all on it runs once.</summary>
public sealed class RunOnlyOnce : Component
{
    [TemplateField] private bool m_ForceRun;

    protected override void CreationStep()
    {
        if (m_ForceRun && !SceneObject.ActiveSelf) SceneObject.SetActive(true);
    }

    protected override void StartStep() => SceneObject.SetActive(false);
}
