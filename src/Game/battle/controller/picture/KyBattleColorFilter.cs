namespace Vandrix;

/// <summary>A part of an effect that tints the whole picture when it appears.</summary>
public sealed class KyBattleColorFilter : Component
{
    public BattleColorFilter m_filter = new();

    /// <summary>The tint goes with the effect, even before its time is over.</summary>
    public bool m_CancelOnDisable;

    private bool m_isDue;

    public void SetOwner(int ownerId, int groupId, bool disableInReplay)
    {
        m_filter.owner_id = ownerId;
        m_filter.group_id = groupId;
        m_filter.disable_in_replay = disableInReplay;
    }

    /// <summary>Its owner is told only after it has been made, so it asks in its first frame.</summary>
    protected override void EnablingStep() => m_isDue = true;

    protected override void FrameStep()
    {
        if (m_isDue) KyBattleColorFilterManager.Request(m_filter);
        m_isDue = false;
    }

    protected override void DisablingStep()
    {
        if (m_CancelOnDisable) KyBattleColorFilterManager.Finish(m_filter);
    }
}
