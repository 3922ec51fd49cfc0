/*
 * Passes requests for a skill range to the mark that belongs to the owner's battle player.
 * TryGetRange guards each of them, so a request is dropped when there is no owner, no mark or no
 * running battle; only closing can be allowed after the end. Apart from that, a helper collects
 * colour controls from the materials of an object and everything below it, with Bind making one
 * control for each property.
 */
namespace Vandrix;

/// <summary>Shows ranges on the ground under the player's own hero, while the battle runs.</summary>
public static class KyBattleGuiUtility
{
    public static void OpenSkillRangeOwner(int id, KySkillParamGrowth? aSkill)
    {
        if (aSkill is null || !TryGetRange(false, out KyBattleGuiSkillRange range)) return;
        // The owner exists here because TryGetRange has just taken the range from it. The hero may
        // draw a range of its own for this skill, and the usual one opens only if it reports that
        // it did not.
        if (!KyBattlePlayerManager.GetBattlePlayerOwner()!.m_heroControlLink.OverrideSpecificGuiSkillRange(id, aSkill))
            range.Open(id, aSkill);
    }

    public static void OpenSkillRangeOwner(int id, int area_type, float area_range, float area_param2, float area_param3)
    {
        if (TryGetRange(false, out KyBattleGuiSkillRange range)) range.Open(id, area_type, area_range, area_param2, area_param3);
    }

    public static void OpenSkillRangeCircleOwner(int id, float range, Vector3 positionInUICoordinate)
    {
        if (TryGetRange(false, out KyBattleGuiSkillRange display)) display.OpenCircle(id, range, positionInUICoordinate);
    }

    /// <summary>
    /// A caller that has to clear the mark after the battle must pass true, or the call does
    /// nothing.
    /// </summary>
    public static void CloseSkillRangeOwner(int id, bool allowGameEnded = false)
    {
        if (TryGetRange(allowGameEnded, out KyBattleGuiSkillRange range)) range.Close(id);
    }

    /// <summary>Adds the colour controls of each material below the object whose name fits; a text that is not given always fits.</summary>
    public static void SetMaterialControlColorScaleAddColorScale(
        SceneObject aObject, string? aIncludeText, string? aPrefix, string? aSuffix,
        List<KyMaterialControllerHolderMainScaleAddScale> aList)
    {
        foreach (Renderer renderer in aObject.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            foreach (Material? material in renderer.Materials)
            {
                if (material == null || !Fits(material.Name)) continue;
                // Entries are added to what the list already holds. A control is null where the
                // material lacks its property, so users of the list must check each one.
                aList.Add(new KyMaterialControllerHolderMainScaleAddScale
                {
                    MainColorControl = Bind<KyMaterialColorController>(renderer, material, "_Color"),
                    AddColorControl = Bind<KyMaterialColorController>(renderer, material, "_AddColor"),
                    MainColorScaleControl = Bind<KyMaterialPropertyControllerFloat>(renderer, material, "_ColorScale"),
                    AddColorScaleControl = Bind<KyMaterialPropertyControllerFloat>(renderer, material, "_AddColorScale"),
                });
            }
        }

        // All three tests must hold, and case counts: with include "body" and prefix "hero_",
        // "hero_body_a" fits and "Hero_body_a" does not.
        bool Fits(string name) =>
            name.Contains(aIncludeText ?? "", StringComparison.Ordinal)
            && name.StartsWith(aPrefix ?? "", StringComparison.Ordinal)
            && name.EndsWith(aSuffix ?? "", StringComparison.Ordinal);
    }

    private static T? Bind<T>(Renderer renderer, Material material, string property) where T : MaterialBinding, new()
    {
        if (!material.HasProperty(property)) return null;
        var control = new T();
        control.SetRenderer(renderer);
        control.SetMaterial(material, false, property);
        return control;
    }

    private static bool TryGetRange(bool evenAfterEnd, out KyBattleGuiSkillRange range)
    {
        // The range can be null in spite of its type, so callers may use it only when the result
        // is true.
        range = KyBattlePlayerManager.GetBattlePlayerOwner()?.m_guiSkillRange!;
        return range != null && (evenAfterEnd || KyBattleUtility.IsBattleRunning());
    }
}
