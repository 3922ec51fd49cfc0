/*
 * Creates the effects of a hero's model and keeps them on their bones. Initialize finds the hero,
 * the animator holder and the root bone, subscribes to buffs and meshes if an effect depends on
 * them, then builds each named effect through Create, Instantiate and Place. After that FrameStep
 * lets UpdateState choose what shows, while FixedStep and AfterFrameStep share the work of
 * following the bones. Both depend on the fields that Create fills in each EffectWrapper, and an
 * effect whose object could not be made is passed over when showing and hiding.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>The effects that belong to a hero's model: each follows a bone and shows with certain motions, buffs or meshes.</summary>
public sealed partial class KyBattleFxUniqueHeroEffect : Component, IHeroComponent
{
    private const string RootBone = "Character1_Reference";

    public EffectWrapper[] Effects = [];

    private readonly List<IDisposable> workSubscriptions = [];
    private IAnimatorHolder? heroAnimatorHolder;
    private KyBattleHero? heroWorkHolder;
    private KyBattleFxTemplateHolder? templateHolder;
    private Transform parentTransform = null!;
    private bool hasMotionNameConditionCache;
    private int variationIndex;
    /// <summary>
    /// Set at the end of the first Initialize; later calls then return at once, so neither effects
    /// nor subscriptions are doubled and the first variation stays.
    /// </summary>
    private bool isInited;

    public int OwnerUserId { get; set; }

    public void Initialize(int heroId, int heroVariation) => Initialize(null, heroVariation);

    /// <param name="effectTemplates">none in battles, where the factory has them</param>
    public void Initialize(List<SceneObject[]>? effectTemplates, int heroVariation)
    {
        if (isInited) return;
        variationIndex = heroVariation;
        heroWorkHolder = GetComponent<KyBattleHero>();
        heroAnimatorHolder = GetComponent<IAnimatorHolder>();
        templateHolder = GetComponent<KyBattleFxTemplateHolder>();
        if (heroWorkHolder != null && Array.Exists(Effects, static effect => effect.NeedsWork)) WatchBuffs(heroWorkHolder);
        hasMotionNameConditionCache = Array.Exists(Effects, static effect => effect.MotionNames.Length > 0);
        WatchAnimatorOf(GetComponent<YbLinkModel>());
        Transform? root = Transform.FindDeepChild(RootBone);
        // A model without the root bone uses its own transform as the parent of the effects.
        parentTransform = root == null ? Transform : root;
        if (Array.Exists(Effects, static effect => effect.DisplayOnlyForSpecificMeshes.Length > 0)) WatchMeshes();

        foreach (EffectWrapper effect in Effects)
            if (effect.EffectName.Length > 0) Create(effect, effectTemplates);
        // This made-up motion gives a first choice even when there is no animator holder. It is
        // not stored in m_lastMotion, whose animator flag is still false, so the first frame with
        // an enabled animator counts as a change.
        Activate(new Motion(0, 0, false, null, IsAnimatorEnabled: true));
        foreach (EffectWrapper effect in Effects) effect.FollowBone(parentTransform);
        isInited = true;
    }

    /// <summary>The same for a model that another one carries.</summary>
    public void Initialize(List<SceneObject[]>? effectTemplates, int heroVariation, YbLinkModel? linkModel)
    {
        Initialize(effectTemplates, heroVariation);
        // Runs even when the call above returned early, so a link model that comes later can still
        // supply the animator.
        WatchAnimatorOf(linkModel);
    }

    protected override void FrameStep() => UpdateState(false);
    protected override void FixedStep() => FollowBones(isFixedStep: true);
    protected override void AfterFrameStep() => FollowBones(isFixedStep: false);

    protected override void DestructionStep()
    {
        // The subjects belong to the hero, so without this they could go on calling UpdateState on
        // a destroyed component.
        foreach (IDisposable subscription in workSubscriptions) subscription.Dispose();
        workSubscriptions.Clear();
    }

    private void WatchBuffs(KyBattleHero hero)
    {
        workSubscriptions.Add(hero.onBuffDebuffAddedSubject.Subscribe(_ => UpdateState(true)));
        workSubscriptions.Add(hero.onBuffDebuffRemovedSubject.Subscribe(_ => UpdateState(true)));
        workSubscriptions.Add(hero.onBuffDebuffEnabledSubject.Subscribe(_ => UpdateState(true)));
        workSubscriptions.Add(hero.onBuffDebuffDestroyedSubject.Subscribe(_ => UpdateState(true)));
    }

    private void WatchAnimatorOf(YbLinkModel? model)
    {
        // A holder that was found earlier is kept; the link model only fills the gap.
        if (heroAnimatorHolder is not null || model == null || model.InstancedSceneObject == null) return;
        heroAnimatorHolder = model.InstancedSceneObject.AddComponent<KyHeroAnimatorHolder>();
    }

    private void WatchMeshes()
    {
        var selector = GetComponentInChildren<KyHeroMeshSelector>();
        if (selector != null) selector.OnChangeMesh = OnChangeMesh;
    }

    /// <summary>
    /// A root name narrows the search to the part of the skeleton below it, which matters when a
    /// bone name occurs more than once.
    /// </summary>
    private Transform? GetTargetBone(string name, string root) =>
        YbUtility.GetSceneObjectTransform(root.Length > 0 ? Transform.FindDeepChild(root) : Transform, name);

    private void Create(EffectWrapper effect, List<SceneObject[]>? templates)
    {
        SceneObject? made = Instantiate(effect, templates);
        // Nothing is set for an effect without a template; its EffectObject stays null, which
        // OnChangeMesh and Activate check.
        if (made == null) return;
        effect.EffectObject = made;
        effect.EffectTransform = made.Transform;
        effect.BoneTransform = GetTargetBone(effect.BoneName, effect.BoneRoot);
        // Picks the step in which the effect follows its bone: the fixed one if its particles use
        // distance, unless the effect forces the late one.
        effect.IsNeedFixedUpdate = !effect.IsForceLateUpdate && ParticleSystemUtility.IsUseDistanceInChildren(made);
        // Hashed once here, so that the names need not be hashed again each time a motion is
        // compared.
        effect.AnimationTagHashes = Array.ConvertAll(effect.AnimationTagNames, Animator.StringToHash);
        effect.AnimationHashes = Array.ConvertAll(effect.AnimationNames, Animator.StringToHash);

        var ground = made.GetComponent<KyBattleFxGroundParticle>();
        if (ground != null) ground.SetOwnerHero(heroWorkHolder);
        var inOut = made.GetComponent<KyBattleFxInOutEffect>();
        // Both flags become true, so that playing out leaves the object in place for the next
        // Show.
        if (inOut != null) inOut.DestroyWhenOut = inOut.InactivateInsteadDestroyWhenOut = true;
        if (effect.IsWorkEffectUseDestroyTimer) effect.destroyTimer = made.GetComponent<KyDestroyTimer>();
        if (effect.destroyTimer != null) effect.destroyTimer.IsCached = true;
        // Without an animator holder the colour group falls back to 0.
        made.SendTeamColor((EGroupId)(heroAnimatorHolder?.GroupColorId ?? 0), OwnerUserId);

        // A background effect stays active and is only moved to the hidden layer; the others start
        // inactive until Activate wants them.
        if (effect.UpdateBackground) MoveOutOfSight(made);
        else made.SetActive(false);
    }

    private SceneObject? Instantiate(EffectWrapper effect, List<SceneObject[]>? templates)
    {
        // The hero's own templates come first and are looked up by the raw name, before the
        // variation is filled in.
        SceneObject? own = templateHolder == null ? null : templateHolder.GetTemplate(effect.EffectName);
        if (own != null) return Place(own, effect);
        // Two digits at least: variation 3 turns "{variation}" into "03", and 12 into "12".
        string name = effect.EffectName.Replace("{variation}", variationIndex.ToString("00", CultureInfo.InvariantCulture));
        if (templates is not null)
        {
            // The first template of that name wins. When a list was passed, the factory is not
            // asked, even if the list has no match.
            SceneObject? given =
                templates.SelectMany(static list => list).FirstOrDefault(template => template != null && template.Name == name);
            return given == null ? null : Place(given, effect);
        }
        if (!KyBattleFactory.IsValid || !KyBattleFactory.IsEffectTemplateContains(name)) return null;
        return KyBattleFactory.CreateEffect(
            name, effect.Position, Maths.Euler(effect.Rotation), effect.Scale, 1, parentTransform, true, true);
    }

    private SceneObject Place(SceneObject template, EffectWrapper effect)
    {
        SceneObject made = Copy(template);
        YbUtility.SetTransformParent(made.Transform, parentTransform, effect.Position, effect.Scale, Maths.Euler(effect.Rotation));
        var inOut = made.GetComponent<KyBattleFxInOutEffect>();
        // The in-out effect is told the scale that was just set, as the size it starts from.
        if (inOut != null) inOut.InitialScale = effect.Scale;
        return made;
    }

    private void FollowBones(bool isFixedStep)
    {
        // Comparing the flag with the running step gives each effect to just one of the two steps,
        // so it is not moved twice.
        foreach (EffectWrapper effect in Effects)
            if (effect.IsNeedFixedUpdate == isFixedStep) effect.FollowBone(parentTransform);
    }
}
