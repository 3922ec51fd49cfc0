/*
 * Maps the command names in a hero's clips to the methods that carry them out. CreationStep builds
 * the table, StartStep collects the model's parts, and SendCustom looks a command up and hands it
 * the clip's texts, ints and floats unchanged. The commands test the values they need themselves,
 * since SendCustom checks only the name. With and WithSkill serve commands that call a component
 * which may be absent. A new command needs an entry in Commands under exactly the name that the
 * clip sends.
 */
namespace Vandrix;

/// <summary>Runs the commands that a hero's clips name. One that is unknown, or lacks a value, does nothing.</summary>
/// <remarks>They run on every client that plays the clip.</remarks>
public sealed partial class KyBattleHeroCustom : Component
{
    /// <summary>
    /// One shape for all commands, so they fit in one table. An entry discards the arrays it has no
    /// use for.
    /// </summary>
    public delegate void DgCustomFunc(KyBattleHeroControl control, string[] texts, int[] ints, float[] floats);

    /// <summary>
    /// Filled in StartStep and read by InvisibleBone to turn a clip's bone name into its transform.
    /// </summary>
    private readonly Dictionary<string, Transform> m_transDic = [];
    /// <summary>
    /// Empty until CreationStep has run, so a command that came earlier would count as unknown and
    /// be ignored.
    /// </summary>
    private Dictionary<string, DgCustomFunc> m_funcDict = [];
    /// <summary>
    /// Stays null while the model has no selector, and ChangeMesh then does nothing.
    /// </summary>
    private KyHeroMeshSelector? meshSelector;
    /// <summary>
    /// Null while none has been found, in which case ChangeColor leaves the model as it is.
    /// </summary>
    private KyHeroColorChange? colorChanger;

    public KyHeroColorChange? HeroColorChange => colorChanger;

    /// <summary>For a model that came after this component's start.</summary>
    public void LazyInitialize()
    {
        // Searches only for what is still missing, so a repeated call keeps what was found before.
        // StartStep runs it too, and a caller that adds the model later can simply call it again.
        if (meshSelector == null) meshSelector = GetComponentInChildren<KyHeroMeshSelector>();
        if (colorChanger == null) colorChanger = GetComponentInChildren<KyHeroColorChange>();
    }

    /// <summary>
    /// The arrays must not be null, because some commands loop over them or read their length
    /// directly. An empty array stands for no values.
    /// </summary>
    public void SendCustom(
        KyBattleHeroControl aBattleHeroControl, string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        // The match is exact, with case: "changemesh" does not find "ChangeMesh". Misspelt names
        // in the table must therefore stay as they are while clips send them.
        if (m_funcDict.TryGetValue(aCommand, out DgCustomFunc? command))
            command(aBattleHeroControl, aStringParams, aIntParams, aFloatParams);
    }

    /// <summary>By the names that clips call them.</summary>
    public Dictionary<string, DgCustomFunc> Commands() => new()
    {
        // The model
        ["InvisibleBone"] = (_, texts, _, floats) => InvisibleBone(texts, floats),
        ["FixBoneTransform"] = static (control, texts, _, _) => FixBones(control, texts),
        ["UnfixBoneTransform"] = static (control, texts, _, _) => UnfixBones(control, texts),
        ["SetActive"] = static (control, texts, ints, _) => SetActive(control, texts, ints),
        ["SetAnimatorParameter"] = SetAnimatorParameter,
        ["ChangeMesh"] = (_, texts, _, _) => ChangeMesh(texts),
        ["StartHeroModelSubstitute"] = static (control, _, _, _) => With(control.HeroSubstituteControl, static s => s.StartSubstitue()),
        ["EndHeroModelSubstitute"] = static (control, _, _, _) => With(control.HeroSubstituteControl, static s => s.EndSubstitue()),

        // Its colours
        ["ChangeColor"] = (_, _, _, floats) => ChangeColor(floats),
        ["SetOutlineColor"] = static (control, _, _, floats) => SetOutlineColor(control, floats),
        ["RevertOutlineColor"] = static (control, _, _, _) => With(AuraOf(control), static aura => aura.RevertOutLineColor()),
        ["ChangeOutlineColor"] = static (control, _, _, floats) => ChangeOutlineColor(control, floats),
        ["ChangeOutlineColor_GraphicLevel1"] = ChangeOutlineColorAt(1),
        ["ChangeOutlineColor_GraphicLevel2"] = ChangeOutlineColorAt(2),
        ["ChangeOutlineColor_GraphicLevel3"] = ChangeOutlineColorAt(3),
        ["ChangeOutlineColor_GraphicLevel4"] = ChangeOutlineColorAt(4),
        ["ChangeOutlineColor_GraphicLevel5"] = ChangeOutlineColorAt(5),
        ["SetRimLighting"] = (control, texts, _, floats) => SetRimLighting(control, texts, floats),
        ["ResetRimLighting"] = (control, _, _, _) => SetRim(control, Color.Clear, 0, 0.01f),
        ["OffsetShadow"] = static (control, _, _, floats) => OffsetShadow(control, floats),

        // The camera
        ["LookAtBaseNearest"] = (control, _, _, _) => LookAtBaseNearest(control),
        ["LookAtHeroNearest"] = (control, _, _, _) => LookAfterTeleport(control, NearestEnemyOf(control)),
        ["LookAtZeroPoint"] = (control, _, _, _) => LookAfterTeleport(control, KyBattleUtility.GetStageCenter()),
        ["CameraOverrideForVazozi"] = static (control, _, _, floats) => LookAlongLands(control, floats),
        ["CameraOverrideForVezodida"] = static (control, _, _, floats) => LookAtAirDrop(control, floats),
        ["CameraOverrideForVuzir"] = static (control, _, _, floats) => LookAtChangedLand(control, floats),
        ["CameraOverrideForVuzuvidov"] = static (control, _, _, floats) => SweepOverSkillTarget(control, floats),
        ["CameraOverrideForDeviverLockOn"] = (control, _, _, floats) => LookDownOnStage(control, floats, isRising: false),
        ["CameraOverrideForDeviverInterpolation"] = (control, _, _, floats) => LookDownOnStage(control, floats, isRising: true),
        ["SkipPlyaerCameraInterporlation"] = static (control, _, _, _) => SkipCameraEasing(control),
        ["HeroSkillTrunkLCamera"] = (control, _, _, _) => FrameNextFrame(control, TrunkTargetOf(control, isLeft: true)),
        ["HeroSkillTrunkRCamera"] = (control, _, _, _) => FrameNextFrame(control, TrunkTargetOf(control, isLeft: false)),
        ["HeroSkillViruzaCamera"] = (control, _, _, _) => FrameNextFrame(control, control.Transform),
        ["HideRoofObject"] = static (control, _, ints, _) => HideRoofObject(control, ints),

        // Effects
        ["DestroyEffectImmediately"] = static (control, texts, _, _) => DestroyEffects(control, texts),
        ["EnableUniqueBuffEffect"] = static (control, texts, _, _) => ShowUniqueBuffEffect(control, texts, true),
        ["DisableUniqueBuffEffect"] = static (control, texts, _, _) => ShowUniqueBuffEffect(control, texts, false),
        ["HideSuperNeetBuffEffect"] = WithSkill<KyBattleSkillSuperNeet>(static skill => skill.HideEffect()),
        ["CreateVidaverHSWarningEffect"] = WithSkill<KyBattleSkillVidaverExplosionHero>(static skill => skill.CreateWarningEffect()),
        ["StartSmokeConnect"] = WithSkill<KyBattleSkillSmokeTracking>(static skill => skill.StartConnectSmoke()),
        ["FlashOthers"] = static (control, texts, _, _) => FlashOthers(control, texts),
        ["CreateTargetDoorEffect"] = CreateTargetDoorEffect,
        ["CreateEffectToLastCaptureLandPoint"] = static (control, texts, _, _) => CreateEffectsAtLastCapture(control, texts),

        // Skills
        ["EndFreezeTime"] = static (_, _, _, _) => KyBattleController.NotifyEndFreezeTime(),
        ["ClearFreezeTimeBuf"] = static (control, _, _, _) => control.Hero.GetBuffDebuffList().RemoveAll(IsFreezeTime),
        ["EnablePassiveSkill"] = static (control, _, ints, _) => EnablePassiveSkill(control, ints),
        ["PassiveSkill"] = static (control, _, ints, _) =>
            control.Passive.ExecPassiveSkillFromTimeLine(ints.Length == 0 ? null : [.. ints.Take(3)]),
        ["ExecSkillJumpAttack"] = static (control, _, _, _) => control.SetExecSkillJumpAttack(),
        ["VuvudiruHS"] = SendToRocket,
        ["GrowthSpecialSkillRange"] = static (control, _, _, floats) => GrowSpecialSkillRange(control, floats),
        ["HeroSkillTrunkLStart"] = WithTrunks(static trunks => trunks.StartTrunkHeroSkill(0)),
        ["HeroSkillTrunkRStart"] = WithTrunks(static trunks => trunks.StartTrunkHeroSkill(1)),
        ["HeroSkillTrunkStartLoop"] = WithTrunks(static trunks => trunks.StartTrunkHeroSkillLoop()),
        ["SetHeroHP"] = static (control, _, ints, _) => SetHeroHp(control, ints),
        ["ThrowItem"] = static (control, _, _, _) => ThrowItem(control),
        ["ZodidudHSBuff"] = static (control, _, _, _) => FollowUpSpecial(control),
        ["BM00Hide"] = static (control, _, ints, _) => HideInWarpJump(control, ints),
    };

    /// <summary>
    /// The table is built for each component, because entries such as InvisibleBone and ChangeMesh
    /// work on this instance's own fields. An entry is written through the indexer, so a name
    /// entered twice would not throw: the later command would silently replace the earlier.
    /// </summary>
    protected override void CreationStep() => m_funcDict = Commands();

    protected override void StartStep()
    {
        // Where several parts share a name, TryAdd keeps the first one found. Add would throw on
        // the second and stop the start before LazyInitialize.
        foreach (Transform part in GetComponentsInChildren<Transform>()) m_transDic.TryAdd(part.Name, part);
        LazyInitialize();
    }

    /// <summary>
    /// Runs the action only if the component is there. The component is handed to the action as an
    /// argument, so callers can pass static lambdas that capture nothing.
    /// </summary>
    private static void With<T>(T? component, Action<T> action) where T : Component
    {
        if (component != null) action(component);
    }

    /// <summary>
    /// Makes a command for the skill component of type T. The component is looked up each time the
    /// command runs and not when the table is built, so a skill added to the hero after
    /// CreationStep is found as well.
    /// </summary>
    private static DgCustomFunc WithSkill<T>(Action<T> action) where T : Component =>
        (control, _, _, _) => With(control.GetComponent<T>(), action);

    /// <summary>
    /// Reads three floats from start on: with start 3 those at 3, 4 and 5. AsSpan throws if fewer
    /// are left, so callers check the length first, as ForceLook's callers do with eight and
    /// SweepOverSkillTarget with fourteen.
    /// </summary>
    private static Vector3 VectorAt(float[] floats, int start) => new(floats.AsSpan(start, 3));
}
