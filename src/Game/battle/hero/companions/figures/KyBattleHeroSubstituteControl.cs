/*
 * Swaps a hero's own renderer for a copied second model and back. SetUp stores the owner, builds
 * the copy and joins the hero's companions; after that, StartSubstitue and EndSubstitue both go
 * through UseSubModel, which keeps the two models opposite in visibility. For the hero BN00,
 * AfterFrameStep ends the swap once the game has started.
 */
namespace Vandrix;

/// <summary>Shows another model in place of a hero's own. One hero arrives so, if she is the first of her team.</summary>
public sealed class KyBattleHeroSubstituteControl : Component, IHeroCompanion
{
    private static readonly int s_gameStartHash = Animator.StringToHash("trg_game_start_event");

    [NotInTemplate] public SkinnedMeshRenderer? mainHeroRenderer;
    [NotInTemplate] public bool isUsingSubModel;

    private KyBattleHeroControl mainHeroControl = null!;
    private LodSwitcher? mainHeroLodSwitcher;
    private Animator animator = null!;
    private bool inited;

    public bool IsUsingSubModel => isUsingSubModel;

    public void SetUp(KyBattleHeroControl owner, int heroId)
    {
        mainHeroControl = owner;
        owner.HeroSubstituteControl = this;
        // Reads mainHeroControl, so the owner has to be stored before this call.
        initialize(heroId);
        owner.Companions.Join(this);
    }

    /// <summary>"" without one.</summary>
    public string GetMainModelRendererName() => mainHeroRenderer == null ? "" : mainHeroRenderer.SceneObject.Name;

    public void StartSubstitue() => UseSubModel(true);
    public void EndSubstitue() => UseSubModel(false);

    public void GameStart(bool isFront)
    {
        // A hero who is not in front gets no start trigger.
        if (isFront) trg_game_start_event();
    }

    public void trg_game_start_event() => animator.SetTrigger(s_gameStartHash);
    public void Resettrg_game_start_event() => animator.ResetTrigger(s_gameStartHash);

    protected override void AfterFrameStep()
    {
        if (!inited || !isUsingSubModel || !KyBattleController.IsGameStarted || !mainHeroControl.Is(MASTER_HERO_ID.BN00)) return;

        Log.Info("Force EndSubstitue!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!");
        // Takes the place and rotation of the substitute for the puff that covers the change back
        // to the hero's own model.
        SkillFx.At(Transform.Position, Transform.Rotation, "fx_bn00_dash_end");
        EndSubstitue();
    }

    private void initialize(int heroId)
    {
        mainHeroRenderer = mainHeroControl.Hero.GetSkinnedMeshRenderer();
        mainHeroLodSwitcher = mainHeroControl.Hero.m_lodSwitcher;
        // The template comes from the factory on the hero's own object, which must therefore be
        // there before SetUp runs.
        SceneObject template = mainHeroControl.GetComponent<KyBattleHeroSubstituteFactory>()!.SubModel;
        animator = CompanionControl.CopyModel(template, Transform).GetComponent<Animator>()!;
        KyBattleUtility.AdaptTeamColor(SceneObject, mainHeroControl.Hero.GroupColorId);
        // The copy starts hidden and the hero keeps her own look, unless the last line of this
        // method swaps them.
        SceneObject.SetActive(false);
        inited = true;
        // Has to follow inited = true, because UseSubModel does nothing before that. Trials, other
        // heroes and other places in the team keep the hero's own model.
        if (heroId == (int)MASTER_HERO_ID.BN00 && !KyBattleController.IsTrial() && mainHeroControl.GroupIdx == 1) StartSubstitue();
    }

    private void UseSubModel(bool isUsed)
    {
        if (!inited) return;

        SceneObject.SetActive(isUsed);
        // The level-of-detail switcher is turned off together with the renderer it belongs to, and
        // comes back with it.
        YbUtility.SetComponentEnable(mainHeroLodSwitcher, !isUsed);
        if (mainHeroRenderer != null) mainHeroRenderer.Enabled = !isUsed;
        isUsingSubModel = isUsed;
    }
}
