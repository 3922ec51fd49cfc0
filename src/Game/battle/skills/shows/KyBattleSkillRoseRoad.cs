namespace Vandrix;

/// <summary>Strews flowers behind a card's user.</summary>
public sealed class KyBattleSkillRoseRoad : Component
{
    public void DisableRoseEffect() => throw new NotSupportedException();
    public void PauseForWarp() => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
    public void ShowRoseEffect(KyBattleHeroControl deadPlayer) => throw new NotSupportedException();
}
