namespace Vandrix;

/// <summary>Makes a card's effect as large as the card's area is at its level.</summary>
public sealed class SkillAreaScale : KyBattleFxSubObject
{
    /// <summary>The reach that the effect was made for.</summary>
    public float Range = 1;

    protected override void WhenTold()
    {
        if (m_skillParamGrowth is { AreaRange: > 0 } skill) Transform.LocalScale = new Vector3(skill.AreaRange / Range);
    }
}
