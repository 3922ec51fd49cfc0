using System.Reactive;

namespace Vandrix;

// Heroes and other objects: who comes, and how they are found.
public partial class KyBattleController
{
    private static readonly List<KyBattleHeroControl> s_noHeroes = [];

    /// <summary>For each id the placed objects that count together, the oldest first.</summary>
    private readonly Dictionary<int, List<KyBattleSkillRangeLimiter>> m_skillRangeLimiters = [];

    public static KyBattleAreaManager? AreaManger => IsValid ? Instance.m_areaManager : null;

    public static KyBattleHeroControl? GetPlayerHero(int aUserId) => BattleManager != null ? BattleManager.GetPlayerHero(aUserId) : null;
    public static List<KyBattleHeroControl> GetAllPlayer() => BattleManager != null ? BattleManager.GetAllPlayer() : s_noHeroes;
    public static KyBattleHeroControl? GetLocalHeroControl() => IsValid ? Instance.m_localPlayer : null;
    public static KyBattleHeroControl? GetManualPlayer() => IsReplayOrSpectate() ? null : GetLocalHeroControl();
    public static int GetLocalPlayerGroupId() => GetLocalHeroControl() != null ? GetLocalHeroControl()!.Hero.m_GroupId : 0;
    public static bool IsManualPlayer(KyBattleHeroControl? aPlayer) => aPlayer != null && aPlayer == GetManualPlayer();
    public static bool IsManualPlayer(KyBattleObject? aPlayer) =>
        aPlayer != null && GetManualPlayer() != null && aPlayer == GetManualPlayer()!.Hero;
    public static bool IsManualPlayer(int aUserId) => GetManualPlayer() != null && GetManualPlayer()!.UserId == aUserId;

    public static bool IsManualPlayerCapturing()
    {
        KyBattleHeroControl? hero = GetLocalHeroControl();
        return hero != null && hero.SceneObject.ActiveInHierarchy && hero.Hero.IsLandCapturing();
    }

    public static void SetManualPlayer(structure.Player playerInfo, KyBattleHeroControl hero)
    {
        if (IsValid) Instance._setManualPlayer(playerInfo, hero);
    }

    public static void AddPlayer(structure.Player playerInfo, EUserType userType, KyBattleHeroControl hero)
    {
        if (IsValid) Instance._addPlayer(playerInfo, userType, hero);
    }

    /// <summary>A player who leaves stays in the books: the result shows everybody.</summary>
    public static void RemovePlayer(int aUserId) { }

    public static void RemoveAllPlayerAttackTarget(KyBattleObject target)
    {
        foreach (KyBattleHeroControl hero in GetAllPlayer()) hero.RemoveAttackTarget(target);
    }

    public static KyBattleObject? GetTargetObject(structure.Target? target) =>
        target is null ? null : GetTargetObject(target.type, target.id);
    public static KyBattleObject? GetTargetObject(int type, int id) =>
        BattleManager != null ? BattleManager.GetTargetObject(type, id) : null;
    public static KyBattleObject? GetStageObject(structure.Target? target) =>
        target is null ? null : GetStageObject(target.type, target.id);
    public static KyBattleObject? GetStageObject(int aType, int aId) =>
        StageManager != null ? StageManager.GetStageObject(aType, aId) : null;

    public static KyBattleSkillRange? GetSkillRangeObject(int aObjectId) =>
        BattleManager != null ? BattleManager.GetSkillRangeObject(aObjectId) : null;

    public static bool AddSkillRangeObject(KyBattleSkillRange skillRange) =>
        BattleManager != null && BattleManager.AddSkillRangeObject(skillRange);

    public static bool RemoveSkillRangeObject(KyBattleSkillRange skillRange) =>
        BattleManager != null && BattleManager.RemoveSkillRangeObject(skillRange);

    /// <summary>One too many ends the oldest.</summary>
    public static void SkillRangeLimiterRegist(KyBattleSkillRangeLimiter limiter)
    {
        if (!IsValid) return;
        if (!Instance.m_skillRangeLimiters.TryGetValue(limiter.Id, out List<KyBattleSkillRangeLimiter>? placed))
            Instance.m_skillRangeLimiters[limiter.Id] = placed = [];
        placed.Add(limiter);
        if (placed.Count > limiter.LimitMax) placed[0].LimitOver();
    }

    public static void SkillRangeLimiterUnRegist(KyBattleSkillRangeLimiter limiter)
    {
        if (IsValid) Instance.m_skillRangeLimiters.GetValueOrDefault(limiter.Id)?.Remove(limiter);
    }

    /// <summary>Gives one value when the effects that every battle shows are loaded.</summary>
    public static IObservable<Unit> LoadCommonEffect() => KyBattleFactory.LoadCommonEffect();

    protected virtual void _setManualPlayer(structure.Player playerInfo, KyBattleHeroControl hero)
    {
        if (KyBattlePlayerManager.RegistPlayer(playerInfo, EUserType.Owner, hero) is not { } player) return;
        SetupVandrix(hero, playerInfo.groupId);
        m_areaManager.RegistDynamicObject(hero.Hero);
        if (IsReplayOrSpectate()) AddHeroIcons(playerInfo, hero);
        else
        {
            m_localPlayer = hero;
            if (m_minimap != null) m_minimap.SetupPlayerIcon(playerInfo, hero);
            KyBattleDeckHeroManager.SetBattlePlayer(player);
            KyBattleDeckCardManager.SetDeck(player.m_cardDeckLink);
        }
        KyBattleGuiController.StartWaitGameStart();
    }

    protected virtual void _addPlayer(structure.Player playerInfo, EUserType userType, KyBattleHeroControl hero)
    {
        if (KyBattlePlayerManager.RegistPlayer(playerInfo, userType, hero) is null) return;
        m_areaManager.RegistDynamicObject(hero.Hero);
        AddHeroIcons(playerInfo, hero);
    }

    private void AddHeroIcons(structure.Player playerInfo, KyBattleHeroControl hero)
    {
        if (m_minimap != null) m_minimap.AddHeroIcon(playerInfo, hero);
        if (ZoomMap != null) ZoomMap.AddHeroIcon(playerInfo, hero);
    }
}
