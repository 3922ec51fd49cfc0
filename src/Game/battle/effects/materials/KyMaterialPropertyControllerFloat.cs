namespace Vandrix;

/// <summary>Changes one number of a material for a while.</summary>
public sealed class KyMaterialPropertyControllerFloat : MaterialBinding
{
    public float DefaultValue;
    public string PropertyName = "";
    public int PropertyID;

    public override bool SetMaterial(Material? aMat, bool aIsCopyMaterial, string? aTargetPropertyName)
    {
        MaterialLink = null;
        IsCopyMaterial = aIsCopyMaterial;
        if (aMat == null || string.IsNullOrEmpty(aTargetPropertyName) || !aMat.HasProperty(aTargetPropertyName)) return false;
        MaterialLink = aMat;
        PropertyName = aTargetPropertyName;
        PropertyID = Shader.PropertyId(aTargetPropertyName);
        DefaultValue = aMat.GetFloat(PropertyID);
        return true;
    }

    /// <summary>Binds the renderer's own copy of its material, whether it is to own it or not.</summary>
    public bool SetMaterial(Renderer aRenderer, bool aIsCopyMaterial, string? aTargetPropertyName)
    {
        RendererLink = aRenderer;
        return BindInstance(aRenderer, aIsCopyMaterial, aTargetPropertyName);
    }

    public void SetValue(float aValue)
    {
        if (MaterialLink != null) MaterialLink.SetFloat(PropertyID, aValue);
    }

    /// <param name="aIsForward">from the default to the value; otherwise back</param>
    public void SetLerpValue(float aRatio, float aValue, bool aIsForward) =>
        SetValue(aIsForward ? Maths.Lerp(DefaultValue, aValue, aRatio) : Maths.Lerp(aValue, DefaultValue, aRatio));

    public void SetDefaultValue(float aValue) => DefaultValue = aValue;
    public void RevertValue() => SetValue(DefaultValue);

    protected override void Revert() => RevertValue();
}
