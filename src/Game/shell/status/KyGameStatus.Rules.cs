namespace Vandrix;

/// <summary>
/// The rules of custom rooms, events and competitions: screens write the values, and applying them hands them to the battle.
/// </summary>
public sealed partial class KyGameStatus
{
    public float[] customRuleValue = new float[RuleValues], eventRuleValue = new float[RuleValues], compeRuleValue = new float[RuleValues];

    /// <summary>What battles go by.</summary>
    public CustomRule? customRule, eventRule, compeRule;

    public static void ApplyCustomRule()
    {
        if (IsValid) Instance.customRule?.Set(Instance.customRuleValue);
    }

    public static void ApplyEventRule()
    {
        if (IsValid) Instance.eventRule?.Set(Instance.eventRuleValue);
    }

    public static void ApplyCompeRule()
    {
        if (IsValid) Instance.compeRule?.Set(Instance.compeRuleValue);
    }

    /// <summary>The next battle has no special rules; the screens' values stay.</summary>
    public static void ResetBattleCustomRule()
    {
        if (!IsValid) return;
        Instance.customRule?.Reset();
        Instance.eventRule?.Reset();
        Instance.compeRule?.Reset();
    }

    public static void ResetHomeCustomRule()
    {
        if (IsValid) Array.Clear(Instance.customRuleValue);
    }

    public static void ResetHomeEventRule()
    {
        if (IsValid) Array.Clear(Instance.eventRuleValue);
    }

    public static void ResetCompeEventRule()
    {
        if (IsValid) Array.Clear(Instance.compeRuleValue);
    }

    /// <summary>A battle's rules; 0 is a rule that is not set.</summary>
    public sealed class CustomRule
    {
        private float[] m_values = [];

        public CustomRule(float[] v) => Set(v);

        public int cardLevelMin { get => (int)m_values[0]; set => m_values[0] = value; }
        public int cardLevelMax { get => (int)m_values[1]; set => m_values[1] = value; }
        public int battleTime { get => (int)m_values[2]; set => m_values[2] = value; }
        public float gameSpeed { get => m_values[3]; set => m_values[3] = value; }
        public float attributeDamage { get => m_values[4]; set => m_values[4] = value; }
        public float heroSkillPower { get => m_values[5]; set => m_values[5] = value; }
        public float heroAttack { get => m_values[6]; set => m_values[6] = value; }
        public float heroDefence { get => m_values[7]; set => m_values[7] = value; }
        public float heroLife { get => m_values[8]; set => m_values[8] = value; }
        public float teamMembers { get => m_values[9]; set => m_values[9] = value; }
        public bool isInvalidMedalEffect => m_values[10] != 0;
        public float landCaptureRatio { get => m_values[11]; set => m_values[11] = value; }
        public float resistStunRatio { get => m_values[12]; set => m_values[12] = value; }
        public float attackerSkillPower { get => m_values[13]; set => m_values[13] = value; }
        public float attackerAttack { get => m_values[14]; set => m_values[14] = value; }
        public float attackerDefence { get => m_values[15]; set => m_values[15] = value; }
        public float attackerLife { get => m_values[16]; set => m_values[16] = value; }
        public float tankSkillPower { get => m_values[17]; set => m_values[17] = value; }
        public float tankAttack { get => m_values[18]; set => m_values[18] = value; }
        public float tankDefence { get => m_values[19]; set => m_values[19] = value; }
        public float tankLife { get => m_values[20]; set => m_values[20] = value; }
        public float sprinterSkillPower { get => m_values[21]; set => m_values[21] = value; }
        public float sprinterAttack { get => m_values[22]; set => m_values[22] = value; }
        public float sprinterDefence { get => m_values[23]; set => m_values[23] = value; }
        public float sprinterLife { get => m_values[24]; set => m_values[24] = value; }
        public float gunnerSkillPower { get => m_values[25]; set => m_values[25] = value; }
        public float gunnerAttack { get => m_values[26]; set => m_values[26] = value; }
        public float gunnerDefence { get => m_values[27]; set => m_values[27] = value; }
        public float gunnerLife { get => m_values[28]; set => m_values[28] = value; }
        public float timeAfterConquered { get => m_values[29]; set => m_values[29] = value; }

        /// <summary>Takes the values over, and their number.</summary>
        public void Set(float[] v) => m_values = [.. v];

        public void Reset() => Array.Clear(m_values);
    }
}
