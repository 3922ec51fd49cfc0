using Main.CacheData;
using CardParam = Vandrix.KyMasterDataCard.CardParam;

namespace Main.Account;

/// <summary>What cards are worth as the player has grown them. One that the player lacks counts as a single new copy.</summary>
public static class CardValues
{
    public static KyMasterDataCardExp.LevelData LevelOf(KyMasterDataCardRecord card)
    {
        structure.CardInfo held = ObservableUserData.Card.Get(card.id) ?? new();
        return KyMasterDataCardExp.Instance.GetLevelInfoByExp(card.id, Math.Max(1, held.count), held.exp, held.limitBreak);
    }

    public static CardParam Of(KyMasterDataCardRecord card) => KyMasterDataCard.GetParamAt(card, LevelOf(card).level);

    /// <summary>Attack, defence and life together. A card that the table lacks adds nothing.</summary>
    public static CardParam Sum(IEnumerable<int> cardIds)
    {
        var sum = new CardParam { MoveSpeed = 1 };
        foreach (int id in cardIds)
        {
            if (KyMasterDataCard.Instance.GetRecordById(id) is not { } card) continue;
            CardParam values = Of(card);
            sum.Attack += values.Attack;
            sum.Defence += values.Defence;
            sum.Life += values.Life;
        }
        return sum;
    }

    /// <param name="fullRow">the parameter that tells which values fill the three gauges</param>
    public static void Fill(this in CardParam values, string fullRow, Image attack, Image guard, Image life)
    {
        KyMasterDataAllRecord full = KyMasterDataAll.GetRequired(fullRow);
        attack.FillAmount = values.Attack / full.param1;
        guard.FillAmount = values.Defence / full.param2;
        life.FillAmount = values.Life / full.param3;
    }

    /// <summary>A deck's sums are shown without their fractions.</summary>
    public static void WriteSums(this in CardParam sums, TextLabel attack, TextLabel guard, TextLabel life)
    {
        attack.Text = $"{MathF.Floor(sums.Attack):0}";
        guard.Text = $"{MathF.Floor(sums.Defence):0}";
        life.Text = $"{MathF.Floor(sums.Life):0}";
    }
}
