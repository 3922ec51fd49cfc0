namespace Vandrix;

/// <summary>Throws the trap of a card.</summary>
public sealed class KyBattleFxMineBombSetSkill : Component
{
    public void Set(KyBattleHeroControl heroControl, int cardSlotNo) => throw new NotSupportedException();
}
