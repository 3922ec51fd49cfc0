/*
 * Keeps a companion's model hidden below this component and shows it for the hero's special, the
 * other win of rank 1, or a demo. Setup must come first: it stores the owner and starts the
 * routine that builds the model, and isInited tells when that is done. SpecialAttack shows the
 * model, fires its trigger and leaves HSprocess to hide it again. Events of the model's clips come
 * back here as their receiver, and SendSkillEffect plays the hero's current skill from them. While
 * the model exists, its animator runs at the speed of the hero's.
 */
using System.Collections;
using static Vandrix.KyBattleHeroBase;

namespace Vandrix;

/// <summary>Leads the companion who shows only for her hero's special and his second way to win. Her clip fires the special.</summary>
public sealed class KyBattleHeroGbControl : CompanionControl, IHeroCompanion
{
    private static readonly int s_demoHash = Animator.StringToHash("trg_fes_demo");

    private KyBattleHeroControl owner = null!;
    private SceneObject gbObject = null!;
    private KyBattleHeroEffect m_effect = null!;
    private KyBattleHeroAnimation m_heroAnim = null!;
    private KyHeroFaceTextureController? faceTextureController;
    /// <summary>
    /// Once set it stays set, and from then on HSprocess no longer hides the model.
    /// </summary>
    private bool isStartWin1st;
    private Animator animator = null!;
    private SceneObject? m_shadow;

    public SceneObject GbObject => gbObject;
    public KyBattleHeroAnimation HeroAnimation => m_heroAnim;
    public KyBattleFxHeroExecSkillAura? skillAura { get; private set; }
    public bool isInited { get; private set; }

    protected override KyBattleHeroControl Owner => owner;
    protected override KyBattleHeroEffect EffectPlayer => m_effect;
    protected override KyHeroFaceTextureController? Face => faceTextureController;

    public void Setup(KyBattleHeroControl owner, KyBattleHeroGbFactory factory)
    {
        this.owner = owner;
        owner.GbControl = this;
        m_effect = GetComponent<KyBattleHeroEffect>()!;
        // The owner and the effect player are stored before this, because the routine uses both
        // before its first yield.
        StartRoutine(initialize(factory));
        owner.Companions.Join(this);
    }

    public void SpecialAttack()
    {
        // Shown before the trigger is set, since the animator of an inactive object does not run.
        gbObject.SetActive(true);
        trg_sp_skill();
        StartRoutine(HSprocess());
    }

    public void GameWin(int rank, bool isOther)
    {
        // Only the other win of rank 1 has her in it. Rank 2, or rank 1 with the usual animation,
        // leaves the model as it is.
        if (rank != 1 || !isOther) return;

        // Set before the model is shown, so that a special still winding down cannot hide it in
        // the middle of the win.
        isStartWin1st = true;
        checkLayer();
        gbObject.SetActive(true);
        trg_gamewin1st_other();
    }

    public void StartDemo()
    {
        gbObject.SetActive(true);
        trg_fes_demo();
    }

    public void EndDemo() => gbObject.SetActive(false);
    public bool IsShowing() => gbObject.ActiveSelf;
    public int GetStateHash() => animator.GetShownState().ShortNameHash;
    public bool IsStateName(int aNameHash) => GetStateHash() == aNameHash;

    public void trg_sp_skill() => animator.SetTrigger(trg_sp_skillHash);
    public void trg_fes_demo() => animator.SetTrigger(s_demoHash);
    public void trg_gamewin1st_other() => animator.SetTrigger(trg_gamewin1st_otherHash);
    public void Resettrg_sp_skill() => animator.ResetTrigger(trg_sp_skillHash);
    public void Resettrg_fes_demo() => animator.ResetTrigger(s_demoHash);
    public void Resettrg_gamewin1st_other() => animator.ResetTrigger(trg_gamewin1st_otherHash);

    /// <summary>The cameras that see the hero see her too. Her skin is an object of its own below the model.</summary>
    public void checkLayer()
    {
        int layer = owner.Hero.HeroAnimation.SceneObject.Layer;
        // Comparing the top object alone keeps the frame-by-frame calls cheap: the walk through
        // all children happens only when the hero's layer has changed.
        if (m_heroAnim.SceneObject.Layer != layer) YbUtility.ChangeLayerRecursivly(m_heroAnim.SceneObject, layer);
    }

    /// <summary>
    /// Stops the base class from passing the position on, so her clips leave the effect player's
    /// emitter alone.
    /// </summary>
    public override void SetEmitterPos(string aName) { }

    public override void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    {
        KyBattleHero hero = owner.Hero;
        // A hero who is dead, or marked to die, gets no more effects out of a clip that is still
        // running.
        if (!IsMeantForThisViewer(aFlag) || hero.Hp < 1 || hero.IsDeadReserve() || hero.IsDeading()) return;
        if (owner.GetSkillParamGrowth() is not { } skill) return;
        if (owner.IsNeedGuardEffect(skill, -1) || KyBattleHeroControl.IsSelfManageEffect(skill)) return;

        // The name is replaced before the guard test below. A guard effect in the clip of a
        // far-striking skill therefore plays as the base effect, while for other skills it is
        // dropped.
        string name = KyBattleHeroControl.StrikesFarOff(skill) ? "fx_skill_base_oneself00_01" : aName;
        if (name.StartsWith("fx_skill_guard_", StringComparison.Ordinal)) return;

        m_effect.SendSkillEffect(aBase, name, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType,
            owner.BattlePlayer.GetCardAttribute(-1), skill, -1, hero.IsSpecialAttaking(), overrideId);
    }

    protected override void FrameStep()
    {
        // Copied in each step, so she slows down or stops together with her hero. Before the
        // routine has made the model there is no animator to set.
        if (animator != null && owner != null) animator.Speed = owner.Hero.animator!.Speed;
    }

    /// <summary>
    /// The shadow was made without a parent, so it does not go away with this object and has to be
    /// destroyed here.
    /// </summary>
    protected override void DestructionStep() => Destroy(m_shadow);

    private bool IsMeantForThisViewer(uint flags)
    {
        if (KyBattleController.IsManualPlayer(owner) && TimelineEvent.IsEventFlag(flags, EventFlag.OnlyTarget)) return false;

        // Who plays the hero and whose camera follows it are separate questions. For a hero played
        // and watched at this machine, events marked OnlyTarget, OnlyRemote or OnlyRemoteCamera
        // are dropped. If the camera follows someone else, OnlyManualCamera is dropped in place of
        // OnlyRemoteCamera.
        EventFlag forOthers = KyBattleController.IsPlayerCameraOwner(owner) ? EventFlag.OnlyRemoteCamera : EventFlag.OnlyManualCamera;
        return Owner.IsMeantForThisPlayer(flags) && !TimelineEvent.IsEventFlag(flags, forOthers);
    }

    private IEnumerator initialize(KyBattleHeroGbFactory factory)
    {
        gbObject = CopyModel(factory.GbTemplate, Transform);
        animator = gbObject.GetComponent<Animator>()!;
        m_heroAnim = gbObject.GetOrAddComponent<KyBattleHeroAnimation>();
        m_heroAnim.SetEventReciver(this);
        m_effect.SetupInfo(owner, (EGroupId)owner.Hero.GroupId, isSubHero: false);

        m_shadow = SkillFx.Under(null, "fx_bg00_gb_shadow");
        if (m_shadow != null && m_shadow.TryGetComponentInChildren(out KyBattleHeroShadowGb? shadow)) shadow.Initialize(this);
        // Comes after CopyModel, so that the figure already hangs below this object when colours
        // and aura are applied.
        skillAura = AddAura(SceneObject, owner);
        // The model is inactive for most of the match, and its renderers would otherwise be passed
        // over.
        skillAura.IsIncludeInactiveRenderer = true;
        faceTextureController = gbObject.GetComponent<KyHeroFaceTextureController>();
        if (faceTextureController != null) m_heroAnim.SetFacialReciver(faceTextureController);

        yield return null;
        gbObject.SetActive(false);
        // Raised last, after the model has spent a frame active and been hidden, so whoever waits
        // for it finds the set-up complete.
        isInited = true;
    }

    private IEnumerator HSprocess()
    {
        // Her animator takes the trigger up in its next pass, which may come after this routine's.
        bool IsPlaying() => animator.GetBool(trg_sp_skillHash) || IsStateName(SpecialSkill_StartHash);

        yield return null;
        // Runs while the trigger is pending or the start state shows, and the hero still asks for
        // the special or performs it. If the hero is interrupted, the second half fails and she
        // leaves early.
        while (IsPlaying() && (owner.IsInputSpecialAttack() || owner.Hero.IsSpecialAttaking()))
        {
            // Repeated each frame because the hero's layer can change during the special.
            checkLayer();
            yield return null;
        }
        // A win may have begun meanwhile. The flag covers the time before its state is reached,
        // and the two state tests cover the clip and its loop.
        if (!isStartWin1st && !IsStateName(GameWin1stOtherHash) && !IsStateName(GameWin1stOther_loopHash)) gbObject.SetActive(false);
    }
}
