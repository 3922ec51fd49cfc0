namespace Vandrix;

/// <summary>What changes about a card while a battle runs: whether it is equipped, its uses and its cool-down.</summary>
public sealed class KyBattleCardSystem(float skillTime, KyMasterDataCardSkillRecord? skill = null)
{
    public bool m_isEquip;
    public int m_useCount;

    /// <summary>Seconds: those that are left, and the most that were left since it was last used.</summary>
    private float m_coolDownTime, m_coolDownLength;

    /// <summary>Counts a use and starts the cool-down.</summary>
    public void ExecSkill(KyBattleHeroControl? hero, float coolTimeRatio)
    {
        List<KyBattleObjectBuffDebuff>? entries = hero != null ? hero.Hero.GetBuffDebuffList() : null;
        m_useCount++;
        m_coolDownLength = KyBattleUtility.CalcBuffDebuffParam(
            skillTime * coolTimeRatio, entries, EBuffDebuffPotencyType.SkillCooling, record: skill);
        m_coolDownTime = m_coolDownLength;
    }

    public void Update(float seconds) => m_coolDownTime = MathF.Max(0, m_coolDownTime - seconds);

    public void SetCoolDownTime(float seconds)
    {
        m_coolDownTime = MathF.Max(0, seconds);
        m_coolDownLength = MathF.Max(m_coolDownLength, m_coolDownTime);
    }

    public bool IsCoolDown() => m_coolDownTime > 0;
    public float GetCoolDownTime() => m_coolDownTime;
    public float GetCoolDownTimeRatio() => m_coolDownLength > 0 ? m_coolDownTime / m_coolDownLength : 0;
}
