/*
 * Renders the depths that the main light sees into a square map, which the camera's pass then
 * reads for its shadows. Draw calls DrawShadow after the bones are uploaded and before the
 * camera's own instances and frame block, because the light's pass writes over both. The map is
 * kept while the list's version, the culling mask and the eye stay the same. Its texture is made
 * anew when the quality's size changes.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

public sealed unsafe partial class GlPainter
{
    private const float ShadowRadius = 24;
    private static readonly int s_shadowMap = Shader.PropertyId("_ShadowMap");
    private readonly RenderQueue _casters = new();
    private uint _shadowFramebuffer, _shadowTexture;
    private int _shadowSize, _shadowVersion, _shadowMask;
    private Vector3 _shadowEye;
    private Matrix4x4 _shadowMatrix;

    /// <summary>What the main light reaches around the place that the camera looks at, for the layers that it sees.</summary>
    private bool DrawShadow(Camera camera, in CameraView view, RenderList list)
    {
        // False makes the caller draw without shadows: an orthographic camera gets none, nor does
        // a light with no channel above zero.
        if (camera.Orthographic || list.LightColor is { R: <= 0, G: <= 0, B: <= 0 }) return false;
        if (_shadowVersion == list.Version && _shadowMask == camera.CullingMask && _shadowEye == view.Position) return true;
        _shadowVersion = list.Version;
        _shadowMask = camera.CullingMask;
        _shadowEye = view.Position;
        int size = Pictures.Quality.ShadowSize;
        if (_shadowSize != size) MakeShadowMap(size);

        // The middle lies 24 * 0.8 = 19.2 units ahead of the eye, so that most of the map's reach
        // falls in front of the camera.
        CameraView light = LightView(list.LightDirection, view.Position + view.Forward * (ShadowRadius * 0.8f), size);
        // From clip space, -1 to 1, to places and depths of the map, 0 to 1.
        _shadowMatrix = light.ViewProjection * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);
        _casters.Build(list, light, camera.CullingMask, isForShadow: true);
        UploadInstances(_casters);
        Upload(FrameBlock.Of(light, list, size, size, isUpsideDown: false));
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _shadowFramebuffer);
        Gl.Viewport(0, 0, (uint)size, (uint)size);
        Gl.Disable(EnableCap.ScissorTest);
        Gl.FrontFace(FrontFaceDirection.CW);
        ResetState();
        Gl.Clear(ClearBufferMask.DepthBufferBit);
        Gl.Enable(EnableCap.PolygonOffsetFill);
        // Pushes the stored depths away from the light, more on steep slopes, so that a lit
        // surface does not shadow itself.
        Gl.PolygonOffset(1.5f, 2);
        foreach (ref readonly DrawBatch batch in _casters.Batches)
        {
            ref readonly DrawItem item = ref list.Items[batch.Item];
            ShaderVariant variant = ShaderVariant.Depth
                | (item.Bones >= 0 ? ShaderVariant.Skin : 0)
                | (item.Material!.State.IsCutOut ? ShaderVariant.CutOut : 0);
            Submit(Programs.Get("lit", variant), item.Material, batch, item);
        }
        Gl.Disable(EnableCap.PolygonOffsetFill);
        return true;
    }

    private static CameraView LightView(Vector3 direction, Vector3 center, int size)
    {
        Quaternion rotation = Maths.LookRotation(direction);
        // In whole steps of the map's texels, so that the shadows' edges stand still while the camera moves.
        float texel = ShadowRadius * 2 / size;
        // The conjugate of a unit rotation is its inverse. With a size of 1024 a texel is 48 /
        // 1024 = 0.046875 units, and an X of 10.03 becomes 214 texels, 10.03125. Z stays as it is,
        // since it does not shift the picture sideways.
        Vector3 inLight = Vector3.Transform(center, Quaternion.Conjugate(rotation));
        inLight = new Vector3(MathF.Round(inLight.X / texel) * texel, MathF.Round(inLight.Y / texel) * texel, inLight.Z);
        center = Vector3.Transform(inLight, rotation);
        // Starting 48 units back with a reach of 96 puts the centre halfway, so casters well
        // before it still count.
        return CameraView.Orthographic(center - direction * (ShadowRadius * 2), rotation, ShadowRadius, 1, 0.1f, ShadowRadius * 4);
    }

    private void MakeShadowMap(int size)
    {
        if (_shadowTexture == 0) (_shadowTexture, _shadowFramebuffer) = (Gl.GenTexture(), Gl.GenFramebuffer());
        _shadowSize = size;
        Textures.BindForUpload(TextureTarget.Texture2D, _shadowTexture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, (uint)size, (uint)size, 0, PixelFormat.DepthComponent,
            PixelType.UnsignedShort, null);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToBorder);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToBorder);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBorderColor, [1f, 1, 1, 1]);       // light beyond its edge
        // The sampler gives the result of a depth comparison; with the linear filter, neighbouring
        // results are blended into softer edges.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _shadowFramebuffer);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, _shadowTexture, 0);
        // There is no colour attachment, and OpenGL 3.3 holds such a framebuffer for incomplete
        // while a colour buffer is still named.
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
        Textures.Share(s_shadowMap, TextureTarget.Texture2D, _shadowTexture);
    }
}
