namespace Engine;

/// <summary>A way of drawing surfaces: its program, its properties with their defaults, its place in the draw order.</summary>
public sealed partial class Shader : Asset
{
    private static readonly Dictionary<string, int> s_ids = [];
    private static readonly List<string> s_names = [""];
    private static readonly Dictionary<int, Vector4> s_globals = [];
    private static readonly Dictionary<int, Texture> s_globalTextures = [];
    private readonly Dictionary<int, Vector4> _defaults = [];
    private readonly HashSet<int> _textures = [];

    /// <param name="program">the program's file, without its ending</param>
    internal Shader(string name, string program, int renderQueue)
    {
        Name = name;
        Program = program;
        RenderQueue = renderQueue;
    }

    /// <summary>The place in the draw order of materials that name none: 2000 solid, 2450 cut out, from 3000 on from far to near.</summary>
    public int RenderQueue { get; }

    internal string Program { get; }

    /// <summary>Grows when a value for all shaders changes.</summary>
    internal static int GlobalVersion { get; private set; }

    /// <summary>A number for a property's name; the same as long as the program runs, never 0.</summary>
    public static int PropertyId(string name)
    {
        lock (s_ids)
        {
            if (s_ids.TryGetValue(name, out int id)) return id;
            s_names.Add(name);
            return s_ids[name] = s_names.Count - 1;
        }
    }

    public static string PropertyName(int id)
    {
        lock (s_ids) return s_names[id];
    }

    public IEnumerable<string> PropertyNames => _defaults.Keys.Concat(_textures).Select(PropertyName);

    public bool HasProperty(int id) => _defaults.ContainsKey(id) || _textures.Contains(id);

    /// <summary>A value that every shader sees that has no property of the name itself.</summary>
    public static void SetGlobal(int id, float value) => SetGlobal(id, new Vector4(value, 0, 0, 0));

    public static void SetGlobal(int id, Color value) => SetGlobal(id, value.ToVector());

    public static void SetGlobal(int id, Vector4 value)
    {
        s_globals[id] = value;
        GlobalVersion++;
    }

    public static void SetGlobal(int id, Texture? value)
    {
        if (value is null) s_globalTextures.Remove(id);
        else s_globalTextures[id] = value;
        GlobalVersion++;
    }

    internal static void ResetGlobals()
    {
        s_globals.Clear();
        s_globalTextures.Clear();
        GlobalVersion++;
    }

    internal static bool TryGetGlobal(int id, out Vector4 value) => s_globals.TryGetValue(id, out value);
    internal static Texture? GlobalTexture(int id) => s_globalTextures.GetValueOrDefault(id);
    internal bool TryGetDefault(int id, out Vector4 value) => _defaults.TryGetValue(id, out value);
    internal bool HasTexture(int id) => _textures.Contains(id);

    private Shader With(string name, float x, float y = 0, float z = 0, float w = 0)
    {
        _defaults[PropertyId(name)] = new Vector4(x, y, z, w);
        return this;
    }

    private Shader WithTexture(string name)
    {
        _textures.Add(PropertyId(name));
        return this;
    }
}
