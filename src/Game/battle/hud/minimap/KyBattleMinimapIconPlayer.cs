/*
 * Shows the player's arrow while the target is there: UpdatePosition lets the base place it and
 * call UpdateColor, then turns it by the target's own heading.
 */
namespace Vandrix;

/// <summary>The player's own arrow on the minimap.</summary>
public sealed class KyBattleMinimapIconPlayer : KyBattleMinimapIcon
{
    private const float FadeRate = 8;

    public Image[] m_Icons = [];

    public void SetInfoPlayer(structure.Player aPlayer, KyBattleObject aTarget) => m_targetObj = aTarget;

    public override void UpdatePosition(in KyBattleMinimap.pivot aPivot, float dt, float aMapRot)
    {
        SceneObject.SetActive(!IsTargetGone);
        if (IsTargetGone) return;
        base.UpdatePosition(aPivot, dt, aMapRot);
        Transform.SetAngle(-m_targetObj!.Transform.EulerAngles.Y);
    }

    protected override void UpdateColor(float dt)
    {
        // The first icon's alpha moves towards 1 and is shared by the rest, so m_Icons must hold
        // at least one.
        Color color = m_Icons[0].Color with { A = KyGameUtility.CalcInterpolation(m_Icons[0].Color.A, 1, FadeRate, dt) };
        foreach (Image icon in m_Icons) icon.Color = color;
    }
}
