namespace Vandrix;

/// <summary>Plays the timeline events of a hero's animations and knows the model's bones.</summary>
public sealed partial class KyBattleHeroAnimation : YbTimelineEvent
{
    public KyBattleHeroAnimationParameter? m_parameter;
    public Transform? m_transHead;

    /// <summary>What the hero looks at.</summary>
    public Transform? m_transLookAt;

    /// <summary>The bone keeps this scale whatever its animations say.</summary>
    public void SetBoneScale(string a_boneName, Vector3 a_scale) => throw new NotSupportedException();
}
