using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The heroes.</summary>
public sealed class KyMasterDataHero : MasterTable<KyMasterDataHero, KyMasterDataHeroList>
{
    /// <summary>Stands in for a hero that this client does not know.</summary>
    public const int FAIL_SAFE_HERO_ID = (int)MASTER_HERO_ID.KZ_TEST;

    public static int Count => IsValid && Instance.IsReady() ? Rows.recordList.Count : 0;

    public static KyMasterDataHeroRecord? GetById(int aId) => Rows.Find(aId);

    /// <summary>All heroes that lists may show, whether they are out yet or not.</summary>
    public static List<KyMasterDataHeroRecord> GetRecordList() => Rows.recordList.FindAll(static hero => hero.display_order != 0);

    /// <summary>The heroes that are out, in the order in which lists show them. Staff sees the coming ones too.</summary>
    public static List<KyMasterDataHeroRecord> GetRecordListForDisplay()
    {
        long now = ServerDateTime.Now().Ticks;
        bool isStaff = ObservableUserData.IsOperationAccount();
        return [.. GetRecordList().Where(hero => isStaff || now >= hero.release_date).OrderBy(static hero => hero.display_order)];
    }

    /// <summary>Whose theme a tune is.</summary>
    public static KyMasterDataHeroRecord? GetByBgmId(int aId) => Rows.FindByBgm(aId);

    public static KyMasterDataHeroRecord? GetRecordByShortName(string? aShortName) => Rows.GetRecordByShortName(aShortName);

    public string? GetGameIconFileById(int aId) => GetById(aId)?.UiGameHero();
    public string? GetDeckIconFileById(int aId, int aVariationNo) => GetById(aId)?.UiGameDeck(aVariationNo);
    public string? GetTypeFileByHeroType(int aHeroID) => GetById(aHeroID)?.UiIcon();
    public string? GetTemplateFile(int aId, int aVariationNo) => GetById(aId)?.HeroHome(aVariationNo);
    public string? GetVoiceFile(int aId) => GetById(aId) is { } hero ? hero.file + "_home" : null;
    public string? GetMenuListImageFileById(int aId) => (GetById(aId) ?? GetById(FAIL_SAFE_HERO_ID))?.UiManMenu();
    public string? GetThumbnailFileById(int aId) => (GetById(aId) ?? GetById(FAIL_SAFE_HERO_ID))?.UiThumbnail();

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero";
}

public sealed class KyMasterDataHeroList : MasterList<KyMasterDataHeroRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroRecord> m_byId = new(static row => row.id), m_byBgm = new(static row => row.bgm_id);
    private readonly RowIndex<string, KyMasterDataHeroRecord> m_byFile = new(static row => row.file);

    public KyMasterDataHeroRecord? Find(int id) => m_byId.Find(recordList, id);
    public KyMasterDataHeroRecord? FindByBgm(int id) => m_byBgm.Find(recordList, id);
    public KyMasterDataHeroRecord? GetRecordByShortName(string? aShortName) =>
        string.IsNullOrEmpty(aShortName) ? null : m_byFile.Find(recordList, aShortName);
}

/// <summary>A hero. Factors multiply what its deck's cards sum up to; they grow from min to max with the battle level.</summary>
public sealed class KyMasterDataHeroRecord : MasterRecord
{
    /// <summary>Read by nobody.</summary>
    public bool se_check, voice_check;

    /// <summary>Code acts on the named ones, each in a way of its own; those from 1010 up are free of that.</summary>
    [Id, Needed(KyMasterDataHero.FAIL_SAFE_HERO_ID)] public int id;

    /// <summary>The short name that the hero's assets are called by.</summary>
    [Asset("Hero/ui_game_hero_{file}", "HeroHome/ui_Main_MenuAccountRoot_HERO_{file}", "HeroHome/ui_Main_MenuAccountRoot_HERO_small_{file}")]
    public string file = "";

    [TextOf(TEXT_GROUP_INDEX.HERO)] public int text_name, text_short_name, text_info;

    /// <summary>The theme; that of a costume goes before it.</summary>
    [RowOf(typeof(KyMasterDataSoundBgmRecord))] public int bgm_id;

    /// <summary>Web addresses; the hero list shows what is there. The servers have a page for every hero.</summary>
    [TextOf(TEXT_GROUP_INDEX.HERO)] public int illust_url = (int)TEXT_ID_HERO.TX_HERO_ILLUST_URL, pv_url;

    /// <summary>Who drew the hero, and who speaks it.</summary>
    [TextOf(TEXT_GROUP_INDEX.HERO)] public int text_illust, text_cv;

    /// <summary>The names of the costumes' names begin with this; the costume's number follows in two digits.</summary>
    public string text_variation = "";

    /// <summary>0 keeps the hero out of all lists.</summary>
    public int display_order;

    [Names("10 attacker, 20 defender, 30 gunner, 40 sprinter")] public int hero_type;

    public float life_min = 1, life_max = 1;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int life_growth;
    public float def_min = 1, def_max = 1;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int def_growth;
    public float at_min = 1, at_max = 1;

    /// <summary>All skills of the hero grow by it as well.</summary>
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int at_growth;

    /// <summary>What hits gain when their element beats that of the one who is hit.</summary>
    public float at_attr_ratio = 1;

    public float at_speed_min = 1, at_speed_max = 1;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int at_speed_growth;

    [Names(typeof(MASTER_HERO_ID), "AREA_")] public int at_area_shape;
    public float at_area_length_min = 1, at_area_length_max = 1;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int at_area_length_growth;

    /// <summary>Read by nobody.</summary>
    public float at_area_param2, at_area_param3;

    /// <summary>How far the hero looks for targets, and how near they must be for the first strike: shares of the range.</summary>
    public float at_area_search = 1, at_area_active = 1;

    /// <summary>Read by nobody.</summary>
    public int at_target;

    /// <summary>How far hits throw, outward and upward.</summary>
    public float at_push_ratio = 1, at_upper_ratio = 1;

    /// <summary>Read by nobody.</summary>
    public int at_push_shape;

    /// <summary>Read by nobody.</summary>
    public float at_push_min, at_push_max;

    /// <summary>Read by nobody.</summary>
    public int at_push_growth;

    /// <summary>Seconds that a dash attack pushes.</summary>
    public float at_push_time;

    public float mv_speed_min = 1, mv_speed_max = 1;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int mv_speed_growth;

    /// <summary>How readily a dash turns, and by how many degrees a second at most.</summary>
    public float dash_rot_acc, dash_rot_max;

    /// <summary>Distance from which a dash becomes an attack.</summary>
    public float dash_at_length;
    public float dash_attack_ratio = 1, dash_attack_push_pow;

    /// <summary>Read by nobody.</summary>
    public bool dash_attack_l_damage;

    [RowOf(typeof(KyMasterDataCardSkillRecord))] public int action_id, passive_id, skill_id;

    /// <summary>Seconds in which the gauge of the hero skill fills.</summary>
    public int skill_pow;

    public float hitstop_rate = 1;

    /// <summary>How far the hero is thrown and pulled.</summary>
    public float dmg_push_rate = 1, dmg_pull_rate = 1;

    /// <summary>A flag for each costume, with commas between them.</summary>
    public string variation_list = "";

    /// <summary>0 for always.</summary>
    [Date] public long release_date;

    /// <summary>Second forms of a hero pass for its first.</summary>
    public int Id => id switch
    {
        (int)MASTER_HERO_ID.TT01 => (int)MASTER_HERO_ID.TT00,
        (int)MASTER_HERO_ID.NH01 or (int)MASTER_HERO_ID.NH02 => (int)MASTER_HERO_ID.NH00,
        _ => id,
    };

    public string NameShortcut => file;
    public string Name => Text(text_name);
    public string ShortName => Text(text_short_name);
    public string Info => Text(text_info);
    public string Cv => Text(text_cv);
    public string Illust => Text(text_illust);
    public string PvUrl => Text(pv_url);
    public int RoleType => hero_type;
    public float LifeMin => life_min;
    public float LifeMax => life_max;
    public int GrowthTypeLife => life_growth;
    public float DefenceMin => def_min;
    public float DefenceMax => def_max;
    public int GrowthTypeDefence => def_growth;
    public float AttackMin => at_min;
    public float AttackMax => at_max;
    public int GrowthTypeAttack => at_growth;
    public float AttackSpeedRatioMin => at_speed_min;
    public float AttackSpeedRatioMax => at_speed_max;
    public int GrowthTypeAttackSpeedRatio => at_speed_growth;
    public int AttackRangeType => at_area_shape;
    public float AttackRangeMin => at_area_length_min;
    public float AttackRangeMax => at_area_length_max;
    public int GrowthTypeAttackRange => at_area_length_growth;
    public float AttackParam1 => at_area_param2;
    public float AttackParam2 => at_area_param3;
    public float AttackBeginRangeRatio => at_area_active;
    public int AttackTargetType => at_target;
    public int AttackPushType => at_push_shape;
    public int GrowthTypeAttackPush => at_push_growth;
    public float AttackDurationTime => at_push_time;
    public float SpeedRatioMin => mv_speed_min;
    public float SpeedRatioMax => mv_speed_max;
    public int GrowthTypeSpeedRatio => mv_speed_growth;
    public float DashAttackRange => dash_at_length;
    public float DashAttackPowerRate => dash_attack_ratio;
    public float DashAttackPushMin => dash_attack_push_pow;
    public float DashAttackPushMax => dash_attack_push_pow;
    public float HitStopRate => hitstop_rate;

    /// <summary>The numbers of the flags that are set.</summary>
    public List<int> VariationList =>
        [.. variation_list.Split(',').Index().Where(static flag => flag.Item is not ("" or "0")).Select(static flag => flag.Index)];

    public string UiGameHero() => "Hero/ui_game_hero_" + file;
    public string UiGameDeck(int variationNo) =>
        $"Hero/ui_game_deck_{file}_{variationNo:00}{KyGameDefine.AddedHeroShortName(file, variationNo, 0)}";
    public string UiManMenu() => "HeroHome/ui_Main_MenuAccountRoot_HERO_" + file;
    public string UiThumbnail() => "HeroHome/ui_Main_MenuAccountRoot_HERO_small_" + file;

    public string? UiIcon() => (MASTER_HERO_ID)hero_type switch
    {
        MASTER_HERO_ID.HERO_ATTACKER => "HeroHome/ui_icon_Attacker",
        MASTER_HERO_ID.HERO_DEFENDER => "HeroHome/ui_icon_Tank",
        MASTER_HERO_ID.HERO_GUNNER => "HeroHome/ui_icon_Shooter",
        MASTER_HERO_ID.HERO_SPRINTER => "HeroHome/ui_icon_Sprinter",
        _ => null,
    };

    /// <summary>The template of the figure on the home screen.</summary>
    public string HeroHome(int variationNo) => $"HeroHome/{file}_{variationNo:00}_home";

    public string VariationName(int variationNo) => Text($"{text_variation}{variationNo:00}".GetHashCodeCompatible());

    public void CopyTo(KyMasterDataHeroRecord dst) => CopyAllValues(dst);

    private static string Text(int key) => KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, key);
}

public static class KyMasterDataHeroRecord_Extensions
{
    public static bool IsMatchId(this KyMasterDataHeroRecord record, MASTER_HERO_ID id) => record.id == (int)id;

    /// <summary>A second form has the picture of the first.</summary>
    public static string? HeroMenuPath(this KyMasterDataHeroRecord record) => KyMasterDataHero.Instance.GetMenuListImageFileById(record.Id);
}
