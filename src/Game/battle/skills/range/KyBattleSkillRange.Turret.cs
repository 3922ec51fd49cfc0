/*
 * Builds, aims and packs up the shooting objects of a hero. Both set-up methods go through
 * CreateTurret, which looks for the turret control on the effect object and keeps it in
 * m_turretCtrl; it may stay null, so its users test it first. WorkByKind calls AimTurret while the
 * object is emitting, and only the owner's client picks a target there; the others receive theirs
 * through UpdateTurretTarget. A carried turret also takes over the bullets of the hero's
 * KyBattleSkillTurretHelper, and DropMagazine lets them fall when it is packed up.
 */
namespace Vandrix;

// The two turrets: one that stands, and one that its hero carries. The owner's client aims them.
public partial class KyBattleSkillRange
{
    private const int TurretPrepareFrames = 45, TurretSearchFrames = 5;

    /// <summary>
    /// Frames left until the next search. It starts at 0, so the first call of AimTurret already
    /// searches.
    /// </summary>
    private int m_targetSearchFrame;

    /// <summary>While set, it aims at nobody.</summary>
    public bool TurretFireStop { get; set; }

    public KyBattleObject? TurretTarget => m_turretCtrl != null ? m_turretCtrl.TargetObject : null;

    /// <summary>
    /// Looked up anew at each call, and null when the hero is gone or has no helper.
    /// </summary>
    private KyBattleSkillTurretHelper? TurretHelper => HeroControl != null ? HeroControl.GetComponent<KyBattleSkillTurretHelper>() : null;

    public void AddMagazineBurret(SceneObject bullet)
    {
        if (m_turretCtrl != null) m_turretCtrl.AddMagazineBurret([bullet]);
    }

    public float CalcTurretBasePower() => BasePower;

    /// <summary>
    /// Works from the base power and the owner's buffs at the time of the call; of the attack
    /// passed in, only attr is read here.
    /// </summary>
    public int CalcTurretAttackPower(ref AttackParam attack) =>
        KyBattleUtility.ClampToMaxInt(WithOwnersBuffs(CalcTurretBasePower(), attack.attr));

    /// <summary>A copy takes its owner's choice.</summary>
    public void UpdateTurretTarget(KyBattleObject? target)
    {
        // The owner's client refuses, or a received target would overwrite the one that AimTurret
        // chose.
        if (m_turretCtrl != null && !IsLocalPlayer()) m_turretCtrl.TargetObject = target;
    }

    private void SetupTurret()
    {
        CreateTurret("fx_fg00_special_01", TurretPrepareFrames, NewObjectAttack(CalcTurretBasePower(), ATK_ATTR.SPECIAL));
        SetRigidbody(Vector3.Zero, freezeRotation: true);
    }

    /// <summary>From over its hero's head it shoots at all whom that hero could reach, also those who stand a little lower.</summary>
    private void SetupCarriedTurret()
    {
        m_area.Lift = Owner.Height;
        AttackParam attack = NewObjectAttack(CalcTurretBasePower(), ATK_ATTR.SPECIAL);
        // Only param comes from this second attack; the rest stays as NewObjectAttack made it. It
        // must be filled in before CreateTurret hands the attack to the turret.
        attack.param = KyBattleUtility.CreateAttackParamFromSkillParam(HeroControl, SkillParam, 0, [new(2, 1, 0), new(3, 1, 0)], 1).param;
        CreateTurret("fx_re00_special_01", 0, attack);
        if (m_turretCtrl == null) return;
        m_turretCtrl.SkillRangeLink = this;
        KyBattleSkillTurretHelper? helper = TurretHelper;
        if (helper == null) return;
        // The list is read before it is cleared, or there would be nothing left to hand over.
        m_turretCtrl.AddMagazineBurret(helper.GetMagazineBurretList());
        helper.ClearMagazineList();
        helper.SetHeroSkillRange(this);
    }

    /// <summary>
    /// The effect must come first, for the turret control is sought on m_goObj. Without one the
    /// object stays, but does not shoot.
    /// </summary>
    private void CreateTurret(string effect, int prepareFrames, AttackParam attack)
    {
        SetEffectObject(effect);
        SceneObject.GetOrAddComponent<KyConveyableObject>();
        m_turretCtrl = m_goObj.Part<KyBattleSkillTurretControl>();
        if (m_turretCtrl == null) return;
        m_turretCtrl.GroupId = Owner.GroupId;
        m_turretCtrl.AttackInterval = m_SkillParam.param3;
        m_turretCtrl.PrepareFrame = prepareFrames;
        m_turretCtrl.SetAttackParam(ref attack);
    }

    /// <summary>A lost target is replaced at once; without any, it looks again every few frames.</summary>
    private void AimTurret()
    {
        if (m_turretCtrl == null || !IsLocalPlayer()) return;
        if (TurretFireStop) m_turretCtrl.TargetObject = null;
        else if (CanKeepAimingAt(m_turretCtrl.TargetObject)) m_targetSearchFrame = 0;
        else if (--m_targetSearchFrame < 0)
        {
            // After a vain search the counter goes 4, 3, 2, 1, 0, -1, so the next one comes six
            // frames later. A target that can be kept sets it to 0, which is why a loss is
            // answered in the same frame.
            m_targetSearchFrame = TurretSearchFrames;
            m_turretCtrl.TargetObject = m_area.GetTargetHero(this, LayerFlag.BG, ignoreInvisible: true);
        }
    }

    /// <summary>
    /// The ray is cast last, only for a target that passes the cheaper tests. Its length is
    /// unlimited because m_area already decides the reach.
    /// </summary>
    private bool CanKeepAimingAt(KyBattleObject? target) =>
        target != null && target.Hp >= 1 && m_area.IsEntered(target) && !target.IsHide() && !target.IsInvisible()
        && KyBattleUtility.CheckRaycastTarget(this, target, float.MaxValue, LayerFlag.BG);

    private void PackUpCarriedTurret()
    {
        m_goEffect = CreateEffect("fx_re00_pack_appear");
        KyAudioManager.PlaySe3D("se_re00_skill_original00_end", Transform.Position);
        const int Farewell = (int)MASTER_SOUND_ID.VO_SP_END01;
        if (HeroControl != null && KyBattleUtility.GetVoiceRecordRandom(HeroControl.BattlePlayer, Farewell) is { } voice)
            KyAudioManager.PlayVoice3D(voice.file, Owner.Transform.Position, 0, 0, null, false, HeroControl.UserId, Farewell, false, 0);
        // The bullets are taken from the turret control before m_goObj, on which it was found, is
        // destroyed.
        DropMagazine();
        Destroy(m_goObj);
    }

    private void DropMagazine()
    {
        if (m_turretCtrl != null)
        {
            m_turretCtrl.GetMagazineBurretList().ForEach(Drop);
            m_turretCtrl.ClearMagazineBurretList();
        }
        if (TurretHelper != null) TurretHelper.SetHeroSkillRange(null);
    }

    private void Drop(SceneObject bullet)
    {
        if (bullet == null) return;
        Transform place = bullet.Transform;
        SceneObject? falling =
            KyBattleFactory.CreateEffect("fx_re00_special_07", place.Position, place.Rotation, place.WorldScale, selfManage: true);
        // It hangs beside this object, not under it, and so does not go when this object goes.
        if (falling != null) falling.Transform.SetParent(Transform.Parent);
        Destroy(bullet);
    }
}
