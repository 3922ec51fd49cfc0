namespace Vandrix;

/// <summary>On a hero's shell: the models of its two guards, and where they stand.</summary>
public sealed class KyHeroActionTrunkControlParam : Component
{
    public SceneObject m_TemplateTrunk1 = null!, m_TemplateTrunk2 = null!;
    public TrunkParam m_Trunk1Param = new(), m_Trunk2Param = new(), m_Trunk3Param = new(), m_Trunk4Param = new();

    /// <summary>The place of the first or second guard beside its own hero, and one of the four places about a guarded friend.</summary>
    [TemplateRecord]
    public sealed class TrunkParam
    {
        public Vector3 defaultPosition, heroActionPosition;
    }
}
