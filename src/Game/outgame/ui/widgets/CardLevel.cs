namespace Main.Common;

internal static class CardLevel
{
    /// <summary>0 in scenes without the table.</summary>
    /// <param name="shownId">the card whose rarity counts</param>
    public static int Of(int shownId, structure.CardInfo card) =>
        KyMasterDataCardExp.IsValid
            ? KyMasterDataCardExp.Instance.GetLevelInfoByExp(shownId, card.count, card.exp, card.limitBreak).level
            : 0;
}
