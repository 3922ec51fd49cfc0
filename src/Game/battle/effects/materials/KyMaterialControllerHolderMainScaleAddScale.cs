namespace Vandrix;

/// <summary>The two colours of a land's material and their strengths; none where the material lacks one.</summary>
public sealed class KyMaterialControllerHolderMainScaleAddScale
{
    public KyMaterialColorController? MainColorControl, AddColorControl;
    public KyMaterialPropertyControllerFloat? MainColorScaleControl, AddColorScaleControl;
}
