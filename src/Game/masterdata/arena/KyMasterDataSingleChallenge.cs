namespace Vandrix;

/// <summary>The heroes' boards of challenges, four by four.</summary>
public sealed class KyMasterDataSingleChallenge : MasterTable<KyMasterDataSingleChallenge, KyMasterDataSingleChallengeList>
{
    /// <param name="challengeNo">row by row, from 0 on</param>
    public KyMasterDataSingleChallengeRecord? GetRecordByKey(int heroId, int challengeNo) => Rows.Find(heroId, challengeNo);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Single_Challenge";
}

public sealed class KyMasterDataSingleChallengeList : MasterList<KyMasterDataSingleChallengeRecord>
{
    private readonly RowIndex<(int, int), KyMasterDataSingleChallengeRecord> m_byKey = new(static row => (row.hero_id, row.challenge_no));

    public KyMasterDataSingleChallengeRecord? Find(int hero, int challenge) => m_byKey.Find(recordList, (hero, challenge));
}

public sealed class KyMasterDataSingleChallengeRecord : MasterRecord
{
    [Id, RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;
    [Id, Between(0, KyMasterDataUtility.HERO_CHALLENGE_COUNT - 1)] public int challenge_no;
    [Names(typeof(MASTER_SINGLE_ID), "OPEN_")] public int open_type = (int)MASTER_SINGLE_ID.OPEN_NONE;

    /// <summary>The challenge that "sequence" waits for.</summary>
    public int open_param_1;

    [RowOf(typeof(KyMasterDataArenaStageInfoRecord))] public int stage_id;
    [Names(typeof(MASTER_SINGLE_ID), "RULE_")] public int rule_id = (int)MASTER_SINGLE_ID.RULE_NORMAL;
    [TextOf(TEXT_GROUP_INDEX.CHALLENGE)] public int rule_text_id;
    [TextOf(TEXT_GROUP_INDEX.BATTLE)] public int rule_text_id_in_game;

    /// <summary>How long the battle lasts.</summary>
    public int rule_param_1;

    /// <summary>How often the player must do what the rule asks for.</summary>
    public int rule_param_2;

    /// <summary>The kind of skill that "use_skill_type" counts.</summary>
    public int rule_param_3;

    /// <summary>Read by nobody.</summary>
    public int rule_param_4;

    [Names(typeof(MASTER_SINGLE_ID), "SUPPORT_")] public int support_type = (int)MASTER_SINGLE_ID.SUPPORT_NONE;

    /// <summary>The team-mates of "fixed".</summary>
    [RowOf(typeof(KyMasterDataSingleBotRecord))] public int support_bot_id_1, support_bot_id_2;

    [RowOf(typeof(KyMasterDataSingleBotRecord))] public int enemy_bot_id_1, enemy_bot_id_2, enemy_bot_id_3;

    public string GetRuleText() => WithNumbers(KyMasterDataText.GetText(TEXT_GROUP_INDEX.CHALLENGE, rule_text_id));
    public string GetRuleTextInGame() => WithNumbers(KyMasterDataText.GetText(TEXT_GROUP_INDEX.BATTLE, rule_text_id_in_game));

    private string WithNumbers(string text) => string.Format(text, rule_param_2, rule_param_3);
}
