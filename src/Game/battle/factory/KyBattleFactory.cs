using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Holds the templates that a battle has loaded, and makes its heroes and effects of them.</summary>
public partial class KyBattleFactory : Singleton<KyBattleFactory>
{
    /// <summary>The short names of the packages that belong to no hero.</summary>
    private const string CommonEffects = "common", CardEffects = "skill", StageMakerEffects = "stagemaker";

    protected readonly Dictionary<string, SceneObject> m_effectTemplates = [];
    private readonly Dictionary<string, List<PooledEffect>> m_effectCache = [];
    protected readonly HashSet<string> m_LoadedEffectName = [];
    private readonly HashSet<string> m_loadingEffectNames = [], m_reportedEffects = [];
    private readonly Dictionary<string, Texture> m_cardImages = [];

    public static SceneObject? GetEffectTemplate(string name) => IsValid ? Instance.m_effectTemplates.GetValueOrDefault(name) : null;
    public static bool IsEffectTemplateContains(string effectName) => IsValid && Instance.m_effectTemplates.ContainsKey(effectName);
    public static bool IsLoadEffect(string shortName) => IsValid && Instance.m_LoadedEffectName.Contains(shortName);
    public static Texture? GetCardImage(string shortName) => IsValid ? Instance.m_cardImages.GetValueOrDefault(shortName) : null;

    // Loading

    /// <summary>What all heroes show, and what cards do.</summary>
    public KyBattleSkillRoleSymboManager roleSymbolFxManager { get; } = new();

    public static IObservable<Unit> LoadCommonEffect() => LoadPackages(CommonEffects, CardEffects);

    public static IObservable<Unit> LoadStageMakerEffect() => LoadPackages(StageMakerEffects);

    public static void LoadHeroEffect(string aShortName, Action<bool>? aCallback)
    {
        if (IsValid) Instance.StartRoutine(Instance.StateLoadEffect(aShortName, aCallback));
        else aCallback?.Invoke(false);
    }

    /// <summary>A package is loaded once; one that has failed may be asked for again.</summary>
    public IEnumerator StateLoadEffect(string aShortName, Action<bool>? aCallback)
    {
        while (m_loadingEffectNames.Contains(aShortName)) yield return null;
        if (!m_LoadedEffectName.Contains(aShortName))
        {
            SceneObject[]? templates = null;
            m_loadingEffectNames.Add(aShortName);
            yield return Await(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<SceneObject>($"Fx/fx_{aShortName}_pack", true),
                loaded => templates = loaded);
            m_loadingEffectNames.Remove(aShortName);
            if (templates is not null) m_LoadedEffectName.Add(aShortName);
            foreach (SceneObject template in templates ?? []) m_effectTemplates[template.Name] = template;
            if (aShortName != CardEffects) CopyAhead(templates?.Select(static template => template.Name) ?? [], SparesOfHeroes);
        }
        aCallback?.Invoke(m_LoadedEffectName.Contains(aShortName));
    }

    // Effects

    /// <summary>An effect of a loaded template; none, and a report, when there is no such template.</summary>
    /// <param name="aParent">none for the battle's root</param>
    /// <param name="aIsLocal">place and turn count from the parent</param>
    /// <param name="selfManage">the caller keeps it and ends it; any other is used again once it has ended</param>
    public static SceneObject? CreateEffect(string aName, Vector3 aPos, Quaternion aRot, Vector3 aScale, float aParticleScale = 1,
        Transform? aParent = null, bool aIsLocal = false, bool selfManage = false)
    {
        if (!IsValid) return null;
        if (!Instance.m_effectTemplates.TryGetValue(aName, out SceneObject? template))
        {
            Instance.ReportMissing(aName);
            return null;
        }
        Transform? parent = OrRoot(aParent);
        if (aIsLocal && parent != null) (aPos, aRot) = (parent.TransformPoint(aPos), parent.Rotation * aRot);

        PooledEffect? effect = selfManage ? null : Instance.FindCached(aName, parent, isInUse: false);
        if (effect is not null) effect.Reuse(aPos, aRot);
        else
        {
            effect = new PooledEffect(Instance.MakeEffect(template, aPos, aRot, parent), isCached: !selfManage);
            if (!selfManage) Instance.CacheOf(aName).Add(effect);
        }
        effect.SetScale(aScale, aParticleScale);
        return effect.SceneObject;
    }

    /// <summary>Whether an effect of that name that nobody keeps is still playing under that parent.</summary>
    public static bool isEffectWorking(string effectName, Transform? parent) =>
        IsValid && Instance.FindCached(effectName, OrRoot(parent), isInUse: true) is not null;

    protected override void DestructionStep()
    {
        foreach (PooledEffect effect in m_effectCache.Values.SelectMany(static effects => effects))
            if (effect.SceneObject != null && !effect.IsInUse) Destroy(effect.SceneObject);
        ReleaseHeroSounds();
        KyBattleSkillStoryTeller.ResetSequence();
        base.DestructionStep();
    }

    private static Transform? OrRoot(Transform? parent) =>
        parent != null || !KyBattle3dRoot.IsValid ? parent : KyBattle3dRoot.Instance.Transform;

    protected static IObservable<Unit> LoadPackages(params string[] shortNames) => Streams.FromRoutine(() => StateLoadPackages(shortNames));

    /// <summary>The loads run on the factory: a listener that leaves must not leave one half done.</summary>
    private static IEnumerator StateLoadPackages(string[] shortNames)
    {
        int pending = shortNames.Length;
        foreach (string shortName in shortNames) LoadHeroEffect(shortName, _ => pending--);
        while (pending > 0 && IsValid) yield return null;
    }

    /// <summary>Waits for the end of a load. One that fails gives nothing.</summary>
    private IEnumerator Await<T>(IObservable<T?> load, Action<T?> take)
    {
        bool isOver = false;
        load.Subscribe(take, _ => isOver = true, () => isOver = true).BindTo(this);
        while (!isOver) yield return null;
    }

    private List<PooledEffect> CacheOf(string name)
    {
        if (!m_effectCache.TryGetValue(name, out List<PooledEffect>? effects)) m_effectCache[name] = effects = [];
        return effects;
    }

    private PooledEffect? FindCached(string name, Transform? parent, bool isInUse)
    {
        if (!m_effectCache.TryGetValue(name, out List<PooledEffect>? effects)) return null;
        effects.RemoveAll(static effect => effect.SceneObject == null);
        foreach (PooledEffect effect in effects)
            if (effect.IsInUse == isInUse && effect.SceneObject.Transform.Parent == parent) return effect;
        return null;
    }

    private void ReportMissing(string name)
    {
        if (!m_reportedEffects.Add(name)) return;
        string text = $"The effect \"{name}\" is not loaded.";
        Log.Warning(text);
        if (KyBattleController.IsReadySystem() && KyMasterDataAll.Instance.CanShowSkillEffectLog() && OutgameDialogManager.IsValid)
            OutgameDialogManager.Instance.ShowInfomationDialog("KyBattleFactory.CreateEffect.NotFoundEffectPrefab", text, null, null);
    }
}
