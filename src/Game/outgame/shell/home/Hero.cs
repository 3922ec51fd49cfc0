/*
 * Keeps what belongs to the hero on the stage: the copied object, lists of its parts, and the
 * voice bank. Loading fills the lists and DestroyModel empties them together, so they describe one
 * model at a time. Voices and single effects go through the first timeline handler, while settings
 * and clean-up go to them all. The voice bank has a life of its own: it outlasts a change of model
 * and is released by UnloadVoiceData.
 */
namespace Main.World;

/// <summary>The hero who stands on the home stage.</summary>
public sealed partial class Hero
{
    /// <summary>0 until a model has been loaded.</summary>
    public int loadedHeroId;

    private readonly List<YbLinkModel> heroModels = [];
    private readonly List<Animator> heroAnims = [], guestAnims = [];
    private readonly List<KyHeroHomeTimelineHandler> heroTimelineHandlers = [];
    private readonly List<Renderer> heroRenderers = [];
    /// <summary>
    /// The layer of the renderer at the same index in heroRenderers; the two lists must be filled
    /// and cleared together.
    /// </summary>
    private readonly List<int> heroRendererLayers = [];
    /// <summary>
    /// Effects that HideEffects has moved out of sight, each registered under this hero until the
    /// next change of visibility.
    /// </summary>
    private readonly List<LayerControl> heroEffectRenderers = [];
    /// <summary>
    /// One for each adopted link model: the bone under which effects are searched for.
    /// </summary>
    private readonly List<Transform> heroReferenceTransforms = [];
    private readonly List<KyHomeHeroOther> homeHeroOthers = [];
    private SceneObject? heroSceneObject;
    private Collider? heroCollider;
    private KyHomeHero? homeHero;
    /// <summary>
    /// Remembers whether the shift is in force, so that asking for the same again does not shift
    /// twice.
    /// </summary>
    private bool isAppliedAdjustPositionInCustomView;
    private structure.HeroMedalInfo.Color latestMedalColor;

    /// <summary>The bank that this hero holds a reference to.</summary>
    private string? voiceBank;

    public int LoadedHeroId => loadedHeroId;
    public KyHomeHeroComponentsHolder? HomeHeroComponentsHolder { get; private set; }

    public SceneObject? GetHeroObject() => heroSceneObject;
    public YbLinkModel? GetLinkModel() => heroModels.Count > 0 ? heroModels[0] : null;
    /// <summary>
    /// Null for an index that has no handler, as before the first load.
    /// </summary>
    public KyHeroHomeTimelineHandler? GetTimelineHandler(int index) => heroTimelineHandlers.ElementAtOrDefault(index);
    public void SetMedalEffectColor(structure.HeroMedalInfo.Color color) => latestMedalColor = color;
    public structure.HeroMedalInfo.Color GetMedalEffectColor() => latestMedalColor;

    /// <summary>Ends a load that is under way, too.</summary>
    public void Destroy(bool isUnloadVoiceData)
    {
        // Comes first: disposing the running load keeps it from building a new model after this
        // one is gone. The holder can take another load later.
        heroModelDisposable.Disposable = null;
        DestroyModel();
        if (isUnloadVoiceData) UnloadVoiceData();
    }

    public void UnloadVoiceData()
    {
        if (voiceBank is not null) KyAudioManager.ReleaseVoice(voiceBank);
        // Makes a second call do nothing, so a bank is released once for each time it was taken.
        voiceBank = null;
    }

    /// <summary>A hidden hero goes on moving, on a layer that the camera does not see, and cannot be tapped.</summary>
    public void ChangeHeroVisibility(bool isVisible)
    {
        // Relies on heroRendererLayers having an entry for each renderer. Hiding overwrites the
        // layer on the object, so that list is the only record of where it was.
        for (int i = 0; i < heroRenderers.Count; i++)
            if (heroRenderers[i] != null) heroRenderers[i].SceneObject.Layer = isVisible ? heroRendererLayers[i] : LayerId.HideArea;
        if (heroCollider != null) heroCollider.Enabled = isVisible;
        // Done when hiding, too: HideEffects then registers what it finds afresh, and hiding twice
        // leaves no effect registered twice.
        foreach (LayerControl effect in heroEffectRenderers)
            if (effect != null) effect.UnregisterAll(this);
        heroEffectRenderers.Clear();
        if (!isVisible) HideEffects();
    }

    public void SetAdjustPositionInCustomView(bool adjust)
    {
        // Build resets the flag for each new model, so the shift can be applied again to it.
        // Without a model the wish is not remembered; Create passes it on anew.
        if (heroSceneObject == null || homeHero == null || adjust == isAppliedAdjustPositionInCustomView) return;
        isAppliedAdjustPositionInCustomView = adjust;
        homeHero.Shift(heroSceneObject.Transform, adjust);
        foreach (KyHomeHeroOther other in homeHeroOthers)
            if (other != null) homeHero.Shift(other.Transform, adjust);
    }

    /// <summary>One of the hero's lines of the group.</summary>
    public void PlayVoice(int aGroupId) => WithHandler(handler => handler.SendVoice("", aGroupId, 0, null, false));

    public void SendEffect(string aEffect) => WithHandler(handler =>
    {
        // Locals, because SendEffect takes them by reference.
        Vector3 zero = Vector3.Zero, one = Vector3.One;
        handler.SendEffect(null, aEffect, ref zero, ref zero, ref one, 1, false, HeroAttachType.LocalPosition, 0, 0, "");
    });

    public void SetReserveVoice(string aStateName, string aName, int aGroupId) =>
        WithHandler(handler => handler.SetReserveVoice(aStateName, aName, aGroupId));

    public void ResetReserveVoice() => WithHandler(static handler => handler.ResetReserveVoice());

    public void SetDontClearFaceWhenChangeAnimation(bool isKept)
    {
        foreach (KyHeroHomeTimelineHandler handler in heroTimelineHandlers)
            if (handler != null) handler.DontClearFaceWhenChangeAnimation = isKept;
    }

    public void DestroyAllHeroEffects()
    {
        foreach (KyHeroHomeTimelineHandler handler in heroTimelineHandlers)
            if (handler != null) handler.DestroyAllEffects();
        DestroyAllBD00TouchEffects();
    }

    /// <summary>
    /// Drops the action without a word when there is no first handler; nothing is kept for a model
    /// that comes later.
    /// </summary>
    private void WithHandler(Action<KyHeroHomeTimelineHandler> action)
    {
        KyHeroHomeTimelineHandler? handler = GetTimelineHandler(0);
        if (handler != null) action(handler);
    }

    private void HideEffects()
    {
        // Whatever hangs under a reference bone and was not there when Build listed the renderers
        // counts as an effect. Inactive ones are included, so that one switched on later is out of
        // sight, too.
        foreach (Transform reference in heroReferenceTransforms.Where(static bone => bone != null))
            foreach (Renderer effect in reference.GetComponentsInChildren<Renderer>(true).Except(heroRenderers))
            {
                LayerControl layer = effect.SceneObject.GetOrAddComponent<LayerControl>();
                layer.TargetLayer = LayerId.HideArea;
                // Registered with this hero as the key, which is how ChangeHeroVisibility takes it
                // back.
                layer.Register(this, exclusion: false);
                heroEffectRenderers.Add(layer);
            }
    }

    /// <summary>
    /// Runs before each new model and also after a failed build, so it has to cope with half-filled
    /// lists. voiceBank stays, which lets ChangeVoices keep a bank that the next model shares.
    /// </summary>
    private void DestroyModel()
    {
        DestroyAllBD00TouchEffects();
        foreach (YbLinkModel model in heroModels)
        {
            if (model == null || model.InstancedSceneObject == null) continue;
            var animation = model.InstancedSceneObject.GetComponent<KyBattleHeroAnimation>();
            // The point looked at is destroyed on its own, and before the root, while the instance
            // that leads to it can still be reached.
            if (animation != null && animation.LookAtTransform != null) EngineObject.Destroy(animation.LookAtTransform.SceneObject);
        }
        if (heroSceneObject != null) EngineObject.Destroy(heroSceneObject);
        heroSceneObject = null;
        heroModels.Clear();
        heroAnims.Clear();
        guestAnims.Clear();
        heroTimelineHandlers.Clear();
        heroRenderers.Clear();
        heroRendererLayers.Clear();
        heroEffectRenderers.Clear();
        heroReferenceTransforms.Clear();
        homeHeroOthers.Clear();
    }
}
