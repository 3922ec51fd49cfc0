namespace Vandrix;

/// <summary>Small rules that take several tables together, and constants that go with them.</summary>
public static class KyMasterDataUtility
{
    /// <summary>What a drawn costume counts as that the player has already.</summary>
    public const int REWARD_ID_DUPLICATION_HERO_VARIATION = 9999;

    public const int BATTLE_ID_DIGITS = 4, BATTLE_ROOM_MEMBER_NUM = 6, BATTLE_ROOM_TEAM_MEMBER_NUM = BATTLE_ROOM_MEMBER_NUM / 2;
    public const int PHRASE_LIST_LENGTH = 16, PHRASE_COUNT_PAGE = 8, HERO_CHALLENGE_COUNT = 16;

    public static readonly Color
        LIMIT_BREAK_COLOR00 =
            new(0, 0, 0), LIMIT_BREAK_COLOR01 = new(1, 1, 1), LIMIT_BREAK_COLOR02 = new(247 / 255f, 200 / 255f, 16 / 255f),
        LIMIT_BREAK_BG1_COLOR01 = new(200 / 255f, 200 / 255f, 200 / 255f), LIMIT_BREAK_BG1_COLOR02 = new(34 / 255f, 34 / 255f, 34 / 255f),
        LIMIT_BREAK_BG2_COLOR01 =
            new(230 / 255f, 230 / 255f, 230 / 255f), LIMIT_BREAK_BG2_COLOR02 = new(118 / 255f, 118 / 255f, 119 / 255f);

    private const int HeroTicket = 30;

    /// <summary>What a hero is worth at a level.</summary>
    public record struct HeroParam(float Attack, float Defence, float Life, float MoveSpeed, float SkillPow);

    // Looked up at each use: the texts come and go.
    public static string LIMIT_BREAK_TEXT01 => KyTextSetter.GetToLimitAbilityText();
    public static string LIMIT_BREAK_TEXT02 => KyTextSetter.GetLimitText();

    /// <summary>At level 1; all 0 for an unknown hero.</summary>
    public static HeroParam GetHeroParam(int aHeroId) => KyMasterDataHero.GetById(aHeroId) is { } hero ? GetHeroParam(hero, 1) : default;

    /// <summary>Above the highest level it goes on growing.</summary>
    public static HeroParam GetHeroParam(KyMasterDataHeroRecord aHero, int aLevel)
    {
        float ratio = (aLevel - 1) / Row(vdx_Param_All_ID.BT_LV_MAX).param1;
        return new HeroParam(
            KyGameUtility.CalcGrowthParamFloat(aHero.at_min, aHero.at_max, ratio),
            KyGameUtility.CalcGrowthParamFloat(aHero.def_min, aHero.def_max, ratio),
                KyGameUtility.CalcGrowthParamFloat(aHero.life_min, aHero.life_max, ratio), aHero.mv_speed_min, aHero.skill_pow);
    }

    /// <summary>Some hero tickets have a name of their own.</summary>
    public static string GetTicketName(int aTicketId)
    {
        if (KyMasterDataTicket.GetRecordById(aTicketId) is not { } ticket) return "";
        string own = ticket.ticket_type == HeroTicket
            ? KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, $"TX_COMMON_HERO_TICKET_NAME{aTicketId:D2}".GetHashCodeCompatible())
            : "";
        return own.Length > 0 ? own : KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, ticket.txt_info);
    }

    public static int GetHeroGachaMedalRewardId(int aHeroId) => aHeroId + 1000;
    public static string DeckIconPath(int deckIconNo) => $"CardDeckIcon/ui_CardDeckIcon{deckIconNo:D2}";

    /// <param name="heroId">0 for medals that fit every hero</param>
    public static string GetUserMedalName(int heroId) =>
        heroId == 0
            ? KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_FREE_MEDAL)
            : KyMasterDataHero.GetById(heroId) is { } hero ? GetUserMedalName(hero) : "";

    public static string GetUserMedalName(KyMasterDataHeroRecord heroData) =>
        KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_HERO_MEDAL).Replace("%hero", heroData.ShortName, StringComparison.Ordinal);

    public static string RewardIconDetail(KyMasterDataRewardRecord? reward) => reward?.Icon() ?? "";

    public static Vector2 RewardIconDetailSize(int rewardType) => new(rewardType switch
    {
        30 => 130,
        40 => 150,
        60 or 90 => 110,
        _ => 120,
    });

    /// <summary>Numbers have two digits there; the others are cut off in front.</summary>
    public static string GetNumPath(int aNum) => Sbt.i + "Battle/UI/num/ui_num_scoretable_" + Sbt.ToStringBuilder(aNum, 2, false);

    // The points of the score table.

    public static float GetBattlePointBaseCapture(float captureCount) => Row(vdx_Param_All_ID.BT_SCORE_PARAM).param1 * captureCount;

    public static float GetBattlePointKill(float killCount, float killAssistCount)
    {
        KyMasterDataAllRecord score = Row(vdx_Param_All_ID.BT_SCORE_PARAM);
        return score.param2 * killCount + score.param3 * killAssistCount;
    }

    public static float GetBattlePointAssist(float assistCount, float cardHealCount, float actionHealCount, float heroSkillHealCount)
    {
        KyMasterDataAllRecord heal = Row(vdx_Param_All_ID.BT_SCORE_PARAM_HEAL);
        return Row(vdx_Param_All_ID.BT_SCORE_PARAM).param3 * assistCount
            + heal.param1 * cardHealCount
            + heal.param2 * actionHealCount
            + heal.param3 * heroSkillHealCount;
    }

    /// <summary>Only whole seconds of land expansion count.</summary>
    public static float GetBattlePointGood(float cardSkillCount, float specialSkillCount, float expandingAreaTimeSeconds)
    {
        KyMasterDataAllRecord score = Row(vdx_Param_All_ID.BT_SCORE_PARAM);
        return score.param6 * cardSkillCount + score.param6 * specialSkillCount + MathF.Floor(expandingAreaTimeSeconds) * score.param5;
    }

    private static KyMasterDataAllRecord Row(string id) => KyMasterDataAll.GetRequired(id);
}
