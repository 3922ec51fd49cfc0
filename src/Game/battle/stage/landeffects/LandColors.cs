/*
 * Writes a group's main and added colour, with their scales, into a material's shader properties.
 * The property ids are looked up once, and a missing material or set of colours is passed over.
 */
namespace Vandrix;

/// <summary>Gives the materials of a land's effects a team's colours.</summary>
internal static class LandColors
{
    private static readonly int s_color = Shader.PropertyId("_Color"), s_colorScale = Shader.PropertyId("_ColorScale");
    private static readonly int s_addColor = Shader.PropertyId("_AddColor"), s_addColorScale = Shader.PropertyId("_AddColorScale");

    /// <param name="alpha">in place of the main colour's own</param>
    public static void Paint(Material? material, KyStageLandFxKeyColorParam? colors, int groupId, float? alpha = null)
    {
        if (material == null || colors is null) return;
        var group = (EGroupId)groupId;
        Color main = colors.GetMainColor(group);
        // Only null keeps the colour's own alpha; an alpha of 0, as at the low point of a blink,
        // is really written.
        material.SetColor(s_color, main with { A = alpha ?? main.A });
        material.SetFloat(s_colorScale, colors.GetMainColorScale(group));
        material.SetColor(s_addColor, colors.GetAddColor(group));
        material.SetFloat(s_addColorScale, colors.GetAddColorScale(group));
    }
}
