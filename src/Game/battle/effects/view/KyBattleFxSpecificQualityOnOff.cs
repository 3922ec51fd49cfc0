/*
 * Shows the object at level n if flag n is set, so level 3 asks m_level3; a level outside 1 to 5
 * hides it.
 */
namespace Vandrix;

/// <summary>Shows its object at chosen levels of quality.</summary>
public sealed class KyBattleFxSpecificQualityOnOff : QualitySwitch
{
    public bool m_level1, m_level2, m_level3, m_level4, m_level5;

    public KyBattleFxSpecificQualityOnOff() => m_onEnableReflection = true;

    protected override void Apply(int level) =>
        SceneObject.SetActive(level switch { 1 => m_level1, 2 => m_level2, 3 => m_level3, 4 => m_level4, 5 => m_level5, _ => false });
}
