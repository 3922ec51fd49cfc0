namespace Vandrix;

/// <summary>Silences those in range anew at every interval.</summary>
public sealed class KyHeroActionContinueSilent(float interval, float silentTime, int skillRecordId) : HeldHeroAction
{
    private readonly List<float> m_effects = EffectList.Of(MASTER_CARD_ID.SKILL_SILENT, skillRecordId, silentTime);
    private float m_ElapsedTimeForInterval;

    protected override void StartInternal()
    {
        CreateFx("fx_dv00_action_01");
        m_ElapsedTimeForInterval = 0;
        ShowActionRange();
        CountHold();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (Tick(ref m_ElapsedTimeForInterval, elapsedTime, interval)) SendToAllInRange(NewAttack(ATK_ATTR.NONE, m_effects));
    }
}
