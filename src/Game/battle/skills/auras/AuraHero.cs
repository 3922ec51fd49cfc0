namespace Vandrix;

/// <summary>Keeps an aura around its hero for a while: a field that follows the hero, and the effect that shows it.</summary>
public abstract class AuraHero : Component
{
    protected KyBattleHeroControl heroControl = null!;

    /// <summary>Seconds left; 0 while it is off.</summary>
    protected float lifeTime;

    protected KyBattleFxInOutEffect? effect;
    protected SceneObject? m_field;

    private float duration, effectScale, attackRangeZOffset;
    private Quaternion effectRotation = Quaternion.Identity;

    /// <summary>While it is on, its time starts anew.</summary>
    public virtual void TurnOn()
    {
        if (m_field == null) return;
        PlaceField();
        m_field.SetActive(true);
        lifeTime = duration;
        if (effect == null) return;
        effect.InitialScale = new Vector3(effectScale);
        effect.PlayIn(false);
        effectRotation = heroControl.Transform.Rotation;
    }

    public virtual void TurnOff()
    {
        if (m_field == null) return;
        m_field.SetActive(false);
        if (effect != null) effect.PlayOut(false, 0, false);
    }

    protected override void FrameStep()
    {
        if (lifeTime <= 0) return;
        lifeTime -= KyGameTimer.Obj.deltaTime;
        KyBattleHero hero = heroControl.Hero;
        if (lifeTime > 0 && KyBattleUtility.IsBattleRunning() && hero.Hp >= 1 && !hero.IsDeading()) return;
        lifeTime = 0;
        TurnOff();
    }

    /// <summary>The effect goes along with the hero, but does not turn with it.</summary>
    protected override void AfterFrameStep()
    {
        if (lifeTime > 0) PlaceField();
        if (effect != null && effect.SceneObject.ActiveSelf) effect.Transform.Rotation = effectRotation;
    }

    protected override void DestructionStep() => Destroy(m_field);

    /// <summary>Makes the field, switched off.</summary>
    /// <param name="ahead">how far in front of the hero its middle lies</param>
    protected TField CreateField<TField>(KyBattleHeroControl owner, string name, float duration, float range, float ahead = 0)
        where TField : AuraField
    {
        heroControl = owner;
        this.duration = duration;
        attackRangeZOffset = ahead;
        m_field = new SceneObject(name) { Layer = LayerId.BulletObj };
        m_field.SetActive(false);
        KyBattle3dRoot.Regist(m_field, true);
        var volume = m_field.AddComponent<CapsuleCollider>();
        volume.IsTrigger = true;
        volume.Radius = range;
        volume.Height = 2 * range + owner.Hero.Height;
        volume.Center = Vector3.UnitY * (owner.Hero.Height / 2);
        return m_field.AddComponent<TField>();
    }

    protected void PrepareEffect(string name, float scale)
    {
        effectScale = scale;
        SceneObject? loop = SkillFx.Under(SkillFx.BodyOf(heroControl.Hero), name, offset: Vector3.UnitZ * attackRangeZOffset);
        if (loop == null) return;
        KyBattleUtility.AdaptTeamColor(loop, heroControl.Hero.GroupColorId);
        effect = loop.GetComponent<KyBattleFxInOutEffect>();
        if (effect != null) effect.DestroyWhenOut = effect.InactivateInsteadDestroyWhenOut = true;
        loop.SetActive(false);
    }

    private void PlaceField() => m_field!.Transform.Position = heroControl.Transform.TransformPoint(Vector3.UnitZ * attackRangeZOffset);
}
