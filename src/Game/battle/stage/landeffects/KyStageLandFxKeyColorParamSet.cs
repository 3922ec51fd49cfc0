namespace Vandrix;

/// <summary>What shows the ground of a land, for those who show one without a battle.</summary>
public sealed record KyStageLandFxKeyColorParamSet(
    Material MatFx,
    KyStageLandFxKeyColorParam AreaCircleColorParamBloom,
    KyStageLandFxKeyColorParam AreaCircleColorParamNonBloom,
    KyStageLandFxKeyColorParam AreaDotColorParamBloom,
    KyStageLandFxKeyColorParam AreaDotColorParamNonBloom);
