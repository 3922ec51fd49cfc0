/*
 * Marks a goal and celebrates when the ball goes in. It is registered with
 * KyLobbySoccerGoalManager from creation to destruction. On the host the ball calls OnGoal
 * directly; other clients reach it through the manager by group id.
 */
namespace Vandrix;

/// <summary>One of the two goals of the lounge's football.</summary>
public sealed class KyLobbySoccerGoal : Component
{
    /// <summary>
    /// The ball looks for this tag on the touched collider's own object, then for the goal there or
    /// among its parents.
    /// </summary>
    public const string GoalTag = "SoccerGoal";

    /// <summary>Who defends it.</summary>
    public EGroupId m_group;
    public AudioClip? m_goalSe, m_aroundFireSe;
    public SeDistance m_goalSeDistance = new(), m_aroundFireSeDistance = new();
    public float m_aroundFireSeDelayTime = 0.5f;

    public EGroupId GroupId => m_group;

    /// <summary>From where on a sound fades, and where it ends; -1 for the usual.</summary>
    [TemplateRecord]
    public sealed class SeDistance
    {
        public float minDistance = -1, maxDistance = -1;
    }

    protected override void CreationStep() => KyLobbySoccerGoalManager.Register(this);
    protected override void DestructionStep() => KyLobbySoccerGoalManager.Forget(this);

    /// <summary>The others cheer.</summary>
    public void OnGoal()
    {
        if (KyLobbyEffectManager.IsValid)
        {
            // The group is the defender's, so a ball in the Red goal fires Blue's crackers.
            if (m_group == EGroupId.Red) KyLobbyEffectManager.Instance.PlayEffectCrackerBlue();
            else if (m_group == EGroupId.Blue) KyLobbyEffectManager.Instance.PlayEffectCrackerRed();
        }
        Play(m_goalSe, Transform.Position, 0, m_goalSeDistance);
        // Sounds from the world's origin, not from the goal.
        Play(m_aroundFireSe, Vector3.Zero, m_aroundFireSeDelayTime, m_aroundFireSeDistance);
    }

    private static void Play(AudioClip? sound, Vector3 place, float delay, SeDistance reach)
    {
        if (sound != null) KyAudioManager.PlaySe3D(sound, place, delay, minDistance: reach.minDistance, maxDistance: reach.maxDistance);
    }
}
