using System.Collections;
using System.Reactive;
using common;

namespace Vandrix;

/// <summary>Makes the lounge's heroes, and gives back what nobody needs when they leave.</summary>
public sealed partial class KyLobbyFactory : KyBattleFactory
{
    private const string LoungeEffects = "lobby", DummyHero = "Lounge/DummyHeroObject", StandInFile = "kz00";

    /// <summary>Where a hero waits whose first place is not known yet.</summary>
    private static readonly PopPoint s_outOfSight = new(new Vector3(0, 1000, 0), Quaternion.Identity);

    /// <summary>Shown in place of heroes that are too many.</summary>
    private SceneObject? m_dummyHeroTemplate;

    private HeroWorkshop m_workshop = null!;

    /// <summary>The hero whose effects and sounds are being loaded for somebody who does not stand in the lounge yet.</summary>
    private string m_arrivingFile = "";

    /// <param name="aCallback">called in every case; gets none when no hero could be made, or its player has left meanwhile</param>
    /// <param name="beforeLoadingCallback">gets the hero when it stands in the scene</param>
    public void CreateHero(LobbyPlayer aLobbyPlayerInfo, EUserType aUserType, Action<KyLobbyHeroControl?>? aCallback,
        Action<KyLobbyHeroControl?>? beforeLoadingCallback) =>
        StartRoutine(StateCreateHero(aLobbyPlayerInfo, aUserType, aCallback, beforeLoadingCallback));

    /// <summary>Gives one value when the effects that belong to the lounge are loaded.</summary>
    public IObservable<Unit> LoadLobbyEffect() => LoadPackages(LoungeEffects);

    protected override void CreationStep()
    {
        base.CreationStep();
        m_workshop = new HeroWorkshop(Transform);
    }

    private static bool IsGone(LobbyPlayer player) =>
        KyBattleController.BattleManager is KyBattleManagerLobby lounge && lounge.IsGone(player.userId);

    private IEnumerator StateCreateHero(LobbyPlayer player, EUserType userType, Action<KyLobbyHeroControl?>? onCreated,
        Action<KyLobbyHeroControl?>? onBeforeLoading)
    {
        KyLobbyHeroControl? hero = null;
        while (KyMasterDataHero.Count == 0) yield return null;
        if (ChooseKnownHero(player))
        {
            yield return KyMasterDataHeroState.Instance.StateLoad(player.heroId);
            bool isLimited = CountHeroesInFull() >= KyLobbyParam.Instance.MAX_DISPLAY_HERO;
            string file = isLimited ? StandInFile : KyMasterDataHero.GetById(player.heroId)!.file;
            m_arrivingFile = file;
            if (!isLimited && !IsGone(player)) yield return StateLoadKit(file);
            if (!IsGone(player)) yield return StatePlaceHero(player, userType, file, isLimited, placed => hero = placed);
            m_arrivingFile = "";
            onBeforeLoading?.Invoke(hero);
            if (hero != null) yield return StateFinishHero(hero, player, userType, file, isLimited);
        }

        // Who has left while the hero was made is cleared away by the one who has asked for it.
        onCreated?.Invoke(hero == null ? null : hero);
    }

    /// <summary>A hero or costume that this client cannot show is replaced, in the player's record too.</summary>
    private static bool ChooseKnownHero(LobbyPlayer player)
    {
        if (KyMasterDataHero.GetById(player.heroId) is null) player.heroId = KyMasterDataHero.FAIL_SAFE_HERO_ID;
        if (KyMasterDataHero.GetById(player.heroId) is null) return false;
        if (KyMasterDataHeroVariation.Instance.GetByHeroIdAndVariationId(player.heroId, player.costumeNo) is not { display_flag: not 0 })
            player.costumeNo = 0;
        return true;
    }

    private static int CountHeroesInFull() =>
        KyBattleController.GetAllPlayer().Count(static hero => hero is KyLobbyHeroControl { IsSimpleDisplay: false });

    /// <summary>One model after the other.</summary>
    private IEnumerator StatePlaceHero(LobbyPlayer player, EUserType userType, string file, bool isLimited,
        Action<KyLobbyHeroControl?> take)
    {
        int costumeNo = isLimited ? 0 : player.costumeNo;
        while (m_isHeroWorking) yield return null;
        m_isHeroWorking = true;
        SceneObject? container = null, template = null;
        yield return StateLoadTemplate(CommonContainer, loaded => container = loaded);
        yield return StateLoadTemplate(ModelOf(file, costumeNo), loaded => template = loaded);
        m_isHeroWorking = false;
        if (template == null || IsGone(player)) yield break;

        KyLobbyHeroControl hero = m_workshop.Place<KyLobbyHeroControl>(template, ChoosePlace(userType));
        hero.InitializeBeforeSetPlayer(container, isLimited ? KyMasterDataHero.FAIL_SAFE_HERO_ID : player.heroId, costumeNo);
        KyLobbyController lounge = KyLobbyMain.Instance.LobbyControllerLink;
        if (userType == EUserType.Owner) lounge.SetManualPlayer(player, hero);
        else lounge.AddPlayer(player, userType, hero);
        take(hero);
    }

    private static string ModelOf(string file, int costumeNo) => $"Hero/{file}_{costumeNo:D2}";

    /// <summary>Whoever comes back from a battle appears at the gate that has led there.</summary>
    private static PopPoint ChoosePlace(EUserType userType)
    {
        if (userType is EUserType.Other or EUserType.None) return s_outOfSight;
        KyLobbyStageManager stage = KyLobbyMain.Instance.LobbyStageManagerLink;
        PopPoint? place = null;
        if (userType == EUserType.Owner)
        {
            KyGameStatus status = KyGameStatus.Instance;
            if (KySceneManager.Instance.GetPrevSceneName() == KySceneNameDefine.Game)
                place = stage.GetHeroPopPointFromBattle(status.LastEnteredAdapterId);
            status.LastEnteredAdapterId = 0;
        }
        place ??= stage.GetHeroPopPoint();
        if (place is { } found) return found;
        Transform? point = KyBattleController.GetRespawnPoint((int)EGroupId.Blue, 1);
        return point != null ? new PopPoint(point.Position, point.LocalRotation) : default;
    }

    private IEnumerator StateFinishHero(KyLobbyHeroControl hero, LobbyPlayer player, EUserType userType, string file, bool isLimited)
    {
        bool isOwn = userType == EUserType.Owner;
        if (!isLimited)
        {
            bool hasClips = false;
            LoadHeroCameraAnimation(hero, file, _ => hasClips = true);
            while (!hasClips) yield return null;
        }
        else if (m_dummyHeroTemplate == null) yield return StateLoadTemplate(DummyHero, loaded => m_dummyHeroTemplate = loaded);
        while (!hero.Hero.IsReady() || !hero.Hero.HeroAnimation.IsSorted) yield return null;

        hero.InitializeRenderer(isLimited, m_dummyHeroTemplate);
        hero.Hero.HeroAnimation.SetHeroVariation(player.costumeNo);
        if (!isLimited && KyMasterDataAll.Instance.CanLoadSkillEffectNewSystem())
            yield return LoadSkillEffect(hero.BattlePlayer.m_playerInfoLink!.battleDeckInfo, hero, hero.Hero.HeroAnimation);
        KyLobbyUtility.SetMaterialOutlineParam(hero.Renderer);
        hero.Hero.HeroAnimation.SceneObject.GetOrAddComponent<KyHeroColorChange>();
        if (!isLimited)
        {
            SetIk(hero, isOwn);
            if (isOwn) hero.Initialize();
            Trim(hero, file);
        }

        // Nobody sees the pause while the picture is covered; later on the memory comes back by itself.
        if (!KyBattleController.IsGameStarted) Scenes.UnloadUnusedAssets();
    }
}
