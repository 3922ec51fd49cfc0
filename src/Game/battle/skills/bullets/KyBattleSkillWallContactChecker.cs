namespace Vandrix;

/// <summary>A trigger on a shot that tells when it has met a wall.</summary>
public sealed class KyBattleSkillWallContactChecker : Component
{
    /// <summary>So near to the shooter, only a wall within so many degrees of straight ahead counts.</summary>
    private const float PointBlank = 5, AheadAngle = 45;

    public Collider? checkObjCollider;
    public bool ignoreCaptureLand = true;
    public bool checkContactDirection;

    private KyBattleObject? ownerHero;
    private Action? onContact;

    /// <summary>Only the charged shot is ever told of a wall.</summary>
    public void Setup(KySkillParamGrowth skillParam, KyBattleObject? owner, Action onContactAction)
    {
        ownerHero = owner;
        if (skillParam.SkillParamLink?.id != (int)MASTER_CARD_ID.HR_ACTION58) return;
        onContact = onContactAction;
        if (checkObjCollider == null) return;
        Transform volume = checkObjCollider.Transform;
        volume.LocalScale = new Vector3(skillParam.Skill02Param04, volume.LocalScale.Y, skillParam.Skill02Param04);
    }

    protected override void TriggerEnterStep(Collider other)
    {
        if ((LayerFlag.DefaultAndStageCollider & 1 << other.SceneObject.Layer) == 0) return;
        if (ignoreCaptureLand && other.SceneObject.Tag == "LandPoint") return;
        if (IsValidContact(other)) onContact?.Invoke();
    }

    private bool IsValidContact(Collider wall)
    {
        if (!checkContactDirection || ownerHero == null) return true;
        Transform shooter = ownerHero.Transform;
        if (((Transform.Position - shooter.Position) with { Y = 0 }).Length() > PointBlank) return true;
        Vector3 toWall = (wall.ClosestPoint(Transform.Position) - shooter.Position) with { Y = 0 };
        return Maths.Angle(shooter.Forward, toWall) <= AheadAngle;
    }
}
