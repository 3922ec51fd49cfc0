namespace Vandrix;

/// <summary>The fade of any renderer.</summary>
public sealed class KySmRendererFade : MaterialFade
{
    public Renderer? m_renderer;

    protected override Renderer? Faded => m_renderer;
}
