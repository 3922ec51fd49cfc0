namespace Vandrix;

/// <summary>Brings a hero's delivery down from the sky.</summary>
public sealed class KyBattleSkillAirDropHelper : Component
{
    public KyBattleObject? LastTarget => throw new NotSupportedException();
    public void SetLastTarget(KyBattleObject? target) => throw new NotSupportedException();
    public void SetAirDrop(KyBattleSkillRange airDrop) => throw new NotSupportedException();
    public void DestroyAirDrop() => throw new NotSupportedException();
}
