namespace Vandrix;

/// <summary>On a hero's shell: the models of its six flyers.</summary>
public sealed class KyHeroActionFunnelControlParam : Component
{
    public FormationType m_type;
    public List<SceneObject> m_TemplateFunnels = [];

    /// <summary>One model for all, one for each pair, or one for each.</summary>
    public enum FormationType { Single, Symmetrical, Diff6 }

    public SceneObject? GetTemplateFunnel(int wing_id) => m_TemplateFunnels.ElementAtOrDefault(m_type switch
    {
        FormationType.Diff6 => wing_id,
        FormationType.Symmetrical => wing_id / 2,
        _ => 0,
    });
}
