/*
 * Writes m_bias into the materials of the renderers that StartStep gathers. A bias set before that
 * is only kept, and StartStep then applies it.
 */
namespace Vandrix;

/// <summary>Makes the pictures on all below it softer, or with a negative bias sharper.</summary>
public sealed class YbMipmapBiasSetter : Component
{
    private static readonly int m_shaderPropID_MipBias = Shader.PropertyId("_MipBias");

    public float m_bias;

    private Renderer[] m_renderers = [];

    /// <summary>
    /// Copies the number only: the materials of aDst follow at its next SetBias.
    /// </summary>
    public void CopyParam(YbMipmapBiasSetter aDst) => aDst.m_bias = m_bias;

    public void SetBias(float aBias)
    {
        m_bias = aBias;
        SetBias();
    }

    public void SetBias()
    {
        foreach (Renderer renderer in m_renderers)
            foreach (Material? material in renderer.Materials)
                if (material != null) material.SetFloat(m_shaderPropID_MipBias, m_bias);
    }

    protected override void StartStep()
    {
        m_renderers = GetComponentsInChildren<Renderer>();
        SetBias();
    }
}
