namespace Vandrix;

/// <summary>Tints one colour of a material for a while.</summary>
public sealed class KyMaterialColorController : MaterialBinding
{
    public Color DefaultColor;
    public string ColorName = "";
    public int ColorID;

    /// <summary>No blend has happened since the colour was bound or put back.</summary>
    public bool IsDefaultColor;

    /// <param name="aTargetPropertyName">empty: "_Color", or else "_Tint"</param>
    public override bool SetMaterial(Material? aMat, bool aIsCopyMaterial, string? aTargetPropertyName)
    {
        if (aMat == null) return false;
        IsCopyMaterial = aIsCopyMaterial;
        string name = !string.IsNullOrEmpty(aTargetPropertyName) ? aTargetPropertyName : aMat.HasProperty("_Color") ? "_Color" : "_Tint";
        MaterialLink = aMat.HasProperty(name) ? aMat : null;
        if (MaterialLink == null) return false;
        ColorName = name;
        ColorID = Shader.PropertyId(name);
        DefaultColor = aMat.GetColor(ColorID);
        IsDefaultColor = true;
        return true;
    }

    /// <param name="aIsCopyMaterial">false binds the shared material</param>
    public bool SetMaterial(Renderer aRenderer, bool aIsCopyMaterial, string? aTargetPropertyName)
    {
        RendererLink = aRenderer;
        if (aIsCopyMaterial) return BindInstance(aRenderer, true, aTargetPropertyName);
        return SetMaterial(aRenderer.SharedMaterial, false, aTargetPropertyName);
    }

    public Color GetColor() => MaterialLink == null ? Color.Clear : MaterialLink.GetColor(ColorID);

    public void SetColor(Color aColor)
    {
        if (MaterialLink != null) MaterialLink.SetColor(ColorID, aColor);
    }

    /// <param name="aIsForward">from the default to the colour; otherwise back</param>
    public void SetLerpColor(float aRatio, Color aColor, bool aIsForward)
    {
        SetColor(aIsForward ? Color.Lerp(DefaultColor, aColor, aRatio) : Color.Lerp(aColor, DefaultColor, aRatio));
        IsDefaultColor = false;
    }

    public void RevertColor()
    {
        if (MaterialLink == null) return;
        SetColor(DefaultColor);
        IsDefaultColor = true;
    }

    protected override void Revert() => RevertColor();
}
