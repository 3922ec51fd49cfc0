/*
 * Runs a countdown that SetDisplayTime starts, and shows a red arrow from its owner while time is
 * left and the target is the manual player.
 */
namespace Vandrix;

/// <summary>The arrow by which a companion shows the player for a while that it is coming to guard it.</summary>
public sealed class KyBattleHeroTargetUITrunk : TargetPointer
{
    private SceneObject? m_pivotObject;
    private float m_displayTime;

    protected override Color PointerColor => new(1, 0, 0);

    public void SetPivot(SceneObject aTarget)
    {
        m_pivotObject = aTarget;
        Transform.Parent = aTarget.Transform.Parent;
    }

    public void SetSearchRangeUISize(float aRange, float aOffset)
    {
        m_searchAreaRadius = aRange;
        m_searchAreaOffset = aOffset;
    }

    public void SetDisplayTime(float time) => m_displayTime = time;

    public override bool IsVisibleTargetUI() => m_displayTime > 0 && KyBattleController.IsManualPlayer(m_targetObject);

    protected override void AfterFrameStep()
    {
        // The time runs down even while the owner is missing or inactive. It stops once below
        // zero, so it never falls further than one frame's worth.
        if (m_displayTime >= 0) m_displayTime -= KyGameTimer.Game.deltaTime;
        if (m_pivotObject == null) return;
        if (m_pivotObject.ActiveInHierarchy) Follow(m_pivotObject.Transform.Position);
        else HidePointer();
    }
}
