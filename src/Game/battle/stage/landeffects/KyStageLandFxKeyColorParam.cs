/*
 * Holds one effect's colours and scales and picks among them by group. LandColors.Paint reads the
 * four getters together; Choose gives the Init values to any group other than blue and red.
 */
namespace Vandrix;

/// <summary>The colours of one of a land's effects: while it is free, blue's and red's.</summary>
[TemplateRecord]
public sealed class KyStageLandFxKeyColorParam
{
    public Color InitMainColor = Color.White, InitAddColor = Color.Clear;
    public float InitMainColorScale = 1, InitAddColorScale = 1;
    public Color MainColorBlue = Color.White, MainColorRed = Color.White;
    public Color AddColorBlue = Color.Clear, AddColorRed = Color.Clear;
    /// <summary>
    /// Blue and red share these: with ColorScale 2 and InitMainColorScale 1, both teams get 2 and a
    /// free land 1.
    /// </summary>
    public float ColorScale = 1, AddColorScale = 1;

    public Color GetMainColor(EGroupId aGroupId) => Choose(aGroupId, MainColorBlue, MainColorRed, InitMainColor);
    public Color GetAddColor(EGroupId aGroupId) => Choose(aGroupId, AddColorBlue, AddColorRed, InitAddColor);
    public float GetMainColorScale(EGroupId aGroupId) => Choose(aGroupId, ColorScale, ColorScale, InitMainColorScale);
    public float GetAddColorScale(EGroupId aGroupId) => Choose(aGroupId, AddColorScale, AddColorScale, InitAddColorScale);

    private static T Choose<T>(EGroupId group, T blue, T red, T free) => group == EGroupId.Blue ? blue : group == EGroupId.Red ? red : free;
}
