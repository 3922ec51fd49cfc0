namespace Vandrix;

/// <summary>A bone's angles as they are, and as an editor shows them.</summary>
public sealed class EulerAngleData
{
    public Transform BaseTransform = null!;
    public float BaseLocalEulerAngleX, BaseLocalEulerAngleY, BaseLocalEulerAngleZ;
    public float ConvetLocalEulerAngleX, ConvetLocalEulerAngleY, ConvetLocalEulerAngleZ;
}
