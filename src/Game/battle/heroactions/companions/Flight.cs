namespace Vandrix;

/// <summary>The rules that all flying companions share.</summary>
public static class Flight
{
    /// <summary>Degrees from straight ahead at which the circle of flyers about a hero begins.</summary>
    public const float FirstRoundAngle = 22.5f;

    private const float GiantHeightRatio = 1.6f;

    /// <summary>How far above its feet a hero's name hangs.</summary>
    public static float HeadHeightOf(KyBattleHeroControl hero) =>
        hero.HeroParam.m_guiNamePosOffset.Y * (hero.Rule.BecomesGiant && hero.CustomLevel == 1 ? GiantHeightRatio : 1);

    public static Vector3 RoundOffset(float degrees, float radius) => Vector3.Transform(Vector3.UnitZ * radius, Maths.Euler(0, degrees, 0));

    /// <summary>The point, or the origin when a wall stands between the two.</summary>
    public static Vector3 InSight(Vector3 origin, Vector3 point) => IsBlocked(origin, point) ? origin : point;

    public static bool IsBlocked(Vector3 from, Vector3 to)
    {
        Vector3 way = to - from;
        return way != Vector3.Zero && Physics.RayCast(from, way.Normalized(), out _, way.Length(), LayerFlag.Default);
    }

    /// <summary>Where the owner will wake up, or else where it lies.</summary>
    public static Vector3 HomeOf(KyBattleHeroControl owner)
    {
        Transform? point = KyBattleController.GetRespawnPoint(owner.Hero.GroupId, owner.RespawnPointId);
        return point != null ? point.Position : owner.Transform.Position;
    }

    /// <summary>No flyer can find it, or go on hunting it.</summary>
    public static bool IsOutOfReach(KyBattleHeroControl enemy) =>
        enemy.Hero.Hp < 1 || enemy.Hero.IsHide() || enemy.Hero.IsInvisible() || enemy.Hero.IsFallDeathDebuff
        || enemy.Rule.IsRunningHome;

    /// <summary>The camera shows that hero's special from close by, and a flyer above it would be in the way.</summary>
    public static bool IsUnderSpecialCamera(KyBattleHeroControl hero) =>
        KyBattleController.GetCameraMode() is not (EBattleCameraMode.Overhead or EBattleCameraMode.Live)
        && KyBattleController.IsPlayerCameraOwner(hero) && (hero.Hero.IsSpecialAttaking() || hero.Hero.IsSpecialAttackEnding());

    /// <summary>A flyer's blow counts as its owner's.</summary>
    /// <param name="rate">of the owner's total attack</param>
    public static void Strike(KyBattleHeroControl owner, KyBattleHeroControl target, float rate, List<float> effects)
    {
        var attack = new AttackParam
        {
            owner = owner.Hero,
            sender = owner.Hero,
            hit_pos = KyBattleUtility.CalcAttackHitPosition(owner.Hero, target.Hero),
            attr = ATK_ATTR.HERO_ACTION,
            attr2 = ATK_ATTR_2.REMOTE_ATTACK,
            param = effects,
        };
        attack.SetAndFixOverflowPower(owner.HeroReal.TotalAttack * rate);
        KyBattleController.NotifyAttack(owner, target.Hero, ref attack, null);
    }

    /// <summary>A copy that has drifted too far from the place that its owner tells is put there.</summary>
    public static void CatchUp(Transform body, structure.Position? told, float yaw, float tolerance)
    {
        if (told is null || !float.IsFinite(yaw)) return;
        Vector3 place = told.ToVector3();
        if (!(Vector3.DistanceSquared(place, body.Position) > tolerance * tolerance)) return;
        body.Position = place;
        body.Rotation = Maths.Euler(0, yaw, 0);
    }
}
