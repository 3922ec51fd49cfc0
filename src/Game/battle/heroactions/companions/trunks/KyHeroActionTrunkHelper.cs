namespace Vandrix;

/// <summary>Keeps the angle at which guards circle its hero, so that they keep apart and all clients see them alike.</summary>
public sealed class KyHeroActionTrunkHelper : Component, ISynchronizableHeroComponent
{
    /// <summary>What tells its record from those of the guards.</summary>
    public const int HELPER_INDEX = -10;

    private const float CatchUpRate = 0.5f;

    private KyBattleHeroControl m_owner = null!;
    private float m_localPosRotationY, m_remotePosRotationY, m_loopTime;

    public int UserId => m_owner != null ? m_owner.UserId : 0;

    /// <param name="loopTime">seconds for one round</param>
    public void SetUp(KyBattleHeroControl owner, float loopTime)
    {
        m_owner = owner;
        m_loopTime = loopTime;
        owner.Equipment.Synchronize(this);
    }

    public void GetPosRotationY(out float angle, int roundIndex, int roundTrunkNum) =>
        angle = (360f / roundTrunkNum * roundIndex + m_localPosRotationY) % 360;

    public void PrepareSync(structure.SyncHeroInfo syncInfo) =>
        syncInfo.viruzaTrunks.Add(new structure.ViruzaTrunk { id = UserId, index = HELPER_INDEX, worldRotY = m_localPosRotationY });

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        foreach (structure.ViruzaTrunk told in syncInfo.viruzaTrunks)
        {
            if (told.id != UserId || told.index != HELPER_INDEX || !float.IsFinite(told.worldRotY)) continue;
            // Whole turns that one client is ahead of the other need not be made up for.
            m_remotePosRotationY = m_localPosRotationY + Maths.DeltaAngle(m_localPosRotationY, told.worldRotY);
        }
    }

    protected override void FrameStep()
    {
        float dt = KyGameTimer.Game.deltaTime, step = dt * 360 / m_loopTime;
        m_remotePosRotationY += step;
        m_localPosRotationY = KyGameUtility.CalcInterpolation(m_localPosRotationY + step, m_remotePosRotationY, CatchUpRate, dt);
    }
}
