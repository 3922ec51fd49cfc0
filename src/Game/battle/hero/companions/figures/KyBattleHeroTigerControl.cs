/*
 * Exchanges the hero's visible body for a mount while she dashes. Setup copies the mount's model
 * and joins the hero's companions; from then on FrameStep compares the hero's dash with
 * isShowingTiger and calls Show or Hide on a change. The exchange is made by scaling the hips bone
 * of one body to zero and that of the other to one. FrameStep also passes the hero's air state and
 * animator speed to the mount and runs an aura while the skill gauge is full.
 */
namespace Vandrix;

/// <summary>Leads the mount that shows in its hero's place during a dash.</summary>
public sealed class KyBattleHeroTigerControl : Component, IHeroCompanion
{
    private const string Hips = "Character1_Hips";

    private KyBattleHeroControl owner = null!;
    private SceneObject tigerObject = null!;
    private bool isShowingTiger, isInited;
    private Transform tigerHipsTrans = null!;
    private KyBattleFxHeroExecSkillAura m_BattleFxHeroExecSkillAura = null!;
    private Animator animator = null!;

    public bool IsShowingTiger => isShowingTiger;

    public bool bool_air
    {
        get => animator.GetBool(KyBattleHeroBase.bool_airHash);
        set => animator.SetBool(KyBattleHeroBase.bool_airHash, value);
    }

    public void Setup(KyBattleHeroControl owner)
    {
        this.owner = owner;
        owner.TigerControl = this;
        // Reads the template and the aura's hero through owner, which must be set first.
        initialize();
        owner.Companions.Join(this);
    }

    public void Jump() => trg_jump();
    public void CancelJump() => Resettrg_jump();

    public void trg_jump() => animator.SetTrigger(KyBattleHeroBase.trg_jumpHash);
    public void Resettrg_jump() => animator.ResetTrigger(KyBattleHeroBase.trg_jumpHash);

    protected override void FrameStep()
    {
        if (!isInited) return;

        KyBattleHero hero = owner.Hero;
        if (hero.IsDashingAll())
        {
            if (!isShowingTiger) Show();
        }
        else if (isShowingTiger)
        {
            // In frozen time the mount stays as it is. isShowingTiger is still true, so the change
            // back is tried again in later frames.
            if (KyBattleTimeScaleManager.IsFreezeTime()) return;
            tigerObject.SetActive(false);
            // While the hero is dying the mount disappears, but her hips stay at zero and no end
            // effect or sound plays. isShowingTiger remains true, so Hide follows in a later frame
            // once she is no longer dying.
            if (hero.IsDeading()) return;
            Hide();
        }

        bool_air = !hero.IsGround();
        // Keeps the mount's animation in step when the hero's own is slowed or stopped.
        animator.Speed = hero.animator!.Speed;
        if (owner.BattlePlayer.IsSkillGagueMax()) m_BattleFxHeroExecSkillAura.StartAura(false);
        else m_BattleFxHeroExecSkillAura.EndAura(false);
    }

    private void initialize()
    {
        tigerObject = CompanionControl.CopyModel(owner.GetComponent<KyBattleHeroTigerFactory>()!.TigerTemplate, Transform);
        animator = tigerObject.GetComponent<Animator>()!;
        tigerHipsTrans = tigerObject.Transform.FindDeepChild(Hips)!;
        SkillFx.Under(tigerObject.Transform.FindDeepChild("Character1_HeadTop"), "fx_bn00_dash_tiger_eye");
        // The mount is folded away by its hips and not deactivated here, so its object stays
        // active until a dash has ended.
        tigerHipsTrans.LocalScale = Vector3.Zero;
        m_BattleFxHeroExecSkillAura = CompanionControl.AddAura(SceneObject, owner);
        isInited = true;
    }

    private void Show()
    {
        // Zero scale on the hips collapses the bones beneath them as well, which hides the hero's
        // body without touching her renderers.
        owner.Hero.HeroAnimation.SetBoneScale(Hips, Vector3.Zero);
        tigerHipsTrans.LocalScale = Vector3.One;
        tigerObject.SetActive(true);
        isShowingTiger = true;
        KyAudioManager.PlaySe3D("se_bn00_action_original_tiger01", owner.Transform.Position);
    }

    private void Hide()
    {
        owner.Hero.HeroAnimation.SetBoneScale(Hips, Vector3.One);
        tigerHipsTrans.LocalScale = Vector3.Zero;
        isShowingTiger = false;
        SkillFx.At(Transform.Position, Transform.Rotation, "fx_bn00_dash_end");
        KyAudioManager.PlaySe3D("se_bn00_action_original_dashend01", owner.Transform.Position);
    }
}
