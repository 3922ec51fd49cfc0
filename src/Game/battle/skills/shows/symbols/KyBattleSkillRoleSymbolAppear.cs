namespace Vandrix;

/// <summary>A guild's sign while it is drawn.</summary>
public sealed class KyBattleSkillRoleSymbolAppear : KyBattleSkillRoleSymbol
{
    public override void Set(int ownerUserId, int ownerRole)
    {
        base.Set(ownerUserId, ownerRole);
        if (SceneObject.TryGetComponent(out KyDestroyTimer? timer)) timer.OnEnd = HandOver;
    }

    private void HandOver()
    {
        if (forceDisable || Manager is not { } manager) return;
        KyBattleSkillRoleSymbol? loop = CreateNextStage(GetLoopEffectName(symbolType));
        if (loop != null) manager.UpdateReference(ownerUserId, loop);
        else manager.Remove(ownerUserId);
    }
}
