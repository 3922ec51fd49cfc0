using Engine;
using Vandrix;

namespace Servers.Content;

/// <summary>
/// The game's tables, out of the bundle that the clients get. Each is read when it is first needed. For one thread at a time.
/// </summary>
internal sealed class Tables(ContentServer content)
{
    private const string Bundle = "masterdata";

    private readonly Dictionary<string, MasterList> _read = [];
    private BundleFiles? _files;

    public KyMasterDataAccountList Levels => Table<KyMasterDataAccountList>("Account");
    public KyMasterDataNgwordList BannedWords => Table<KyMasterDataNgwordList>("Ngword");
    public KyMasterDataCardList Cards => Table<KyMasterDataCardList>("Card");
    public KyMasterDataCardExpList CardLevels => Table<KyMasterDataCardExpList>("Card_Exp");
    public KyMasterDataHeroMedalList Medals => Table<KyMasterDataHeroMedalList>("Hero_Medal");
    public KyMasterDataExItemIconList Icons => Table<KyMasterDataExItemIconList>("ExItem_Icon");
    public KyMasterDataExItemMessageList Phrases => Table<KyMasterDataExItemMessageList>("ExItem_Message");
    public KyMasterDataExItemProfileLabelList Labels => Table<KyMasterDataExItemProfileLabelList>("ExItem_ProfileLabel");
    public KyMasterDataExItemGuildIconList GuildIcons => Table<KyMasterDataExItemGuildIconList>("ExItem_GuildIcon");
    public KyMasterDataExItemTweetTagList PostTags => Table<KyMasterDataExItemTweetTagList>("ExItem_Tweet_Tag");
    public KyMasterDataInfomationList Notices => Table<KyMasterDataInfomationList>("Infomation");
    public KyMasterDataRotationBannerList RotationBanners => Table<KyMasterDataRotationBannerList>("Rotation_Banner");
    public KyMasterDataFixBannerList FixedBanners => Table<KyMasterDataFixBannerList>("Fix_Banner");
    public KyMasterDataSingleBotList Bots => Table<KyMasterDataSingleBotList>("Single_Bot");
    public KyMasterDataSingleChallengeList Challenges => Table<KyMasterDataSingleChallengeList>("Single_Challenge");
    public KyMasterDataSingleBoardRewardList BoardRewards => Table<KyMasterDataSingleBoardRewardList>("Single_Board_Reward");
    public KyMasterDataCustomRuleList CustomRules => Table<KyMasterDataCustomRuleList>("Custom_Rule");
    public KyMasterDataHeroList Heroes => Table<KyMasterDataHeroList>("Hero");
    public KyMasterDataCardSkillList Skills => Table<KyMasterDataCardSkillList>("Card_Skill");
    public KyMasterDataArenaRankMatchList RankRotation => Table<KyMasterDataArenaRankMatchList>("Arena_Rank_Match");
    public KyMasterDataArenaEnjoyMatchList EnjoyArenas => Table<KyMasterDataArenaEnjoyMatchList>("Arena_Enjoy_Match");
    public KyMasterDataArenaCustomRuleList ArenaRules => Table<KyMasterDataArenaCustomRuleList>("Arena_Custom_Rule");
    public KyMasterDataArenaStageList ArenaStages => Table<KyMasterDataArenaStageList>("Arena_Stage");
    public KyMasterDataArenaStageInfoList Stages => Table<KyMasterDataArenaStageInfoList>("Arena_Stage_Info");
    public KyMasterDataPromotionalPopupList Promotions => Table<KyMasterDataPromotionalPopupList>("Promotional_Popup");
    public KyMasterDataSeasonList Seasons => Table<KyMasterDataSeasonList>("Season");
    public KyMasterDataSeasonPointList Ranks => Table<KyMasterDataSeasonPointList>("Season_Point");
    public KyMasterDataSeasonReward00List PlaceRewardsOfSeasons => Table<KyMasterDataSeasonReward00List>("Season_Reward00");
    public KyMasterDataSeasonReward01List RankRewardsOfSeasons => Table<KyMasterDataSeasonReward01List>("Season_Reward01");
    public KyMasterDataSeasonGuildGradeList GuildGrades => Table<KyMasterDataSeasonGuildGradeList>("Season_Guild_Grade");
    public KyMasterDataSeasonGuildScoreList GuildShares => Table<KyMasterDataSeasonGuildScoreList>("Season_Guild_Score");
    public KyMasterDataSeasonShopList SeasonProducts => Table<KyMasterDataSeasonShopList>("SeasonShop");
    public KyMasterDataHeroVariationList Costumes => Table<KyMasterDataHeroVariationList>("Hero_Variation");
    public KyMasterDataCardGachaList CardGachas => Table<KyMasterDataCardGachaList>("Card_Gacha");
    public KyMasterDataCardGachaPriceList CardPrices => Table<KyMasterDataCardGachaPriceList>("Card_Gacha_Price");
    public KyMasterDataCardGachaTableList CardPatterns => Table<KyMasterDataCardGachaTableList>("Card_Gacha_Table");
    public KyMasterDataHeroGachaList HeroGachas => Table<KyMasterDataHeroGachaList>("Hero_Gacha");
    public KyMasterDataHeroGachaPriceList HeroPrices => Table<KyMasterDataHeroGachaPriceList>("Hero_Gacha_Price");
    public KyMasterDataHeroGachaTableList HeroPatterns => Table<KyMasterDataHeroGachaTableList>("Hero_Gacha_Table");
    public KyMasterDataPurchaseList Products => Table<KyMasterDataPurchaseList>("Purchase");
    public KyMasterDataPurchaseBenefitsList Benefits => Table<KyMasterDataPurchaseBenefitsList>("Purchase_Benefits");
    public KyMasterDataRewardList Rewards => Table<KyMasterDataRewardList>("Reward");
    public KyMasterDataRewardLoginList LoginRewards => Table<KyMasterDataRewardLoginList>("Reward_Login");
    public KyMasterDataRewardLoginStraightList StreakDays => Table<KyMasterDataRewardLoginStraightList>("Reward_Login_Straight");
    public KyMasterDataRewardSerialList Campaigns => Table<KyMasterDataRewardSerialList>("Reward_Serial");
    public KyMasterDataRewardGpsList PlaceRewards => Table<KyMasterDataRewardGpsList>("Reward_Gps");
    public KyMasterDataMissionList Missions => Table<KyMasterDataMissionList>("Mission");
    public KyMasterDataRandomMissionList RandomMissions => Table<KyMasterDataRandomMissionList>("Random_Mission");
    public KyMasterDataBmCompetitionList GemCampaigns => Table<KyMasterDataBmCompetitionList>("BmCompetition");
    public KyMasterDataCompeRewardList CompetitionPrizes => Table<KyMasterDataCompeRewardList>("CompeReward");

    public KyMasterDataSoundBgmList Music => Table<KyMasterDataSoundBgmList>("Sound_Bgm");
    public KyMasterDataLoungeStageList LoungeStages => Table<KyMasterDataLoungeStageList>("Lounge_Stage");
    public KyMasterDataLoungeAttrList LoungeAttributes => Table<KyMasterDataLoungeAttrList>("Lounge_Attr");
    public KyMasterDataLoungeBannerList LoungeBanners => Table<KyMasterDataLoungeBannerList>("Lounge_Banner");
    public KyMasterDataLoungeFixPhraseList LoungePhrases => Table<KyMasterDataLoungeFixPhraseList>("Lounge_FixPhrase");
    public KyMasterDataLoungeStampList LoungeStamps => Table<KyMasterDataLoungeStampList>("Lounge_Stamp");

    public KyMasterDataStageMakerStageList Surroundings => Table<KyMasterDataStageMakerStageList>("StageMaker_Stage");
    public KyMasterDataStageMakerItemList Pieces => Table<KyMasterDataStageMakerItemList>("StageMaker_Item");

    public RegulationCheck Regulations => field ??= new(Heroes.Find, Cards.GetRecordById, Skills.GetRecordById);

    public int LevelOf(structure.CardInfo card)
    {
        int rarity = Cards.GetRecordById(card.cardId)!.star_max;
        return CardLevels.recordList.FindLast(row => row.Exp(rarity) <= card.exp)?.level ?? 1;
    }

    /// <param name="name">one of <see cref="vdx_Param_All_ID"/></param>
    public KyMasterDataAllRecord Parameter(string name) =>
        Table<KyMasterDataAllList>("All").Find(name) ?? throw new InvalidDataException($"The parameters have no row {name}.");

    public KyMasterDataTextList Texts(TEXT_GROUP_INDEX group, KyLanguageDefine.LanguageId language) => Read<KyMasterDataTextList>(
        $"vdx_Text_{KyMasterDataText.s_GroupName[(int)group]}_{KyLanguageDefine.s_LanguagePostfix[(int)language]}");

    private T Table<T>(string name) where T : MasterList => Read<T>("vdx_Param_" + name);

    private T Read<T>(string name) where T : MasterList
    {
        if (!_read.TryGetValue(name, out MasterList? table))
            _read[name] = table = (_files ??= Open()).ReadRecords<T>("MasterData/" + name);
        return (T)table;
    }

    /// <summary>An encrypted bundle lies inside another one.</summary>
    private BundleFiles Open()
    {
        const string Encrypted = Bundle + ".bytes";
        var files = new BundleFiles(content.Read(Bundle));
        return files.Has(Encrypted)
            ? new BundleFiles(AesIVIncludedCrpytography.Decrypt(SharedSettings.Current.AssetKey, files.Read(Encrypted)))
            : files;
    }
}
