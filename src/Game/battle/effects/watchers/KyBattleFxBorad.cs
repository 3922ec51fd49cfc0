/*
 * Looks up four foot bones and the board's bone by name in Initialize, then moves the board after
 * each frame in which the hero dashes. The board goes to the average of the four foot points and
 * takes its tilt from the slopes between them. If one of the bones is missing it is left alone,
 * and outside a dash it is not moved here.
 */
namespace Vandrix;

/// <summary>Keeps a board under a hero's feet during its dash, tilted as they are.</summary>
[StepOrder(100)]
public sealed class KyBattleFxBorad : Component, IHeroComponent
{
    public FxBoradSetting m_leftLeg = new(), m_leftToe = new(), m_rightLeg = new(), m_rightToe = new();
    public string m_boardName = "";
    /// <summary>From the middle of the feet, along the world's axes.</summary>
    public Vector3 m_boardAdjustPoint;

    private KyBattleHeroAnimation? m_heroAnimation;
    private KyBattleHero m_hero = null!;
    private Transform? m_boardTransform;

    public void Initialize(int heroId, int heroVariation)
    {
        m_heroAnimation = GetComponentInChildren<KyBattleHeroAnimation>();
        m_hero = GetComponent<KyBattleHero>()!;
        if (m_heroAnimation == null) return;

        foreach (FxBoradSetting foot in (ReadOnlySpan<FxBoradSetting>)[m_leftLeg, m_leftToe, m_rightLeg, m_rightToe])
            foot.boneTransform = m_heroAnimation.FindTransform(foot.boneName);
        m_boardTransform = m_heroAnimation.FindTransform(m_boardName);
    }

    public void UpdateBoardPoosition()
    {
        if (m_boardTransform == null || m_rightLeg.Place is not { } rightLeg || m_rightToe.Place is not { } rightToe) return;
        if (m_leftLeg.Place is not { } leftLeg || m_leftToe.Place is not { } leftToe) return;

        m_boardTransform.Position = (rightLeg + leftLeg + rightToe + leftToe) / 4 + m_boardAdjustPoint;
        // Roll is the slope from the left leg to the right one; pitch is that from the right leg
        // to its toe, so the left toe affects only the position.
        float roll = SlopeOf(rightLeg - leftLeg), pitch = SlopeOf(rightToe - rightLeg);
        // The turn about Y is kept as it is; only the two tilts are replaced.
        m_boardTransform.LocalEulerAngles = new Vector3(roll, m_boardTransform.LocalEulerAngles.Y, pitch);
    }

    protected override void AfterFrameStep()
    {
        // The animation is tested first because m_hero is unset until Initialize has run.
        if (m_heroAnimation != null && m_hero.IsDashingAll()) UpdateBoardPoosition();
    }

    /// <summary>
    /// Angle above the horizontal in degrees, negative when the way leads down. For (3, 5, 4) the
    /// level length is 5, so the result is 45.
    /// </summary>
    private static float SlopeOf(Vector3 way) => MathF.Atan2(way.Y, (way with { Y = 0 }).Length()) * Maths.RadiansToDegrees;

    /// <summary>A point of a foot.</summary>
    [TemplateRecord]
    public sealed class FxBoradSetting
    {
        public string boneName = "";
        /// <summary>Along the world's axes.</summary>
        public Vector3 adjustPosition;

        private Transform? m_boneTransform;

        public Transform? boneTransform { get => m_boneTransform; set => m_boneTransform = value; }
        public Vector3? Place => m_boneTransform == null ? null : m_boneTransform.Position + adjustPosition;
    }
}
