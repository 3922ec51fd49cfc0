namespace Engine;

/// <summary>A shader with values for its properties. Writing a property that the shader does not have changes nothing.</summary>
public sealed partial class Material : Asset
{
    private static readonly int s_color = Shader.PropertyId("_Color"), s_tint = Shader.PropertyId("_Tint"),
        s_mainTexture = Shader.PropertyId("_MainTex");

    private readonly Dictionary<int, Vector4> _values = [];
    private readonly Dictionary<int, Texture> _textures = [];
    private readonly Dictionary<int, bool> _keywords = [];
    private Shader _shader;
    private int _renderQueue = -1, _stateVersion;
    private MaterialState _state;

    public Material(Shader shader) => _shader = shader;

    /// <summary>A copy with the other one's name.</summary>
    public Material(Material source) : this(source._shader)
    {
        Name = source.Name;
        IsCopy = true;
        CopyFrom(source);
    }

    private Material() => _shader = Shader.Stage;

    public Shader Shader
    {
        get => _shader;
        set
        {
            _shader = value;
            MarkChanged();
        }
    }

    /// <summary>The place in the draw order; -1 sets it back to the shader's.</summary>
    public int RenderQueue
    {
        get => _renderQueue < 0 ? _shader.RenderQueue : _renderQueue;
        set
        {
            _renderQueue = value;
            MarkChanged();
        }
    }

    /// <summary>The kind of surface that replacement shaders are told apart by: "Opaque", "TransparentCutout" or "Transparent".</summary>
    public string RenderType { get; set; } = "Opaque";

    /// <summary>"_Color", or "_Tint" of a shader without it; white when it has neither.</summary>
    public Color Color
    {
        get => TryGet(HasProperty(s_color) ? s_color : s_tint, out Vector4 value) ? Color.FromVector(value) : Color.White;
        set => SetColor(HasProperty(s_color) ? s_color : s_tint, value);
    }

    public Texture? MainTexture
    {
        get => GetTexture(s_mainTexture);
        set => SetTexture(s_mainTexture, value);
    }

    /// <summary>In parts of the picture, counted from its lower left corner.</summary>
    public Vector2 MainTextureOffset
    {
        get => GetTextureOffset(s_mainTexture);
        set => SetTextureOffset(s_mainTexture, value);
    }

    public Vector2 MainTextureScale
    {
        get => GetTextureScale(s_mainTexture);
        set => SetTextureScale(s_mainTexture, value);
    }

    /// <summary>Made from another material by code, not loaded.</summary>
    internal bool IsCopy { get; private set; }

    /// <summary>The renderer whose own this copy is.</summary>
    internal Renderer? Owner { get; set; }

    internal MaterialState State
    {
        get
        {
            if (_stateVersion != Version) (_state, _stateVersion) = (new MaterialState(this), Version);
            return _state;
        }
    }

    public void EnableKeyword(string name) => SetKeyword(name, true);
    public void DisableKeyword(string name) => SetKeyword(name, false);
    public bool IsKeywordEnabled(string name) => IsKeywordEnabled(Shader.PropertyId(name));

    /// <summary>What was set, by name; a material file holds just this.</summary>
    public IEnumerable<(string Name, Vector4 Value)> SetValues =>
        _values.Select(static pair => (Shader.PropertyName(pair.Key), pair.Value));
    public IEnumerable<(string Name, Texture Texture)> SetTextures =>
        _textures.Select(static pair => (Shader.PropertyName(pair.Key), pair.Value));

    private bool IsKeywordEnabled(int id) =>
        _keywords.TryGetValue(id, out bool isOn) ? isOn : _shader.TryGetDefault(id, out Vector4 value) && value.X != 0;

    public void SetKeyword(string name, bool isOn)
    {
        int id = Shader.PropertyId(name);
        if (IsKeywordEnabled(id) == isOn) return;
        _keywords[id] = isOn;
        MarkChanged();
    }

    private protected override void CopyFrom(Asset source)
    {
        var from = (Material)source;
        (_shader, _renderQueue, RenderType) = (from._shader, from._renderQueue, from.RenderType);
        IsCopy = true;
        foreach ((int id, Vector4 value) in from._values) _values[id] = value;
        foreach ((int id, Texture value) in from._textures) _textures[id] = value;
        foreach ((int id, bool value) in from._keywords) _keywords[id] = value;
        MarkChanged();
    }
}
