namespace Vandrix;

/// <summary>Something thrown or set down that blows up.</summary>
public abstract class KyHeroActionDetonatableObject : KyBattleObject
{
    /// <summary>The layers of what gives cover.</summary>
    protected virtual int Cover => LayerFlag.DefaultAndStageCollider;

    /// <summary>Whether nothing stands between this object and the middle of the target.</summary>
    public bool RayCast(KyBattleObject target)
    {
        Vector3 way = target.Transform.Position + Vector3.UnitY * (target.Height / 2) - Transform.Position;
        return !Physics.RayCast(Transform.Position, way.Normalized(), out _, way.Length(), Cover);
    }

    public static Vector3 GetHitPosition(KyBattleObject targetBattleObject) => targetBattleObject.GetHitPosition();

    public static Vector3 GetPushDirection(Vector3 sourcePosition, Vector3 targetPosition, ATK_ATTR attackAttribute)
    {
        Vector3 way = targetPosition - sourcePosition;
        if (way.Length() <= 0.001f) return Vector3.UnitY;
        if ((attackAttribute & ATK_ATTR.DAMAGE_RISING) != 0) way = way.Normalized() + Vector3.UnitY * 3;
        return way.Normalized();
    }

    /// <summary>Strikes all of other groups than the given one who are in range and in sight, while the game runs.</summary>
    protected void Blast(KyBattleHeroControl owner, int groupId, Vector3 center, float range, int power,
        ATK_ATTR attr, List<float> effects, ATK_ATTR_2 attr2 = ATK_ATTR_2.NONE)
    {
        if (owner == null || !KyBattleController.IsGameRunning) return;
        var attack = new AttackParam
        {
            owner = owner.Hero,
            sender = owner.Hero,
            power = power,
            attr = attr | ATK_ATTR.HERO_ACTION | ATK_ATTR.DAMAGE_SKILL,
            attr2 = attr2,
            param = effects,
            from_pos = Transform.Position,
        };
        foreach (KyBattleObject target in BlastTargets.All())
        {
            if (target == owner.Hero || target.GroupId == groupId) continue;
            if (Vector3.Distance(center, target.Transform.Position) > range || !RayCast(target)) continue;
            attack.hit_pos = GetHitPosition(target);
            attack.to_pos = target.Transform.Position;
            KyBattleController.NotifyAttack(owner, target, ref attack, null);
        }
    }
}
