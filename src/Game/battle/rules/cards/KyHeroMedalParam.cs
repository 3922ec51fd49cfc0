using structure;

namespace Vandrix;

/// <summary>The factors that the medals of one costume put on a hero's values, by the medals' types.</summary>
public sealed class KyHeroMedalParam
{
    /// <summary>Each type has five medals, whose ids are ten apart; the types are ten apart as well.</summary>
    private const int MedalsPerType = 5, IdStep = 10;

    private readonly SortedDictionary<int, float> m_ratios = [];

    /// <summary>The types that have a factor.</summary>
    public IEnumerable<int> MedalTypes => m_ratios.Keys;

    public void CalcHeroMedalParam(int aCostumeNo, List<HeroMedalInfo>? aHeroMedalList)
    {
        m_ratios.Clear();
        List<HeroMedalInfo> worn = aHeroMedalList?.FindAll(medal => medal.costumeNo == aCostumeNo) ?? [];
        foreach (HeroMedalInfo medal in worn)
        {
            if (!KyMasterDataHeroMedal.IsValid || KyMasterDataHeroMedal.Instance.GetRecord(medal.medalId) is not { } row) continue;
            int type = ((row.id / IdStep - 1) / MedalsPerType + 1) * IdStep;
            MedalColorBonus bonus = worn.Count(other => other.medalColor == medal.medalColor) switch
            {
                >= 3 => MedalColorBonus.TRIPLE,
                2 => MedalColorBonus.DOUBLE,
                _ => MedalColorBonus.SINGLE,
            };
            m_ratios[type] = Get(type) + row.GetAbilityValue(bonus);
        }
    }

    public float Get(int medalType) => m_ratios.GetValueOrDefault(medalType, 1);
}
