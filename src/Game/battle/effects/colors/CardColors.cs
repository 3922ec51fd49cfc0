namespace Vandrix;

/// <summary>Colours what a card brings about away from its hero, such as hits and traps.</summary>
public static class CardColors
{
    /// <param name="cardId">nothing changes for what is no card</param>
    public static void AdaptToCard(this SceneObject effect, int cardId)
    {
        var colors = effect.GetComponent<KyBattleFxAttributeColorSettingProperty>();
        if (colors == null || cardId == 0 || KyMasterDataCard.Instance.GetRecordById(cardId) is not { } card) return;
        colors.AdaptProperty((EAttributeType)card.attr_type);
    }
}
