namespace Vandrix.ContentTool;

/// <summary>The column of light over a land's lamp: from anywhere one sees by it whose land it is.</summary>
internal static class Beam
{
    private const int Sides = 10, Steps = 64;
    private const float Height = 34;

    public static IEnumerable<MadeFile> Make()
    {
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (float radius in (ReadOnlySpan<float>)[1.1f, 0.5f])
            for (int i = 0; i <= Sides; i++)
            {
                (float s, float c) = MathF.SinCos(i * MathF.Tau / Sides);
                int at = corners.Count;
                foreach (float height in (ReadOnlySpan<float>)[0, Height])
                    corners.Add(new MeshVertex { Position = new Vector3(s * radius, height, c * radius), Normal = new Vector3(s, 0, c), Uv = new Vector2(0.5f, 1 - height / Height), Color = 0xFFFFFF });
                if (i < Sides) indices.AddRange([at, at + 1, at + 2, at + 1, at + 3, at + 2]);
            }
        var mesh = new Mesh { Name = "beam" };
        mesh.Set([.. corners], [.. indices]);
        yield return new MadeFile("meshes/beam.mesh", MeshFormat.Encode(mesh));

        // Bright at the lamp, nothing at the top.
        using var picture = new SKBitmap(4, Steps, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (int y = 0; y < Steps; y++)
            for (int x = 0; x < 4; x++)
                picture.SetPixel(x, y, SKColors.White.WithAlpha((byte)(34 * MathF.Pow((y + 0.5f) / Steps, 1.3f))));
        yield return MadeFile.Png("textures/beam.png", picture);
    }
}
