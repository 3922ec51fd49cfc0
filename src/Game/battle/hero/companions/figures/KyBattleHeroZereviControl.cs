/*
 * Runs the life of the figure around the hero's special. The hero's entry into the special's start
 * state reaches OnStateEnter through heroZerevi and starts Appear, which shows the model, waits
 * for the start to pass, burns the fire stages for lifeTime seconds, waits out the end state and
 * hides the model again. SetEnable(false) is the common way out, whether Appear ends by itself, is
 * restarted or is broken off by the result scene. IsAlive is kept apart from this: SpecialAttack
 * and EndSpecialAttack set it along with the hero's custom level.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Shows the figure that a hero walks in for as long as his special lasts. Each client takes it from his animator.</summary>
public sealed partial class KyBattleHeroZereviControl
    : CompanionControl, IHeroCompanion, ISynchronizableHeroComponent, KvBattleHeroCustomEventReceiver
{
    [TemplateField(Required = true)] public Transform modelRoot = null!;

    private SceneObject zereviModelObject = null!;
    private KyBattleHeroZerevi heroZerevi = null!;
    private KyBattleHeroEffect heroEffect = null!;
    private KyBattleHeroCustom heroCustom = null!;
    private KyBattleHeroControl ownerHeroControl = null!;
    /// <summary>
    /// Not null means that an appearance is running; FrameStep and OnStateEnter rely on that, so
    /// whatever stops the routine must clear the field.
    /// </summary>
    private Routine? lifeTimeCoroutine;
    private float lifeTime;

    /// <summary>From the hero's special to its end.</summary>
    public bool IsAlive { get; private set; }

    protected override KyBattleHeroControl Owner => ownerHeroControl;
    protected override KyBattleHeroEffect EffectPlayer => heroEffect;

    public void SetUp(KyBattleHeroControl owner, KyBattleStateMachineBehaviour[] behaviours, Animator heroAnimator, SceneObject template)
    {
        zereviModelObject = CopyModel(template, modelRoot);
        ownerHeroControl = owner;
        heroZerevi = GetComponent<KyBattleHeroZerevi>()!;
        heroEffect = GetComponent<KyBattleHeroEffect>()!;
        heroEffect.SetupInfo(owner, (EGroupId)owner.Hero.GroupId, isSubHero: false);
        heroCustom = SceneObject.GetOrAddComponent<KyBattleHeroCustom>();
        heroZerevi.Setup(owner.Hero, behaviours, heroAnimator, this, this);
        heroZerevi.OnStateEnterCallback = OnStateEnter;

        // May find nothing, in which case LightFire falls back on the model's own transform.
        fireEffectRootTransform = zereviModelObject.Transform.FindDeepChild(fireEffectRootName);
        KyMasterDataCardSkillRecord record = KyMasterDataCardSkill.Instance.GetRecordById((int)MASTER_CARD_ID.SP_SKILL62)!;
        lifeTime = record.skill_type1_param3;
        ReadFireStages(record);
        // The model cannot be hidden right here, because the figure still has to bind its animator
        // over the next frames.
        StartRoutine(HideWhenReady());
        owner.Companions.Join(this);
    }

    public void SpecialAttack() => SetAlive(true);
    public void EndSpecialAttack() => SetAlive(false);

    public void SetEnable(bool active)
    {
        zereviModelObject.SetActive(active);
        if (active) return;

        // Appear may be stopped while the model is scaled to zero, so the scale is restored for
        // the next time.
        zereviModelObject.Transform.LocalScale = Vector3.One;
        ownerHeroControl.ResetSpecialAttackEndTimer(true);
        // Also reached from the end of Appear itself, where clearing the field matters more than
        // stopping.
        StopRoutine(lifeTimeCoroutine);
        lifeTimeCoroutine = null;
        ResetFadeCoroutine(true);
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) { }
    public void ApplySync(structure.SyncHeroInfo syncInfo) { }
    public override void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) { }

    public void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) =>
        heroCustom.SendCustom(ownerHeroControl, aCommand, aStringParams, aIntParams, aFloatParams);

    protected override void FrameStep()
    {
        // The result scene cuts an appearance short, whatever stage it has reached.
        if (lifeTimeCoroutine is not null && KyBattleController.IsGameResultCutting) SetEnable(false);

        // A special that a blow has forestalled has no end, and must not leave the hero in his second form.
        if (IsAlive && lifeTimeCoroutine is null && !ownerHeroControl.IsInputSpecialAttack())
        {
            EndSpecialAttack();
            ownerHeroControl.UpdateFaceUI();
        }
    }

    private void SetAlive(bool isAlive)
    {
        IsAlive = isAlive;
        // Level 1 is the hero's second form and 0 his usual one. The model is neither shown nor
        // hidden here.
        ownerHeroControl.Hero.int_hero_custom_level = isAlive ? 1 : 0;
    }

    private IEnumerator HideWhenReady()
    {
        while (!heroZerevi.IsReady()) yield return null;
        // Aura and custom events are prepared while the model is still active; it is hidden after
        // that.
        AddAura(SceneObject, ownerHeroControl).IsIncludeInactiveRenderer = true;
        heroCustom.LazyInitialize();
        zereviModelObject.SetActive(false);
    }

    private void OnStateEnter(StateInfo state)
    {
        if (state.ShortNameHash == KyBattleHeroBase.SpecialSkill_StartHash)
        {
            // A special that starts while the last one is still running clears away the old
            // figure, timer and flames first.
            if (lifeTimeCoroutine is not null) SetEnable(false);
            lifeTimeCoroutine = StartRoutine(Appear(lifeTime));
        }
        // Just notes the knock-out; ShowFire in the running Appear hides the flames, and brings
        // them back after the respawn.
        if (state.TagHash == KyBattleHeroBase.DeadHash) isInactiveFireEffect = true;
        if (state.TagHash == KyBattleHeroBase.RespawnHash) isInactiveFireEffect = false;
    }

    private IEnumerator Appear(float seconds)
    {
        SetEnable(true);
        // The model has to be active for its animator to run, so it is kept invisible by its scale
        // until the start pose has taken hold.
        zereviModelObject.Transform.LocalScale = Vector3.Zero;
        yield return null;
        // Follow had already set this trigger when the hero entered the state, but before the
        // model was made active, so it is given again a frame later.
        heroZerevi.trg_sp_skill();
        yield return null;
        zereviModelObject.Transform.LocalScale = Vector3.One;
        while (ownerHeroControl.Hero.IsSpecialSkillStart()) yield return null;

        // The life is counted from here, after the hero's start state, and not from the moment the
        // figure appeared.
        ownerHeroControl.SetSpecialAttackEndTime(seconds, 0);
        ResetFadeCoroutine(true);
        bool hasEndBegun = false;
        int stage = 0;
        for (float left = seconds; left > 0;)
        {
            // Lights at most one stage a frame, in list order, so the times should rise. With 20
            // seconds and a stage time of 12, that stage begins in the first frame in which left
            // is 8 or less.
            if (stage < fireEffectProperties.Count && seconds - left >= fireEffectProperties[stage].Time) LightFire(stage++);
            left -= KyGameTimer.Game.deltaTime;
            ShowFire();
            yield return null;
            // Remembers an end state that comes early. It may be over before the time runs out,
            // and the wait below would then never finish.
            hasEndBegun |= heroZerevi.IsSpecialSkillEnd();
        }

        while (!hasEndBegun && !heroZerevi.IsSpecialSkillEnd())
        {
            ShowFire();
            yield return null;
        }
        while (heroZerevi.IsSpecialSkillEnd()) yield return null;
        SetEnable(false);
    }
}
