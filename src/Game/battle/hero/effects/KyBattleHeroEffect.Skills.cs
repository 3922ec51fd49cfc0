namespace Vandrix;

// The effects of cards and hero skills, and the skill objects that ride on some of them.
public sealed partial class KyBattleHeroEffect
{
    private static readonly HashSet<string> s_bulletEffects =
    [
        "fx_gk00_special_03", "fx_fs00_special_01", "fx_ar00_special_04_Beam", "fx_ar00_special_05_Exprosion_sphere",
        "fx_da00_special_99", "fx_bg00_special_99", "fx_sa00_special_02_pierce_Last_collider", "fx_fn00_special_99",
        "fx_fn00_special_99_end", "fx_bm00_special_01_hit", "fx_tb00_special_99", "fx_ba00_special_99", "fx_cm00_special_03",
        "fx_sr00_special_01", "fx_bd00_special_99", "fx_iw00_special_99", "fx_sk00_special_99",
    ];

    /// <param name="aName">a general "fx_skill_..." name stands for the card's own effect</param>
    public void SendSkillEffect(Transform? aBase, string aName, Vector3 aOffset, Vector3 aOffrot, Vector3 aOffscale, float aParticleScale,
        bool aIsAttach, HeroAttachType aAttachType, EAttributeType aAttribute, KySkillParamGrowth? aSkillParam, int aSlotNo, bool isSpecial,
        int overrideId = 0)
    {
        string name = KyBattleUtility.GetSkillEffectName(aName, aSkillParam?.SkillParamLink, Control, aSlotNo);
        if (string.IsNullOrEmpty(name)) return;
        SceneObject? effect = PlaceEffect(aBase, name, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType);
        if (effect == null) return;

        AdaptTeam(effect);
        KyBattleUtility.AdaptAttributeColor(effect, aAttribute);
        KyBattleUtility.AdaptSkillTypeColor(effect, aAttribute, aSkillParam);
        KyBattleUtility.AdaptSkillFxCollider(effect, Control, aSkillParam, aSlotNo, isSpecial);
        KyBattleUtility.AdaptFxSubObject(effect, Control, aSkillParam, aSlotNo, isSpecial, m_groupId, aAttribute);
        AdaptColorFilter(effect);

        WireRocket(name, effect);
        WireDevices(name, effect, aSlotNo);
        if (aSkillParam?.SkillParamLink is { } record)
        {
            WireStrikes(name, effect, aSkillParam);
            if (Control.IsNeedGuardEffect(aSkillParam, -1)) StackGuardAura(record.id, effect);
        }
        ApplyOverride(effect, overrideId);
        if (effect.TryGetComponent(out KyBattleFxFitParticleSpeedToHero? paced)) paced.SetBattleHero(Control.Hero);
        TellHero(effect);
    }

    private void WireStrikes(string name, SceneObject effect, KySkillParamGrowth skill)
    {
        if (s_bulletEffects.Contains(name)) SetUpBullet(effect, skill);
        switch (name)
        {
            case "fx_sk00_special_99":
                SetUpGrowingCircle(effect);
                break;
            case "fx_lv00_special_03":
                SetUpBullet(effect, CalledSkillOf(skill));
                Control.SceneObject.GetOrAddComponent<KyBattleSkillMoveStopNext>().StartTimer(Control, effect);
                break;
            case "fx_sl00_special_05":
                BeginPull(effect, skill);
                break;
            case "fx_sk00_special_self_beltconveyor" when effect.TryGetComponentInChildren(out KyBattleSkillSelfBeltConveyor? belt):
                belt.Setup(Control, skill);
                break;
            case "fx_ng00_special_01" when effect.TryGetComponentInChildren(out KyBattleSkillSummonDragon? flyer):
                flyer.Initialize(Control, skill);
                break;
            case "fx_ig00_special_01" when effect.TryGetComponent(out KyBattleSkillFreezingWave? wave):
                wave.Initialize(Control, skill);
                break;
            case "fx_lr00_special_06" or "fx_lr00_special_06r":
                Vector3 goal = Control.Transform.Position + Control.Transform.Forward * skill.SkillParamLink!.area_param3;
                effect.GetOrAddComponent<KyBattleSkillCannonBall>().Setup(effect.Transform.Position, goal, Control, skill);
                break;
        }
    }

    private void WireDevices(string name, SceneObject effect, int slotNo)
    {
        switch (name)
        {
            case "fx_yk00_special_bom_deploy" when effect.TryGetComponent(out KyBattleFxMineBombDeploy? mines):
                mines.Deploy(Control);
                break;
            case "fx_yk00_skill_set" when effect.TryGetComponentInChildren(out KyBattleFxMineBombSetSkill? trap):
                trap.Set(Control, slotNo);
                break;
            case "fx_re00_special_09":
                var turret = Control.SceneObject.GetOrAddComponent<KyBattleSkillTurretHelper>();
                turret.SetOwnerHero(Control.Hero);
                turret.AddMagazineBurret(effect);
                break;
            case "fx_iw00_special_01_FireDonuts" when Control.SceneObject.TryGetComponent(out KyBattleSkillSmokeTracking? smoke):
                smoke.StartFire();
                break;
        }
    }

    private void WireRocket(string name, SceneObject effect)
    {
        if (!Control.SceneObject.TryGetComponent(out KyBattleSkillVuvudiruRocketHelper? helper)) return;
        switch (name)
        {
            case "fx_dn00_special_01":
                helper.SetVuvudiruRocket(effect.GetComponent<KyBattleSkillVuvudiruRocket>());
                break;
            case "fx_dn00_special_03":
                helper.SetHeroCaptureTarget(effect.GetComponent<KyBattleFxMoveToTarget>());
                break;
            case "fx_dn00_special_08":
                int userId = helper.CaptureTarget != null ? helper.CaptureTarget.Id : helper.SyncTargetId;
                KyBattleHeroControl? caught = userId >= 1 ? KyBattleController.GetPlayerHero(userId) : null;
                if (caught != null && (caught.Is(MASTER_HERO_ID.FS00) || caught.Is(MASTER_HERO_ID.FA00))) effect.SetActive(false);
                break;
        }
    }

    private void SetUpBullet(SceneObject effect, KySkillParamGrowth skill)
    {
        if (effect.TryGetComponentInChildren(out KyBattleSkillBullet? bullet)) bullet.Setup(Control, skill, null, 0, 0);
    }

    /// <summary>The skill that the first effect calls, at the hero's level; the skill itself when it calls none.</summary>
    private KySkillParamGrowth CalledSkillOf(KySkillParamGrowth skill)
    {
        if (skill.GetSkillId(0) != (int)MASTER_CARD_ID.SKILL_CALL_ANOTHER_RECORD) return skill;
        return KyMasterDataCardSkill.Instance.GetRecordById((int)skill.Skill01Param01) is { } record
            ? Control.HeroReal.GrowAsHeroSkill(record)
            : skill;
    }

    private void BeginPull(SceneObject effect, KySkillParamGrowth skill)
    {
        if (effect.TryGetComponent(out KyBattleSkillPullField? field))
        {
            field.Begin(Control, skill);
            field.SetCanCapture(false);
        }
        if (effect.TryGetComponent(out KyBattleFxCollisionEnter? entry)) entry.Owner = Control;
    }
}
