namespace Vandrix;

/// <summary>Tints its object's renderer as another one's material is coloured.</summary>
public sealed class SameColor : Component
{
    [TemplateField(Required = true)] public Renderer m_source = null!, m_target = null!;

    protected override void AfterFrameStep()
    {
        Material? material = m_source.SharedMaterial;
        if (material != null) m_target.Tint = material.Color with { A = 1 };
    }
}
