/*
 * Turns a hero's id and costume into a live model, in one chain of observables. LoadParts fetches
 * the template and the effects, Build puts a copy in the place of the old model, and Adopt wires
 * up each of its link models. A frame later GatherAnimators completes the animators, ChangeVoices
 * fetches the voices, and only then does loadedHeroId change. An exception on the way goes to
 * GiveUp, which lets the chain end normally. The lists filled here are the ones that DestroyModel
 * empties.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Main.World;

public sealed partial class Hero
{
    private const string NoModel = "Get YbLinkModel Error!!!";
    private const int SpringLoops = 30;

    /// <summary>
    /// Holds the load that is under way. Putting in another one, or null as Destroy does, disposes
    /// the one before, so two loads cannot build at the same time.
    /// </summary>
    private readonly SerialDisposable heroModelDisposable = new();

    /// <summary>Replaces the model, and ends the load before it. Gives this hero once, also when the model could not be built.</summary>
    /// <param name="isHideLoading">the model is not seen before its voices are there</param>
    public IObservable<Hero> Create(
        int heroId, int variationNo, Transform? parent, bool isHideLoading, bool isAdjustPositionInCustomView) =>
        Observable.Create<Hero>(observer =>
        {
            // Goes into the holder before the chain is subscribed: the earlier load has ended by
            // the time this one starts. If this one is disposed while it is still subscribing, the
            // subscription assigned afterwards is disposed at once.
            var load = new SingleAssignmentDisposable();
            heroModelDisposable.Disposable = load;
            // Defer turns an exception thrown inside LoadParts itself, as for an unknown id, into
            // an error of the chain, where Catch finds it.
            load.Disposable = Observable.Defer(() => LoadParts(heroId, variationNo))
                .Do(parts =>
                {
                    Build(parts, parent);
                    // Must follow Build, which resets the applied flag and finds homeHero and the
                    // others that are shifted along. Hiding needs Build's renderers and collider
                    // in the same way.
                    SetAdjustPositionInCustomView(isAdjustPositionInCustomView);
                    if (isHideLoading) ChangeHeroVisibility(false);
                })
                .SelectMany(static _ => Streams.NextFrame())
                .Do(_ => GatherAnimators())
                .SelectMany(_ => ChangeVoices(heroId))
                .Do(_ =>
                {
                    // Set only now, so while a load runs Id still names the hero before; code that
                    // runs during Build has to take the id from its parts.
                    loadedHeroId = heroId;
                    if (isHideLoading) ChangeHeroVisibility(true);
                })
                .Catch((Exception error) => GiveUp(error))
                .Select(_ => this)
                .Subscribe(observer);
            // Whoever unsubscribes ends the load, too.
            return load;
        });

    private static IObservable<Parts> LoadParts(int heroId, int variationNo)
    {
        KyMasterDataHeroRecord record = KyMasterDataHero.GetById(heroId) ?? throw new ArgumentException($"There is no hero {heroId}.");
        // One after the other: the costume, then both effect packs together, then a frame's pause.
        // Zip keeps the order of its sources, so Effects holds the common pack at 0 and the hero's
        // own at 1.
        return from template in YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(record.HeroHome(variationNo), true)
               from effects in Observable.Zip(Effects("Fx/fx_gacha_pack"), Effects($"Fx/fx_{record.file}_home_pack"))
               from frame in Streams.NextFrame()
               select new Parts(heroId, variationNo, template, [.. effects]);

        // A pack that comes back as null becomes an empty array, so that the list keeps its two
        // places.
        static IObservable<SceneObject[]> Effects(string package) =>
            YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<SceneObject>(package, true).Select(static templates => templates ?? []);
    }

    private void Build(Parts parts, Transform? parent)
    {
        // Empties the lists that are filled below. It comes before the check of the template, so a
        // missing costume leaves no model on the stage.
        DestroyModel();
        if (parts.Template == null) throw new InvalidOperationException($"Hero {parts.HeroId} has no costume {parts.VariationNo}.");
        // Kept in the field at once, so that GiveUp can reach the copy when a later step throws.
        SceneObject root = heroSceneObject = EngineObject.Copy(parts.Template);
        if (parent != null) root.Transform.SetParent(parent, true);
        homeHero = root.GetComponent<KyHomeHero>();
        isAppliedAdjustPositionInCustomView = false;
        ListenForTaps(root, parts.HeroId);

        var animation = root.GetComponentInChildren<KyBattleHeroAnimation>();
        if (animation != null) animation.ExecZeroFrameBoneScaleEvent();
        HomeHeroComponentsHolder = root.GetComponent<KyHomeHeroComponentsHolder>();
        if (HomeHeroComponentsHolder != null) HomeHeroComponentsHolder.Initialize();

        heroModels.AddRange(root.GetComponents<YbLinkModel>());
        if (heroModels.Count == 0) throw new InvalidOperationException(NoModel);
        foreach (YbLinkModel model in heroModels) Adopt(model, parts);
        // These count as the hero's own renderers. HideEffects takes whatever else it finds under
        // the reference bones for an effect.
        heroRenderers.AddRange(root.GetComponentsInChildren<Renderer>());
        // Read before anything is hidden, and index for index with heroRenderers: the renderer at
        // 2 gets back the layer at 2.
        heroRendererLayers.AddRange(heroRenderers.Select(static renderer => renderer.SceneObject.Layer));
        heroCollider = root.GetComponent<Collider>();
        ShowInFullDetail(root);
    }

    private void Adopt(YbLinkModel model, Parts parts)
    {
        SceneObject? instance = model.InstancedSceneObject;
        if (instance == null) throw new InvalidOperationException(NoModel);
        homeHeroOthers.AddRange(instance.GetComponents<KyHomeHeroOther>());
        heroAnims.AddRange(instance.GetComponents<Animator>());
        // Guest animators stand in both lists until GatherAnimators takes them out of heroAnims a
        // frame later.
        if (model is YbLinkModelHomeGuest) guestAnims.AddRange(instance.GetComponents<Animator>());

        KyHeroHomeTimelineHandler handler = instance.GetOrAddComponent<KyHeroHomeTimelineHandler>();
        handler.Init(parts.HeroId, this, parts.Effects);
        // In the order of the link models, so GetTimelineHandler(0) belongs to the first of them.
        heroTimelineHandlers.Add(handler);
        foreach (KyBattleHeroAnimation animation in instance.GetComponents<KyBattleHeroAnimation>())
            animation.SetHeroVariation(parts.VariationNo);
        YbUtility.SetComponentEnable(instance.GetComponent<LookAtIk>(), false);
        heroReferenceTransforms.Add(ReferenceBoneOf(instance.Transform));

        // The lasting effect sits on the instanced trunk if the model is one, otherwise on the
        // link model's own object; neither is the instance used above.
        SceneObject? carrier = model is YbLinkModelTrunk trunk ? trunk.InstancedTrunk : model.SceneObject;
        KyBattleFxUniqueHeroEffect? lasting = carrier == null ? null : carrier.GetComponent<KyBattleFxUniqueHeroEffect>();
        if (lasting != null) lasting.Initialize(parts.Effects, parts.VariationNo, model as YbLinkModelTrunk);
        if (model.SceneObject.TryGetComponent(out KyBattleFxUniqueHeroState? sounds)) sounds.Initialize(parts.VariationNo);
        foreach (KyHeroExtraMaterialControl extra in instance.GetComponents<KyHeroExtraMaterialControl>())
            extra.StartLoadAndSetExtraMaterial();
    }

    /// <summary>
    /// Falls back to the model itself, so that each adopted model has a place where HideEffects can
    /// search.
    /// </summary>
    private static Transform ReferenceBoneOf(Transform model)
    {
        Transform? bone = model.FindDeepChild("Character1_Reference");
        if (bone == null) bone = model.FindDeepChild("Character2_Reference");
        return bone == null ? model : bone;
    }

    private static void ShowInFullDetail(SceneObject root)
    {
        const string LowDetail = "_LOD_LOW_ON";
        foreach (Animator animator in root.GetComponentsInChildren<Animator>()) animator.AlwaysAnimate = true;
        foreach (SpringManager springs in root.GetComponentsInChildren<SpringManager>()) springs.Stabilize(SpringLoops);
        foreach (SkinnedMeshRenderer skin in root.GetComponentsInChildren<SkinnedMeshRenderer>())
        {
            skin.UpdateWhenOffscreen = true;
            // SharedMaterials are only read to decide; Materials are asked for only if the keyword
            // is on in one of them.
            if (!skin.SharedMaterials.Any(static material => material != null && material.IsKeywordEnabled(LowDetail))) continue;
            foreach (Material? material in skin.Materials)
                if (material != null) material.DisableKeyword(LowDetail);
        }
    }

    /// <summary>Things that the model brings along have come to life by now. Guests get no orders that are meant for the hero.</summary>
    private void GatherAnimators()
    {
        if (heroSceneObject != null) heroAnims.AddRange([.. heroSceneObject.GetComponentsInChildren<Animator>(true).Except(heroAnims)]);
        // Comes after the search, which can find guests among the children as well. With hero H,
        // guest G and a late child C, the list grows from H, G to H, G, C and ends as H, C, so
        // index 0 is no guest.
        heroAnims.RemoveAll(guestAnims.Contains);
    }

    private IObservable<Unit> ChangeVoices(int heroId)
    {
        string bank = KyMasterDataHero.Instance.GetVoiceFile(heroId)!;
        // The same bank is kept without a release or another load, as when only the costume
        // changes.
        if (bank == voiceBank) return Observable.Return(Unit.Default);
        UnloadVoiceData();
        // Noted before the load has finished, so that UnloadVoiceData also releases a bank whose
        // load was broken off.
        voiceBank = bank;
        // Without DefaultIfEmpty, a load that completes without a value would end the chain before
        // loadedHeroId is set and the hero is given.
        return KyAudioManager.LoadVoiceAsObservable(bank).DefaultIfEmpty();
    }

    private IObservable<Unit> GiveUp(Exception error)
    {
        Log.Warning($"The home's hero could not be built: {error.Message}");
        // Build may have thrown before it collected the link models, for instance in
        // ListenForTaps. They are picked up here, so that the model can stay; a copy without any
        // is destroyed.
        if (heroSceneObject != null && heroModels.Count == 0) heroModels.AddRange(heroSceneObject.GetComponents<YbLinkModel>());
        if (heroModels.Count == 0) DestroyModel();
        return Observable.Return(Unit.Default);
    }

    private sealed record Parts(int HeroId, int VariationNo, SceneObject? Template, List<SceneObject[]> Effects);
}
