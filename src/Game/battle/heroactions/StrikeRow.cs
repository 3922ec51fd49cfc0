namespace Vandrix;

/// <summary>One of the rows that follow an action's own and hold its blows, at the hero's level.</summary>
public sealed class StrikeRow
{
    /// <summary>What blows do in the lobby, where they are for kicking things about.</summary>
    private static readonly float[] s_lobbyKick = [(int)MASTER_CARD_ID.SKILL_UPPER_DAMAGE, 1, 9, 8, 0];

    private readonly KyBattleHeroControl m_owner;
    private List<float>? m_scratch = [];

    private StrikeRow(KyBattleHeroControl owner, KyMasterDataCardSkillRecord record, KySkillParamGrowth.Type type)
    {
        m_owner = owner;
        Growth.SetParamAndCalcGrowth(record, owner.HeroReal.HeroLevel, owner.HeroReal.HeroRecordLink.at_growth, type, 0);
        List<float>? effects = Effects;
        KyBattleUtility.SkillRecordToParamList(record, 0, ref effects);
    }

    public KySkillParamGrowth Growth { get; } = new();

    /// <summary>With the values of the first level: only the power grows.</summary>
    public List<float> Effects { get; } = [];

    /// <param name="lobbySlot">the slot, from 0, that is a kick in the lobby; below 0 none</param>
    /// <exception cref="InvalidOperationException">there is no such row</exception>
    public static StrikeRow Of(KyBattleHeroControl owner, int recordId, int lobbySlot = -1,
        KySkillParamGrowth.Type type = KySkillParamGrowth.Type.HeroAction)
    {
        KyMasterDataCardSkillRecord record = KyMasterDataCardSkill.Instance.GetRecordById(recordId)
            ?? throw new InvalidOperationException($"The action of hero {owner.HeroId} needs the row {recordId} of Card_Skill.");
        var row = new StrikeRow(owner, record, type);
        if (lobbySlot < 0 || !KyBattleController.IsLobby()) return row;
        for (int i = 0; i < s_lobbyKick.Length; i++) row.Effects[lobbySlot * EffectList.ValuesPerEffect + i] = s_lobbyKick[i];
        return row;
    }

    public int Power(float attackRate, ATK_ATTR attr)
    {
        m_scratch?.Clear();
        return KyBattleUtility.CalcSkillPower(m_owner.BattlePlayer, Growth.SkillParamLink, Growth, attackRate, ref m_scratch, attr);
    }
}
