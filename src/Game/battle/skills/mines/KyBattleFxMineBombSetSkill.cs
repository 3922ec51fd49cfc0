namespace Vandrix;

/// <summary>Throws the trap of a card.</summary>
public sealed class KyBattleFxMineBombSetSkill : Component
{
    public void Set(KyBattleHeroControl heroControl, int cardSlotNo) => throw new NotSupportedException();

    /// <summary>A card's use, kept until its trap has landed.</summary>
    public sealed record cardCacheInfo(
        KyCardReal card, int objectId, List<KyBattleObject>? targets, KyBattleObject? selected, List<HeroSkillTrig>? skills);
}
