using Main.Common;
using structure;

namespace Main.Battle.Common;

/// <summary>What a deck's cards sum up to in the hands of a hero.</summary>
public sealed class DeckParamPanel : Component
{
    private const float FullSpeed = 100;

    public TextLabel attack = null!, guard = null!, life = null!;
    public Image imgAttackMin = null!, imgGuardMin = null!, imgLifeMin = null!;

    /// <summary>A layout may leave these out: cards add no speed, and a second bar would be as long as the first.</summary>
    public TextLabel? speed;
    public Image? imgSpeedMin, imgAttackMax, imgGuardMax, imgLifeMax, imgSpeedMax;

    public void SetData(DeckParamItem item)
    {
        KyMasterDataCard.CardParam[] cards = [.. item.cardList.OfType<CardInfo>().Select(ValuesOf)];
        KyMasterDataUtility.HeroParam hero = KyMasterDataUtility.GetHeroParam(item.heroInfo.heroId);
        KyMasterDataAllRecord full = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_DECK_PARAM_MAX);
        Show(attack, "0", cards.Sum(static card => card.Attack) * hero.Attack, full.param1, imgAttackMin, imgAttackMax);
        Show(guard, "0", cards.Sum(static card => card.Defence) * hero.Defence, full.param2, imgGuardMin, imgGuardMax);
        Show(life, "0", cards.Sum(static card => card.Life) * hero.Life, full.param3, imgLifeMin, imgLifeMax);
        Show(speed, "0.00", cards.Sum(static card => card.MoveSpeed) * hero.MoveSpeed, FullSpeed, imgSpeedMin, imgSpeedMax);
    }

    private static KyMasterDataCard.CardParam ValuesOf(CardInfo card) =>
        KyMasterDataCard.Instance.GetRecordById(card.cardId) is { } row
            ? KyMasterDataCard.GetParamAt(row, CardLevel.Of(row.id, card)) : default;

    private static void Show(TextLabel? text, string format, float value, float full, Image? minBar, Image? maxBar)
    {
        if (text != null) text.Text = value.ToString(format);
        if (minBar != null) minBar.FillAmount = value / full;
        if (maxBar != null) maxBar.FillAmount = value / full;
    }
}

/// <summary>A hero with its cards; none for an empty place.</summary>
public sealed record DeckParamItem(HeroInfo heroInfo, List<CardInfo?> cardList);
