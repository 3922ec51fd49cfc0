namespace Vandrix;

/// <summary>Colours what a card brings about later or away from its hero: hits, traps and guards.</summary>
public static class CardColors
{
    /// <summary>None for what is no card.</summary>
    public static EAttributeType AttributeOf(KySkillParamGrowth? skill) =>
        skill is { SkillType: KySkillParamGrowth.Type.Card } ? AttributeOf(skill.DataId) : EAttributeType.None;

    /// <param name="cardId">0 for what is no card</param>
    public static void AdaptToCard(this SceneObject effect, int cardId)
    {
        var colors = effect.GetComponent<KyBattleFxAttributeColorSettingProperty>();
        if (colors != null) colors.AdaptProperty(AttributeOf(cardId));
    }

    private static EAttributeType AttributeOf(int cardId) =>
        cardId == 0 ? EAttributeType.None : (EAttributeType)(KyMasterDataCard.Instance.GetRecordById(cardId)?.attr_type ?? 0);
}
