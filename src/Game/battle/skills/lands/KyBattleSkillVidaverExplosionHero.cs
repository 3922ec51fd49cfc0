/*
 * Carries out a hero's blast special from aiming to explosion. Aim stores the picked land and the
 * hero's share of life, CreateWarningEffect marks the area, and Invoke sets off the blast and then
 * cuts the hero's life. Warning and blast both take their size and centre from the stored status,
 * which PrepareSync and ApplySync pass between clients. The damage is left to the field component
 * that Create puts on the blast.
 */
namespace Vandrix;

/// <summary>Lets a blast go off over the land that its hero has picked, which leaves the hero one hit point.</summary>
public sealed partial class KyBattleSkillVidaverExplosionHero : Component, ISynchronizableHeroComponent, IAimedSpecial
{
    /// <summary>The radius that the effects are made for.</summary>
    private const float BASE_RANGE = 30;

    private KyBattleHeroControl heroControl = null!;
    private structure.VidaverExplosionStatus statusCache = new();

    private KySkillParamGrowth Special => heroControl.HeroReal.HeroSpecialParamGrowth;

    public void SetLastStatus(KyBattleObject? specialSkillTarget)
    {
        // Stored at aiming, because Invoke lowers the life and the area must not follow that.
        statusCache.hpRatio = heroControl.Hero.GetRatioHp();
        statusCache.targetLandId = specialSkillTarget != null ? specialSkillTarget.m_Id : 0;
    }

    public void Aim(KyBattleObject? target) => SetLastStatus(target);
    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.vidaverExplosionStatus = statusCache;
    /// <summary>
    /// A message without this status leaves the former one, so statusCache is not null.
    /// </summary>
    public void ApplySync(structure.SyncHeroInfo syncInfo) => statusCache = syncInfo.vidaverExplosionStatus ?? statusCache;

    public void CreateWarningEffect()
    {
        float area = GetArea();
        // Only the ground plane is scaled: an area of 45 gives 1.5 along X and Z, and the height
        // stays 1.
        var scale = new Vector3(area / BASE_RANGE, 1, area / BASE_RANGE);
        SceneObject? warning = KyBattleFactory.CreateEffect("fx_km00_special_alert", GetCenter(), Quaternion.Identity, scale);
        if (warning == null) return;
        warning.SendTeamColor((EGroupId)heroControl.Hero.GroupId);
        if (warning.TryGetComponentInChildren(out Projector? projector)) projector.OrthographicSize = area;
    }

    public void Invoke()
    {
        // Comes before the life is cut, so the power is worked out while the hero still has its
        // former hit points.
        Create();
        // A hero with no hit points left must not be raised to one.
        if (heroControl.Hero.Hp > 0) heroControl.Hero.SetHp(1);
    }

    protected override void CreationStep() => heroControl = GetComponent<KyBattleHeroControl>()!;

    private void Create()
    {
        float area = GetArea();
        Vector3 center = GetCenter();
        SceneObject? blast = SkillFx.At(center, Quaternion.Identity, "fx_km00_special_01", selfManage: true, scale: area / BASE_RANGE);
        if (blast == null) return;
        blast.DressFor(heroControl);
        blast.Layer = LayerId.BulletObj;
        var ball = blast.AddComponent<SphereCollider>();
        ball.IsTrigger = true;
        // The blast's own scale enlarges this: for an area of 45, 30 times 1.5 gives 45, the same
        // range that the field reckons with.
        ball.Radius = BASE_RANGE;
        var field = blast.AddComponent<KyBattleSkillVidaverExplosionField>();
        // Must precede the next line, which reads the start time that this call sets.
        field.Initialze(heroControl, Special, center, area);
        this.CallAfterTime(field.DamageStartTime, () => KyAudioManager.PlaySe3D("se_km00_sp01", center));
    }

    /// <summary>The hero's passive makes it depend on the life that the hero had when it began.</summary>
    private float GetArea()
    {
        if (heroControl.Hero.GetEnabledBuffDebuff(MASTER_CARD_ID.SKILL_ENHANCE_EXPLOSION) is not { } passive) return Special.AreaRange;
        float life = float.IsNaN(statusCache.hpRatio) ? 0 : statusCache.hpRatio;
        // With a range of 30, Param3 at 1 and Param2 at 2, full life gives 60, half gives 45 and
        // none gives 30.
        return Special.AreaRange * Maths.Lerp(passive.Param3, passive.Param2, life);
    }

    private Vector3 GetCenter()
    {
        KyStageLand? land = KyBattleController.GetLandPoint(statusCache.targetLandId);
        // If no land is found for the stored id, the blast is centred on the hero.
        return land != null ? land.Transform.Position : heroControl.Transform.Position;
    }
}
