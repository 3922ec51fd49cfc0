/*
 * Makes battle heroes from player records. CreateHero starts a routine on the factory that loads
 * the model and the common container, then effects, sounds and state data, registers a copy with
 * the battle controller, and finishes it with AI, clips, card images and IK before onCreated gets
 * it. Templates are kept by name for later heroes. Only the model step is limited to one hero at a
 * time; the rest may run for several side by side.
 */
using System.Collections;
using static Vandrix.KyConfigQualityLevelDefine;

namespace Vandrix;

// From a player's record to a hero that is ready to play.
public partial class KyBattleFactory
{
    protected const string CommonContainer = "Hero/hero_common_container";

    /// <summary>
    /// A failed load leaves a null value or no entry; readers therefore test the value and not the
    /// key, and the next request tries again.
    /// </summary>
    protected readonly Dictionary<string, SceneObject?> m_heroTemplates = [];
    /// <summary>
    /// Gets a name for each call of LoadHeroSounds, repeats included, so that there are as many
    /// releases as loads.
    /// </summary>
    protected readonly List<string> m_heroSoundBanks = [];

    /// <summary>A model is being loaded; the next hero waits.</summary>
    protected bool m_isHeroWorking;

    /// <param name="onCreated">gets none when not even the stand-in could be made</param>
    /// <param name="onBeforeLoading">gets the hero when it is registered, before its clips, cards and sounds are there</param>
    public static void CreateHero(structure.Player player, EUserType userType, string aAiFileName, int aAiLevel,
        Action<KyBattleHeroControl?>? onCreated, Action<KyBattleHeroControl>? onBeforeLoading = null)
    {
        if (IsValid) Instance.StartRoutine(Instance.StateCreateHero(player, userType, aAiFileName, aAiLevel, onCreated, onBeforeLoading));
        else onCreated?.Invoke(null);
    }

    public static void AddBattleHeroAI(KyBattleHeroControl hero, string aAiFileName, bool isEnabled, int aAiLevel) =>
        hero.SetBattleHeroAI(hero.SceneObject.GetOrAddComponent<KyBattleHeroAIBt>(), aAiFileName, isEnabled, aAiLevel);

    /// <summary>A hero or costume that this client cannot show is replaced, in the player's record too.</summary>
    public IEnumerator StateCreateHero(structure.Player player, EUserType userType, string aAiFileName, int aAiLevel,
        Action<KyBattleHeroControl?>? onCreated, Action<KyBattleHeroControl>? onBeforeLoading)
    {
        while (KyMasterDataHero.Count == 0 || m_isHeroWorking) yield return null;
        // No yield lies between the end of the wait and this line, so just one waiting routine
        // takes the flag. It is given back before the early exit below, or later heroes would wait
        // forever.
        m_isHeroWorking = true;
        structure.HeroInfo info = player.heroInfo ??= new structure.HeroInfo();
        SceneObject? template = null, container = null;
        yield return StateLoadModel(info, loaded => template = loaded);
        yield return StateLoadTemplate(CommonContainer, loaded => container = loaded);
        m_isHeroWorking = false;
        if (template == null)
        {
            onCreated?.Invoke(null);
            yield break;
        }

        // A hero speaks as soon as it stands.
        yield return StateLoadKit(KyMasterDataHero.GetById(info.heroId)!.file);
        // The id is read after StateLoadModel, which may have replaced it; read earlier, it could
        // bring the data of a hero that is not shown.
        yield return KyMasterDataHeroState.Instance.StateLoad(info.heroId);

        KyBattleHeroControl? hero = Register(template, container, player, userType);
        if (hero != null)
        {
            onBeforeLoading?.Invoke(hero);
            yield return StateFinishHero(hero, userType, aAiFileName, aAiLevel);
        }
        // Also reached with null when Register was refused, so the caller gets its answer either
        // way.
        onCreated?.Invoke(hero);
    }

    /// <summary>Each step leaves the hero's record saying what is really shown: its costume, its plain self, or the stand-in.</summary>
    private IEnumerator StateLoadModel(structure.HeroInfo info, Action<SceneObject?> take)
    {
        bool hasCostume = KyMasterDataHeroVariation.Instance.GetByHeroIdAndVariationId(info.heroId,
            info.costumeNo) is { display_flag: not 0 };
        (int HeroId, int CostumeNo)[] choices =
            [(info.heroId, hasCostume ? info.costumeNo : 0), (info.heroId, 0), (KyMasterDataHero.FAIL_SAFE_HERO_ID, 0)];
        SceneObject? template = null;
        foreach ((int heroId, int costumeNo) in choices)
        {
            if (KyMasterDataHero.GetById(heroId) is not { } record) continue;
            // The costume number is padded to two digits: file "ab" with costume 3 gives
            // "Hero/ab_03".
            yield return StateLoadTemplate($"Hero/{record.file}_{costumeNo:D2}", loaded => template = loaded);
            // The record is rewritten only once a template is there; if every choice fails, it
            // stays as it came.
            if (template == null) continue;
            (info.heroId, info.costumeNo) = (heroId, costumeNo);
            break;
        }
        take(template);
    }

    protected IEnumerator StateLoadTemplate(string name, Action<SceneObject?> take)
    {
        if (m_heroTemplates.GetValueOrDefault(name) == null)
            yield return Await(YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(name, true),
                loaded => m_heroTemplates[name] = loaded);
        if (m_heroTemplates.GetValueOrDefault(name) == null) Log.Warning($"The template \"{name}\" could not be loaded.");
        // Runs after a failed load too, with null, so the receiver has to check.
        take(m_heroTemplates.GetValueOrDefault(name));
    }

    /// <summary>A hero's effects and sounds, without cards.</summary>
    protected IEnumerator StateLoadKit(string file)
    {
        // Sounds are begun first and load while the effects do. Without an audio manager nothing
        // is counted, and only the effects are waited for.
        var loads = new PendingLoads();
        if (KyAudioManager.IsValid) LoadHeroSounds(file, loads);
        yield return StateLoadEffect(file, null);
        while (!loads.AreDone) yield return null;
    }

    protected void LoadHeroSounds(string shortName, PendingLoads loads)
    {
        m_heroSoundBanks.Add(shortName);
        KyAudioManager.LoadSE(shortName, loads.Begin());
        KyAudioManager.LoadVoice(shortName, loads.Begin());
    }

    private void ReleaseHeroSounds()
    {
        foreach (string shortName in m_heroSoundBanks)
        {
            KyAudioManager.ReleaseSE(shortName);
            KyAudioManager.ReleaseVoice(shortName);
        }
    }

    /// <returns>none when the battle has refused the player</returns>
    private static KyBattleHeroControl? Register(SceneObject template, SceneObject? container, structure.Player player, EUserType userType)
    {
        (Vector3 position, Quaternion rotation) = GetStartPlace(player);
        SceneObject made = Copy(template, position, rotation, OrRoot(null));
        // Group index, container and ids are set before the controller gets the hero.
        KyBattleHeroControl hero = made.GetComponent<KyBattleHeroControl>()!;
        hero.GroupIdx = player.groupIndex;
        hero.InitializeBeforeSetPlayer(container, player.heroInfo!.heroId, player.heroInfo.costumeNo);
        if (userType == EUserType.Owner) KyBattleController.SetManualPlayer(player, hero);
        else KyBattleController.AddPlayer(player, userType, hero);
        // A refusal shows only in BattlePlayer still being unset. The copy is then destroyed, or a
        // hero without a player would stay in the scene.
        if (hero.BattlePlayer is not null) return hero;

        Log.Warning($"The battle has no place for user {player.user?.userId}.");
        Destroy(made);
        return null;
    }

    private static (Vector3, Quaternion) GetStartPlace(structure.Player player)
    {
        if (IsTryingOwnStage())
        {
            float yaw = 0;
            // Tuple elements are evaluated from left to right, so Maths.Euler reads the yaw that
            // GetHeroRespawnPos has just written. In the other order the hero would be turned by
            // 0.
            return (KyStageMakerBuildManager.Instance.GetHeroRespawnPos(ref yaw), Maths.Euler(0, yaw, 0));
        }
        Transform? point = KyBattleController.GetRespawnPoint(player.groupId, player.groupIndex);
        // A group without a point for this index uses its point 1; without that one too, the hero
        // stands unturned at the origin.
        if (point == null) point = KyBattleController.GetRespawnPoint(player.groupId, 1);
        return point != null ? (point.Position, point.Rotation) : (Vector3.Zero, Quaternion.Identity);
    }

    private static bool IsTryingOwnStage() =>
        (KyBattleController.IsTrial() || KyBattleController.IsStageMaker())
            && KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;

    private IEnumerator StateFinishHero(KyBattleHeroControl hero, EUserType userType, string aiFileName, int aiLevel)
    {
        KyBattlePlayer player = hero.BattlePlayer;
        var loads = new PendingLoads();
        // Outside an own stage every hero gets the AI component, but it is enabled only for Cpu.
        if (!IsTryingOwnStage()) AddBattleHeroAI(hero, aiFileName, userType == EUserType.Cpu, aiLevel);
        // Counted before the load starts, so the callback may come at once without upsetting the
        // count.
        Action clipsLoaded = loads.Begin();
        LoadHeroCameraAnimation(hero, player.GetHeroShortcutName(), _ => clipsLoaded());
        LoadCutInPictures(player, loads);
        yield return StateLoadCardImages(player);
        while (!loads.AreDone || !hero.Hero.IsReady() || !hero.Hero.HeroAnimation.IsSorted) yield return null;

        hero.Hero.HeroAnimation.SetHeroVariation(player.m_playerInfoLink!.heroInfo!.costumeNo);
        if (KyMasterDataAll.Instance.CanLoadSkillEffectNewSystem())
            yield return LoadSkillEffect(player.m_playerInfoLink.battleDeckInfo, hero, hero.Hero.HeroAnimation);
        SetIk(hero, userType == EUserType.Owner);
        // Comes last, when clips, pictures, card effects and IK are in place; onCreated follows
        // it.
        hero.Initialize();
    }

    protected static void SetIk(KyBattleHeroControl hero, bool isOwn)
    {
        int level = KyConfigParam.QualityLevel;
        // Each feature is on from its threshold of quality upwards. Looking has one threshold for
        // all heroes, the others have one for the own hero and one for the rest.
        hero.Gaze.EnableIK(level >= (isOwn ? ENABLE_SELF_IK : ENABLE_OTHER_IK));
        hero.Gaze.EnableLookIK(level >= ENABLE_LOOK_IK);
        hero.Gaze.SetIKIterationCount(level >= (isOwn ? ENABLE_SELF_IK_ITE : ENABLE_OTHER_IK_ITE) ? 1 : 0);
    }

    /// <summary>Counts loads that run side by side.</summary>
    protected sealed class PendingLoads
    {
        /// <summary>
        /// Each action from Begin must be called exactly once: a second call would cancel another
        /// load's count, and a missing one would keep the waiting routine in its loop.
        /// </summary>
        private int m_count;

        public bool AreDone => m_count <= 0;

        /// <returns>what the load calls at its end</returns>
        public Action Begin()
        {
            m_count++;
            return () => m_count--;
        }
    }
}
