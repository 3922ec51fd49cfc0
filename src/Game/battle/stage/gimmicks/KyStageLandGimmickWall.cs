/*
 * Watches who holds a land and plays the matching wall animations. StartStep collects the
 * animators of both wall lists once, so a wall put into the arrays later is not moved. FrameStep
 * compares the land's group with the last one it handled, and only a change goes on to
 * SetGimmickWall, which has Move raise one side and sink the other.
 */
namespace Vandrix;

/// <summary>Raises the walls of the team that holds a land, and sinks the other one's. Each client does so by itself.</summary>
public sealed class KyStageLandGimmickWall : Component
{
    private static readonly int s_up = Animator.StringToHash("MoveUp"), s_down = Animator.StringToHash("MoveDown");

    public KyStageLand? stageLand;
    public SceneObject?[] gimmickWallBlueList = [], gimmickWallRedList = [];

    private readonly List<Animator> m_blue = [], m_red = [];
    private int m_shownGroupId;

    public void SetGimmickWall(int groupId)
    {
        // With any other group both sides stay as they are, so walls already up remain up.
        if ((EGroupId)groupId is not (EGroupId.Blue or EGroupId.Red)) return;
        Move(m_blue, groupId == (int)EGroupId.Blue ? s_up : s_down);
        Move(m_red, groupId == (int)EGroupId.Red ? s_up : s_down);
    }

    protected override void StartStep()
    {
        Gather(gimmickWallBlueList, m_blue);
        Gather(gimmickWallRedList, m_red);
    }

    protected override void FrameStep()
    {
        if (stageLand == null || stageLand.CompleteGroupId == m_shownGroupId) return;
        m_shownGroupId = stageLand.CompleteGroupId;
        SetGimmickWall(m_shownGroupId);
    }

    private static void Gather(SceneObject?[] walls, List<Animator> animators)
    {
        foreach (SceneObject? wall in walls)
            if (wall != null && wall.TryGetComponent(out Animator? animator)) animators.Add(animator);
    }

    private static void Move(List<Animator> walls, int state)
    {
        foreach (Animator wall in walls)
        {
            if (wall == null) continue;
            int current = AnimatorReading.Of(wall).Hash;
            // A wall that is not in MoveUp has nothing to sink from: when blue takes the land
            // first, red walls at rest are left alone.
            bool hasNeverRisen = state == s_down && current != s_up;
            if (current != state && !hasNeverRisen) wall.Play(state);
        }
    }
}
