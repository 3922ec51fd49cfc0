using structure;

namespace Vandrix;

/// <summary>The medals that strengthen a hero's costume, the more so the more of them have one colour.</summary>
public sealed class KyMasterDataHeroMedal : MasterTable<KyMasterDataHeroMedal, KyMasterDataHeroMedalList>
{
    public KyMasterDataHeroMedalRecord? GetRecord(int id) => Rows.Find(id);

    /// <summary>In the order of the table.</summary>
    public List<KyMasterDataHeroMedalRecord> GetRecord(List<int> ids) => Rows.recordList.FindAll(row => ids.Contains(row.id));

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Medal";
}

public sealed class KyMasterDataHeroMedalList : MasterList<KyMasterDataHeroMedalRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroMedalRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroMedalRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataHeroMedalRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_HERO_ID), "MEDAL_")] public int id;

    /// <summary>The icon's name.</summary>
    [Asset("Medal/{file}")] public string file = "";
    [TextOf(TEXT_GROUP_INDEX.HERO)] public int text_name, text_info;
    public int level;

    /// <summary>What it adds, as a share.</summary>
    public float param1;

    /// <summary>What it adds on top when two or three medals have its colour.</summary>
    public float param2, param3;

    public string TextName => KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, text_name);
    public string TextAbilityInfo => KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, text_info);
    public string TextLevel => $"+{level}";
    public string FileNameIcon => file;
    public string FilePathIcon => "Medal/" + file;

    /// <summary>The picture behind the icon.</summary>
    public static string GetFileNameColor(HeroMedalInfo.Color colorID) => $"MedalBase{(int)colorID % 100:00}";
    public static string GetFilePathColor(HeroMedalInfo.Color colorID) => "Medal/" + GetFileNameColor(colorID);

    public float GetAbilityBasicValue() => param1;

    public float GetAbilityColorBonusValue(MedalColorBonus colorBonusID) => colorBonusID switch
    {
        MedalColorBonus.TRIPLE => param3,
        MedalColorBonus.DOUBLE => param2,
        _ => 0,
    };

    public float GetAbilityValue(MedalColorBonus colorBonusID) => param1 + GetAbilityColorBonusValue(colorBonusID);
    public string TextAbilityBasicValue() => Signed(param1);
    public string TextAbilityValue(MedalColorBonus colorBonusID) => Signed(GetAbilityValue(colorBonusID));

    /// <summary>No bonus has the sign of the medal's own value.</summary>
    public string TextAbilityColorBonusValue(MedalColorBonus colorBonusID) =>
        GetAbilityColorBonusValue(colorBonusID) is not 0 and var bonus ? Signed(bonus) : (param1 >= 0 ? "+" : "-") + $"{0:0.00%}";

    private static string Signed(float value) => (value >= 0 ? "+" : "") + $"{value:0.00%}";
}
