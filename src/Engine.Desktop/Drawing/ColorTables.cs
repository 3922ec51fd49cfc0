/*
 * Turns strips of squares into 3D textures and keeps one per picture, under the picture's instance
 * id. Get hands out the kept cube while the version matches; otherwise it has Cube or UsualMood
 * build the colours and uploads them into the same texture handle. Both builders let red run
 * fastest, then green, then blue, which is the x, y, z order TexImage3D reads.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Colour tables as the graphics card looks them up: cubes of colours, made from pictures.</summary>
internal sealed unsafe class ColorTables(GL gl, GpuTextures textures)
{
    private sealed record Entry(uint Handle, int Size, int Version);

    private readonly Dictionary<int, Entry> _all = [];

    /// <summary>The cube and its side; the usual mood when there is no picture, or none of the right shape.</summary>
    public (uint Handle, int Size) Get(Texture2D? picture)
    {
        bool isThere = picture != null;
        // No picture counts as id 0 with a fixed version, so the built-in table is made once.
        int id = isThere ? picture!.InstanceId : 0, version = isThere ? picture!.Version : 1;
        if (_all.TryGetValue(id, out Entry? have) && have.Version == version) return (have.Handle, have.Size);
        // 256 x 16 passes, as 16 * 16 = 256.
        bool isWhole = isThere && picture!.Height > 1 && picture.Width == picture.Height * picture.Height;
        if (isThere && !isWhole) Log.Error($"The colour table \"{picture!.Name}\" is {picture.Width} x {picture.Height} pixels; it has to be N x N squares side by side.");
        (uint[] colors, int size) = isWhole ? (Cube(picture!), picture!.Height) : (UsualMood(), 16);
        uint handle = have?.Handle ?? gl.GenTexture();
        textures.BindForUpload(TextureTarget.Texture3D, handle);
        fixed (uint* p = colors)
            gl.TexImage3D(TextureTarget.Texture3D, 0, InternalFormat.Rgba8, (uint)size, (uint)size, (uint)size, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, p);
        textures.Parameters(TextureTarget.Texture3D, FilterMode.Linear, TextureWrap.Clamp);
        // A refused picture is entered under its own id as well, so its error is logged once per
        // version and not at each call.
        _all[id] = new Entry(handle, size, version);
        return (handle, size);
    }

    private static uint[] Cube(Texture2D picture)
    {
        int n = picture.Height;
        var colors = new uint[n * n * n];
        // Each copy moves one row of n reds. With n = 16, blue 2 and green 3 it goes from 3 * 256
        // + 2 * 16 = 800 to (2 * 16 + 3) * 16 = 560.
        for (int blue = 0; blue < n; blue++)
            for (int green = 0; green < n; green++)
                picture.Pixels.AsSpan(green * picture.Width + blue * n, n).CopyTo(colors.AsSpan((blue * n + green) * n));
        return colors;
    }

    /// <summary>A little more contrast, warm lights and cool darks.</summary>
    private static uint[] UsualMood()
    {
        var colors = new uint[16 * 16 * 16];
        for (int i = 0; i < colors.Length; i++)
        {
            // Four bits per channel: i = 291 (0x123) is red 3, green 2, blue 1.
            Vector3 c = new Vector3(i & 15, i >> 4 & 15, i >> 8) / 15;
            // A quarter of an S-curve is mixed in: 0.25 becomes about 0.227 before the tint.
            c = Vector3.Lerp(c, c * c * (new Vector3(3) - 2 * c), 0.25f) * new Vector3(1.02f, 1, 0.98f) + new Vector3(0, 0.002f, 0.008f);
            colors[i] = new Color(c.X, c.Y, c.Z).ToBytes();
        }
        return colors;
    }
}
