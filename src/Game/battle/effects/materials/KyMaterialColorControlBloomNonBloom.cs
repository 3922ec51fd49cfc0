/*
 * Holds two colour sets, one for quality levels with bloom and one for those without, and answers
 * from the chosen one. SetupParam supplies the sets but chooses none, so ForceUpdate or
 * OnQualityLevelChanged has to follow before the getters give real colours. After each choice the
 * callback is told the level.
 */
namespace Vandrix;

/// <summary>Answers a team's colours from the set that fits the quality. Its owner tells it when that changes.</summary>
public sealed class KyMaterialColorControlBloomNonBloom : YbDisposable, KyConfigParam.IEventReceiver
{
    public KyStageLandFxKeyColorParam? ColorParamBloomLink, ColorParamNonBloomLink;

    /// <summary>None before the first choice.</summary>
    public KyStageLandFxKeyColorParam? CurrentColorParam;

    private Action<int>? m_cbQualityLevelChange;

    public void SetupParam(
        KyStageLandFxKeyColorParam? aColorParamBloomLink, KyStageLandFxKeyColorParam? aColorParamNonBloomLink,
        Action<int>? aCbQualityLevelChange)
    {
        ColorParamBloomLink = aColorParamBloomLink;
        ColorParamNonBloomLink = aColorParamNonBloomLink;
        m_cbQualityLevelChange = aCbQualityLevelChange;
    }

    public void ForceUpdate() => OnQualityLevelChanged(KyConfigParam.QualityLevel);

    public void OnQualityLevelChanged(int aLevel)
    {
        // The level equal to ENABLE_BLOOM already takes the bloom set.
        CurrentColorParam = aLevel < KyConfigQualityLevelDefine.ENABLE_BLOOM ? ColorParamNonBloomLink : ColorParamBloomLink;
        // Called after the choice, so the callback can read the new colours.
        m_cbQualityLevelChange?.Invoke(aLevel);
    }

    /// <summary>
    /// White when no set is chosen; a group that is neither blue nor red gets the initial colour.
    /// </summary>
    public Color GetMainColor(EGroupId aGroupId) =>
        CurrentColorParam is { } set ? ByTeam(aGroupId, set.MainColorBlue, set.MainColorRed, set.InitMainColor) : Color.White;

    public Color GetAddColor(EGroupId aGroupId) =>
        CurrentColorParam is { } set ? ByTeam(aGroupId, set.AddColorBlue, set.AddColorRed, set.InitAddColor) : Color.White;

    /// <summary>
    /// Both teams share one strength, and without a set it is 0.
    /// </summary>
    public float GetMainColorScale(EGroupId aGroupId) =>
        CurrentColorParam is { } set ? ByTeam(aGroupId, set.ColorScale, set.ColorScale, set.InitMainColorScale) : 0;

    public float GetAddColorScale(EGroupId aGroupId) =>
        CurrentColorParam is { } set ? ByTeam(aGroupId, set.AddColorScale, set.AddColorScale, set.InitAddColorScale) : 0;

    protected override void _onDisposeManaged() => ColorParamBloomLink = ColorParamNonBloomLink = null;

    private static T ByTeam<T>(EGroupId group, T blue, T red, T nobody) => group switch
    {
        EGroupId.Blue => blue,
        EGroupId.Red => red,
        _ => nobody,
    };
}
