namespace Engine;

/// <summary>All kinds of files that assets are read from.</summary>
internal static class AssetFormats
{
    public static readonly AssetFormat Tree = new TreeFormat();
    private static readonly AssetFormat[] s_all =
    [
        Tree, new MeshFormat(), new DyedMeshFormat(), new ClipFormat(), new ControllerFormat(), new MaterialFormat(),
        new TextureSettingsFormat(), new PictureFormat(), new SpriteFormat(), new PictureSpriteFormat(),
        new SoundFormat(), new FontFormat(), new RecordFormat(), new BehaviorFormat(), new TextFormat(),
    ];
    private static readonly Dictionary<Type, AssetFormat[]> s_byType = [];

    /// <summary>Those that can hold an asset of the type. A component stands for the template that carries it.</summary>
    public static AssetFormat[] For(Type type)
    {
        if (typeof(Component).IsAssignableFrom(type)) type = typeof(SceneObject);
        lock (s_byType)
        {
            if (!s_byType.TryGetValue(type, out AssetFormat[]? fitting))
                s_byType[type] = fitting = Array.FindAll(s_all, f => type.IsAssignableFrom(f.Type) || f.Type.IsAssignableFrom(type));
            return fitting;
        }
    }

    /// <summary>The first one that reads files of that name.</summary>
    public static AssetFormat? OfFile(string path) => Array.Find(s_all, f => f.Reads(path));
}
