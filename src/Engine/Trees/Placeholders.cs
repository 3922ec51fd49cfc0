using Engine.Ui;

namespace Engine;

/// <summary>What stands for content that is missing or broken, so that it catches the eye and stops nothing.</summary>
internal static class Placeholders
{
    private static readonly Color s_pink = new(1, 0, 0.8f);

    /// <summary>A pink plate with its name on a canvas, a pink box in space.</summary>
    public static SceneObject Template(string name)
    {
        var o = new SceneObject(name[(name.LastIndexOf('/') + 1)..], isTemplate: true, isRectangle: true);
        o.AddComponent<Image>().Color = s_pink;
        var label = new SceneObject("Name", isTemplate: true, isRectangle: true);
        label.Transform.Attach(o.Transform);
        label.AddComponent<TextLabel>().Text = name;
        var box = new SceneObject("Box", isTemplate: true);
        box.Transform.Attach(o.Transform);
        (box.AddComponent<MeshRenderer>().Mesh, box.GetComponent<MeshRenderer>()!.SharedMaterial) = (Mesh.Cube, Material());
        return o;
    }

    /// <summary>Null for kinds that nobody sees.</summary>
    public static EngineObject? For(Type type, string name)
    {
        if (type == typeof(SceneObject)) return Template(Path.GetFileNameWithoutExtension(name));
        if (type.IsAssignableFrom(typeof(Texture2D))) return Picture(name);
        if (type == typeof(Sprite)) return Sprite.FromTexture(Picture(name));
        if (type == typeof(Material)) return Material();
        if (type == typeof(Mesh)) return Mesh.Cube;
        return type == typeof(AudioClip) ? new AudioClip(new float[441], 1, 44100) : null;
    }

    /// <summary>Shines in any light.</summary>
    private static Material Material()
    {
        var material = new Material(Shader.Stage) { Color = Color.Black };
        material.SetColor("_EmissionColor", s_pink);
        return material;
    }

    private static Texture2D Picture(string name)
    {
        var pixels = new uint[64];
        for (int i = 0; i < pixels.Length; i++) pixels[i] = ((i % 8 / 4) ^ (i / 32)) == 0 ? s_pink.ToBytes() : Color.Black.ToBytes();
        return new Texture2D(8, 8, pixels) { Name = name, Filter = FilterMode.Point };
    }
}
