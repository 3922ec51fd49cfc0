using Engine.Ui;

namespace Engine;

/// <summary>What stands for content that is missing or broken, so that it catches the eye and stops nothing.</summary>
internal static class Placeholders
{
    private static readonly Color s_pink = new(1, 0, 0.8f);

    /// <summary>A pink plate on a canvas.</summary>
    public static SceneObject Template(string name)
    {
        var o = new SceneObject(name[(name.LastIndexOf('/') + 1)..], isTemplate: true, isRectangle: true);
        o.AddComponent<Image>().Color = s_pink;
        return o;
    }

    /// <summary>Null for kinds that nobody sees or hears.</summary>
    public static EngineObject? For(Type type, string name)
    {
        if (type == typeof(SceneObject)) return Template(Path.GetFileNameWithoutExtension(name));
        if (type.IsAssignableFrom(typeof(Texture2D))) return Picture(name);
        if (type == typeof(Sprite)) return Sprite.FromTexture(Picture(name));
        if (type == typeof(AudioClip)) return new AudioClip(new float[441], 1, 44100) { Name = name };
        return null;
    }

    private static Texture2D Picture(string name)
    {
        var pixels = new uint[64];
        for (int i = 0; i < pixels.Length; i++) pixels[i] = ((i % 8 / 4) ^ (i / 32)) == 0 ? s_pink.ToBytes() : Color.Black.ToBytes();
        return new Texture2D(8, 8, pixels) { Name = name, Filter = FilterMode.Point };
    }
}
