namespace Vandrix;

// The ordinary effects of the clips, and what some of them are known for by their names.
public sealed partial class KyBattleHeroEffect
{
    /// <summary>Two gates that are no farther apart show as one.</summary>
    private const float GateMergeDistance = 2;

    /// <summary>The first of a pair, until the second one comes.</summary>
    private SceneObject? oa00GateEffect;

    public SceneObject? CaptureHandgunEffectObject { get; set; }
    public SceneObject? SkillComboHandgunEffectObject { get; set; }

    /// <param name="registTransform">later events find the effect as a bone of this name</param>
    public void SendEffect(Transform? aBase, string aName, Vector3 aOffset, Vector3 aOffrot, Vector3 aOffscale, float aParticleScale,
        bool aIsAttach, HeroAttachType aAttachType, int overrideId = 0, string? registTransform = null)
    {
        SceneObject? effect = PlaceEffect(aBase, aName, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType);
        if (effect == null || (aName == "fx_oa00_telepo_gate" && !PairGate(effect))) return;
        AdaptTeam(effect);
        AdaptColorFilter(effect);
        HandOverNamedEffect(aName, effect);
        if (!string.IsNullOrEmpty(registTransform)) Control.Hero.HeroAnimation.OverwriteTransform(registTransform, effect.Transform);

        KyBattleObject? target = TargetOf(aName);
        Aim(effect, target);
        SetUpSwitch(effect, target);
        if (effect.TryGetComponent(out KyBattleFxHASpecificControl? ofAction)) ofAction.Apply(Control.HeroActions);
        TellHero(effect);
        ApplyOverride(effect, overrideId);
    }

    /// <summary>She comes out by the second one, unless she was struck or fell in between: then the next one is a first again.</summary>
    /// <returns>whether the gate stays</returns>
    private bool PairGate(SceneObject gate)
    {
        SceneObject? first = Control.Hero.IsHeroActionAfter() ? oa00GateEffect : null;
        oa00GateEffect = first == null ? gate : null;
        if (first == null || Vector3.Distance(first.Transform.Position, gate.Transform.Position) > GateMergeDistance) return true;
        Destroy(gate);
        return false;
    }

    private void HandOverNamedEffect(string name, SceneObject effect)
    {
        switch (name)
        {
            case "fx_pj00_capture_handgun":
                CaptureHandgunEffectObject = effect;
                break;
            case "fx_pj00_skill_combo_handgun":
                SkillComboHandgunEffectObject = effect;
                break;
            case "fx_oa00_special_02":
                Control.IsAppearBackClock = true;
                Control.OA00HSEffectObjects.Add(effect);
                break;
            case "fx_oa00_special_03":
                Follow(effect, Control.Transform, Control.Transform, Vector3.Zero);
                Control.OA00HSEffectObjects.Add(effect);
                break;
            case "fx_sa00_special_07_sword_trail":
                Control.SA00HSTrailEffect = effect;
                break;
            case "fx_bd00_special_01":
                WidenAsSpecial(effect.Transform);
                break;
            case "fx_bd00_special_03" when effect.Transform.ChildCount > 0:
                WidenAsSpecial(effect.Transform.GetChild(0));
                break;
            case "fx_bm00_special_06_alert" when SceneObject.TryGetComponent(out KyBattleSkillWarpJumpAttack? jump):
                effect.Transform.Position = jump.TargetPosition;
                break;
            case var _ when name.Contains("fx_sk00_special_01", StringComparison.Ordinal)
                || name.Contains("fx_sk00_special_02", StringComparison.Ordinal):
                SetUpGrowingCircle(effect);
                break;
        }
    }

    private void WidenAsSpecial(Transform part)
    {
        float width = Control.HeroReal.HeroSpecialParamGrowth.Skill01Param04;
        part.LocalScale = new Vector3(width, width, part.LocalScale.Z);
    }

    private void SetUpGrowingCircle(SceneObject effect)
    {
        if (effect.TryGetComponent(out KyBattleFxCircleAreaScaleChange? circle)) circle.Setup(Control);
    }

    private KyBattleObject? TargetOf(string effectName)
    {
        if (effectName == "fx_tb00_pod_Gatling_bullet" && Control.PdControl != null && Control.PdControl.GetGatlingTarget() != null)
            return Control.PdControl.GetGatlingTarget();
        return Control.TargetObj != null ? Control.TargetObj : Control.AttackTargetObj;
    }

    private void Aim(SceneObject effect, KyBattleObject? target)
    {
        if (target != null && effect.TryGetComponent(out KyBattleFxMoveToTarget? mover)) mover.SetTarget(target);
        float distance = target == null ? 0 : Vector3.Distance(Control.Hero.Transform.Position, target.Transform.Position);
        for (int i = 0; i < effect.ComponentCount; i++)
            if (effect.GetComponentAt(i) is ITargetDistanceHandler handler) handler.SetDistance(distance);
    }

    private void SetUpSwitch(SceneObject effect, KyBattleObject? target)
    {
        if (!effect.TryGetComponent(out KyBattleFxCustomOnOff? onOff)) return;
        if (onOff.m_PlayMode == KyBattleFxCustomOnOff.PlayMode.HeroEffect)
        {
            onOff.Owner = Control.Hero;
            onOff.Target = target;
            onOff.Play();
        }
        if (onOff.m_Conditions.Any(static condition => condition.type == KyBattleFxCustomOnOff.Condition.Type.VarudiruDashStart))
            onOff.Owner = Control.Hero;
    }
}
