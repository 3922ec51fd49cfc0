/*
 * Keeps one multisampled framebuffer with color and depth, to be drawn into in place of a texture.
 * Of hands it out in the texture's size, and Resolve later brings its samples together in the
 * texture. Resolve needs an Of before it and a texture of the same size.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>A target that looks at each pixel several times, so that edges come out smooth when it is put into a texture.</summary>
internal sealed class SmoothTarget(GL gl)
{
    private GpuTarget? _target;
    private (TextureFormat Format, int Samples) _kind;
    private uint _color, _depth;

    /// <summary>One of the size of the texture that its picture will go to.</summary>
    public GpuTarget Of(GpuTarget texture, TextureFormat format, int samples)
    {
        if (_target is { } have && have.Width == texture.Width && have.Height == texture.Height && _kind == (format, samples)) return have;
        _kind = (format, samples);
        // The names are made once; another size, format or number of samples only gives them new
        // storage.
        if (_target is null) (_color, _depth) = (gl.GenRenderbuffer(), gl.GenRenderbuffer());
        uint framebuffer = _target?.Framebuffer ?? gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Attach(_color, FramebufferAttachment.ColorAttachment0,
            format == TextureFormat.RgbaHalf ? InternalFormat.Rgba16f : InternalFormat.Rgba8, texture, samples);
        Attach(_depth, FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8, texture, samples);
        // Color and depth are 0 because they are renderbuffers here, which a shader cannot read as
        // textures.
        return _target = texture with { Framebuffer = framebuffer, Color = 0, Depth = 0 };
    }

    public void Resolve(GpuTarget texture, bool withDepth)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _target!.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, texture.Framebuffer);
        ClearBufferMask what = withDepth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit;
        // Samples can only be resolved between rectangles of equal size, and depth only with
        // Nearest. Both framebuffers stay bound afterwards, so the caller has to bind its next
        // target.
        gl.BlitFramebuffer(0, 0, texture.Width, texture.Height, 0, 0, texture.Width, texture.Height, what, BlitFramebufferFilter.Nearest);
    }

    /// <summary>
    /// Works on the framebuffer that is bound, which is why Of binds it first.
    /// </summary>
    private void Attach(uint buffer, FramebufferAttachment place, InternalFormat format, GpuTarget size, int samples)
    {
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)size.Width, (uint)size.Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }
}
