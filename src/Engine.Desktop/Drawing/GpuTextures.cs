/*
 * Maps textures to their names on the card and makes or refreshes them when they are asked for.
 * Pictures are uploaded from their pixels; render textures get a framebuffer with colour and, if
 * wanted, depth. Each entry remembers the version, filter and wrap it was made with, and a
 * difference decides how much is done again. Uploads use a texture unit of their own, while Bind
 * tracks the units that programs read from. Sweep frees what has been destroyed, collected or
 * released.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>The graphics card's copies of textures, renewed when the texture has changed and given back when it has gone.</summary>
public sealed unsafe class GpuTextures
{
    /// <summary>
    /// Target is null for pictures. For a render texture, Handle is the same name as the target's
    /// Color. The weak reference lets a forgotten texture be collected.
    /// </summary>
    private sealed record Entry(WeakReference<Texture> Texture, uint Handle, int Version, FilterMode Filter, TextureWrap Wrap, GpuTarget? Target);

    internal const int UploadUnit = 15;                 // uploads bind here, so that no texture in use is replaced
    internal static readonly int MainPlacement = Shader.PropertyId("_MainTex_ST");

    private readonly GL _gl;
    private readonly Dictionary<int, Entry> _all = [];
    /// <summary>
    /// By shader property. These names belong to whoever shared them, and Sweep does not touch
    /// them.
    /// </summary>
    private readonly Dictionary<int, (TextureTarget Target, uint Handle)> _shared = [];
    private readonly List<int> _gone = [];
    /// <summary>
    /// What each unit below the upload unit holds, 0 for nothing, as in a new context.
    /// </summary>
    private readonly uint[] _bound = new uint[UploadUnit];
    private readonly int _largest;
    private readonly Texture2D _white = new(1, 1, [uint.MaxValue]), _broken = Checkered();

    internal GpuTextures(GL gl)
    {
        _gl = gl;
        gl.GetInteger(GetPName.MaxTextureSize, out _largest);
    }

    /// <summary>The card's name for a texture; a white one for none, a glaring pattern for a broken one.</summary>
    public uint Get(Texture? texture) => texture switch
    {
        null or { IsDestroyed: true } => Get(_white),
        RenderTexture target => Target(target).Color,
        Texture2D picture => Get(picture),
        _ => Get(_broken),
    };

    /// <summary>The place to draw into; memory that was released is taken anew.</summary>
    public GpuTarget Target(RenderTexture texture)
    {
        if (_all.TryGetValue(texture.InstanceId, out Entry? have) && have.Version == texture.Version && !texture.IsReleased)
        {
            // A new filter or wrap needs no new memory, so what was drawn into the target stays.
            if (have.Filter != texture.Filter || have.Wrap != texture.Wrap) _all[texture.InstanceId] = Reset(have, texture);
            return have.Target!;
        }
        // Reached when the texture is new, changed or released. The old names go first, then Take
        // claims the memory again, and the version is stored as it is after that.
        if (have is not null) Delete(have);
        texture.Take();
        GpuTarget target = MakeTarget(texture);
        _all[texture.InstanceId] =
            new Entry(new WeakReference<Texture>(texture), target.Color, texture.Version, texture.Filter, texture.Wrap, target);
        return target;
    }

    /// <summary>For making and filling textures.</summary>
    public void BindForUpload(TextureTarget target, uint handle)
    {
        _gl.ActiveTexture(TextureUnit.Texture0 + UploadUnit);
        _gl.BindTexture(target, handle);
    }

    internal void Bind(int unit, TextureTarget target, uint handle)
    {
        // Leaves out calls that would change nothing. This works as long as these units are bound
        // through this method and textures are deleted through Delete.
        if (_bound[unit] == handle) return;
        _bound[unit] = handle;
        _gl.ActiveTexture(TextureUnit.Texture0 + unit);
        _gl.BindTexture(target, handle);
    }

    /// <summary>A texture that the painter itself gives to every program that has a sampler of the name, such as the shadow map.</summary>
    internal void Share(int property, TextureTarget target, uint handle) => _shared[property] = (target, handle);

    internal (TextureTarget Target, uint Handle)? Shared(int property) => _shared.TryGetValue(property, out var found) ? found : null;

    /// <summary>Gives back what belonged to destroyed and forgotten textures.</summary>
    internal void Sweep()
    {
        // A released render texture goes too, even though it is still alive; Target makes it anew
        // when it is next asked for.
        foreach ((int id, Entry entry) in _all)
            if (!entry.Texture.TryGetTarget(out Texture? texture) || texture.IsDestroyed || texture is RenderTexture { IsReleased: true })
                _gone.Add(id);
        foreach (int id in _gone)
        {
            Delete(_all[id]);
            _all.Remove(id);
        }
        _gone.Clear();
    }

    internal void Parameters(TextureTarget target, FilterMode filter, TextureWrap wrap)
    {
        // Mipmaps matter when a picture is shrunk; for enlarging there are just nearest and
        // linear, so Mipmapped becomes Linear there.
        GLEnum min = filter switch { FilterMode.Point => GLEnum.Nearest, FilterMode.Linear => GLEnum.Linear, _ => GLEnum.LinearMipmapLinear };
        int edge = (int)(wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        _gl.TexParameter(target, TextureParameterName.TextureMinFilter, (int)min);
        _gl.TexParameter(target, TextureParameterName.TextureMagFilter, (int)(filter == FilterMode.Point ? GLEnum.Nearest : GLEnum.Linear));
        _gl.TexParameter(target, TextureParameterName.TextureWrapS, edge);
        _gl.TexParameter(target, TextureParameterName.TextureWrapT, edge);
        _gl.TexParameter(target, TextureParameterName.TextureWrapR, edge);
    }

    private uint Get(Texture2D texture)
    {
        if (_all.TryGetValue(texture.InstanceId, out Entry? have)
            && have.Version == texture.Version
            && have.Filter == texture.Filter
            && have.Wrap == texture.Wrap)
            return have.Handle;
        Texture2D shown = texture;
        if (texture.Width < 1 || texture.Height < 1 || texture.Width > _largest || texture.Height > _largest)
        {
            // The entry is stored with this version even for a broken size, so the error is logged
            // once for each version and not in every frame.
            if (have?.Version != texture.Version)
                Log.Error($"The texture \"{texture.Name}\" is {texture.Width} x {texture.Height} pixels; the graphics card takes 1 to {_largest}.");
            shown = _broken;
        }
        // A changed picture keeps its name, so units that hold it see the new pixels without being
        // bound again.
        uint handle = have?.Handle ?? _gl.GenTexture();
        BindForUpload(TextureTarget.Texture2D, handle);
        // Without an entry the left side is null, which differs from any version, so a new picture
        // is uploaded. A change of filter or wrap alone skips this.
        if (have?.Version != texture.Version)
            fixed (uint* p = shown.Pixels)
                _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)shown.Width, (uint)shown.Height, 0, PixelFormat.Rgba,
                    PixelType.UnsignedByte, p);
        // Also needed when just the filter has changed to Mipmapped, since the smaller levels may
        // not exist yet.
        if (texture.Filter == FilterMode.Mipmapped) _gl.GenerateMipmap(TextureTarget.Texture2D);
        Parameters(TextureTarget.Texture2D, texture.Filter, texture.Wrap);
        _all[texture.InstanceId] =
            new Entry(new WeakReference<Texture>(texture), handle, texture.Version, texture.Filter, texture.Wrap, null);
        return handle;
    }

    private Entry Reset(Entry entry, Texture texture)
    {
        BindForUpload(TextureTarget.Texture2D, entry.Handle);
        // Targets have one level, and a mipmap filter would make them incomplete, so Linear takes
        // its place. The entry still stores the filter that was asked for, or the next comparison
        // in Target would fail again.
        Parameters(TextureTarget.Texture2D, texture.Filter == FilterMode.Mipmapped ? FilterMode.Linear : texture.Filter, texture.Wrap);
        return entry with { Filter = texture.Filter, Wrap = texture.Wrap };
    }

    /// <summary>
    /// The size is held between 1 and the card's limit, so a target can be smaller than its texture
    /// asks; the GpuTarget carries the real size. The new framebuffer stays bound.
    /// </summary>
    private GpuTarget MakeTarget(RenderTexture texture)
    {
        (uint width, uint height) = ((uint)Math.Clamp(texture.Width, 1, _largest), (uint)Math.Clamp(texture.Height, 1, _largest));
        uint color = _gl.GenTexture(), depth = 0, framebuffer = _gl.GenFramebuffer();
        BindForUpload(TextureTarget.Texture2D, color);
        if (texture.Format == TextureFormat.RgbaHalf)
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba16f, width, height, 0, PixelFormat.Rgba, PixelType.HalfFloat, null);
        else
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        Parameters(TextureTarget.Texture2D, texture.Filter == FilterMode.Mipmapped ? FilterMode.Linear : texture.Filter, texture.Wrap);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        _gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, color, 0);
        // Any number of bits above zero gives 24 bits of depth with 8 of stencil; otherwise the
        // depth name stays 0.
        if (texture.DepthBits > 0)
        {
            depth = _gl.GenTexture();
            BindForUpload(TextureTarget.Texture2D, depth);
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Depth24Stencil8, width, height, 0, PixelFormat.DepthStencil,
                PixelType.UnsignedInt248, null);
            Parameters(TextureTarget.Texture2D, FilterMode.Point, TextureWrap.Clamp);
            _gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, depth, 0);
        }
        // What nobody has drawn into is clear, not what the memory held before.
        _gl.Disable(EnableCap.ScissorTest);
        // The scissor and the colour mask both limit a clear, so both are opened first. They are
        // not put back: the caller sets its own state afterwards.
        _gl.ColorMask(true, true, true, true);
        _gl.ClearColor(0, 0, 0, 0);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        return new GpuTarget(framebuffer, color, depth, (int)width, (int)height, true);
    }

    internal void Delete(uint handle)
    {
        for (int i = 0; i < _bound.Length; i++)
            if (_bound[i] == handle) _bound[i] = 0;     // the card may use the name again
        // Deleting also unbinds the texture from the context's units, so the zeros above agree
        // with the card.
        _gl.DeleteTexture(handle);
    }

    private void Delete(Entry entry)
    {
        // This covers a target's colour texture as well; its depth and framebuffer follow below.
        Delete(entry.Handle);
        if (entry.Target is not { } target) return;
        if (target.Depth != 0) Delete(target.Depth);
        _gl.DeleteFramebuffer(target.Framebuffer);
    }

    private static Texture2D Checkered()
    {
        var pixels = new uint[64];
        // Adding the row, i / 8, shifts each row by one square: pixel 0 gives 0, even and magenta;
        // pixel 8, right next to it in the following row, gives 9, odd and black.
        for (int i = 0; i < 64; i++) pixels[i] = (i + i / 8) % 2 == 0 ? 0xFFFF00FF : 0xFF000000;
        return new Texture2D(8, 8, pixels) { Name = "Broken", Filter = FilterMode.Point, Wrap = TextureWrap.Repeat };
    }
}
