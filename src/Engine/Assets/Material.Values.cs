namespace Engine;

public sealed partial class Material
{
    // The scale and offset of texture "_X" are kept together as "_X_ST".
    private static readonly Dictionary<int, int> s_placements = [];

    public bool HasProperty(int id) => _shader.HasProperty(id);
    public bool HasProperty(string name) => HasProperty(Shader.PropertyId(name));

    public Vector4 GetVector(int id) => TryGet(id, out Vector4 value) ? value : default;
    public Color GetColor(int id) => Color.FromVector(GetVector(id));
    public float GetFloat(int id) => GetVector(id).X;
    public int GetInt(int id) => (int)GetVector(id).X;
    public Texture? GetTexture(int id) => _textures.TryGetValue(id, out Texture? texture) && !texture.IsDestroyed ? texture : null;
    public Vector2 GetTextureOffset(int id) => PlacementOf(id) is { } v ? new Vector2(v.Z, v.W) : Vector2.Zero;
    public Vector2 GetTextureScale(int id) => PlacementOf(id) is { } v ? new Vector2(v.X, v.Y) : Vector2.One;

    public void SetVector(int id, Vector4 value)
    {
        if (!HasProperty(id) || (TryGet(id, out Vector4 old) && old == value)) return;
        _values[id] = value;
        MarkChanged();
    }

    public void SetColor(int id, Color value) => SetVector(id, value.ToVector());
    public void SetFloat(int id, float value) => SetVector(id, new Vector4(value, 0, 0, 0));
    public void SetInt(int id, int value) => SetFloat(id, value);

    public void SetTexture(int id, Texture? value)
    {
        if (!_shader.HasTexture(id) || ReferenceEquals(_textures.GetValueOrDefault(id), value)) return;
        if (value is null) _textures.Remove(id);
        else _textures[id] = value;
        MarkChanged();
    }

    public void SetTextureOffset(int id, Vector2 value)
    {
        Vector2 scale = GetTextureScale(id);
        SetVector(PlacementId(id), new Vector4(scale, value.X, value.Y));
    }

    public void SetTextureScale(int id, Vector2 value)
    {
        Vector2 offset = GetTextureOffset(id);
        SetVector(PlacementId(id), new Vector4(value, offset.X, offset.Y));
    }

    public Color GetColor(string name) => GetColor(Shader.PropertyId(name));
    public float GetFloat(string name) => GetFloat(Shader.PropertyId(name));
    public int GetInt(string name) => GetInt(Shader.PropertyId(name));
    public Vector4 GetVector(string name) => GetVector(Shader.PropertyId(name));
    public Texture? GetTexture(string name) => GetTexture(Shader.PropertyId(name));
    public Vector2 GetTextureOffset(string name) => GetTextureOffset(Shader.PropertyId(name));
    public Vector2 GetTextureScale(string name) => GetTextureScale(Shader.PropertyId(name));
    public void SetColor(string name, Color value) => SetColor(Shader.PropertyId(name), value);
    public void SetFloat(string name, float value) => SetFloat(Shader.PropertyId(name), value);
    public void SetInt(string name, int value) => SetInt(Shader.PropertyId(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(Shader.PropertyId(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(Shader.PropertyId(name), value);
    public void SetTextureOffset(string name, Vector2 value) => SetTextureOffset(Shader.PropertyId(name), value);
    public void SetTextureScale(string name, Vector2 value) => SetTextureScale(Shader.PropertyId(name), value);

    /// <summary>The value that a program gets: what was set, else a keyword as 0 or 1, else the shader's default.</summary>
    internal bool TryGet(int id, out Vector4 value)
    {
        if (_values.TryGetValue(id, out value) && _shader.HasProperty(id)) return true;
        if (_keywords.TryGetValue(id, out bool isOn))
        {
            value = new Vector4(isOn ? 1 : 0, 0, 0, 0);
            return true;
        }
        return _shader.TryGetDefault(id, out value);
    }

    private Vector4? PlacementOf(int id) => TryGet(PlacementId(id), out Vector4 value) ? value : null;

    private static int PlacementId(int id)
    {
        lock (s_placements)
        {
            if (s_placements.TryGetValue(id, out int placement)) return placement;
            return s_placements[id] = Shader.PropertyId(Shader.PropertyName(id) + "_ST");
        }
    }
}
