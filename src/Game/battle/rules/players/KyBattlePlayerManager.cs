/*
 * Holds the players of the battle and answers questions about them for the rest of the game. The
 * static members go through IsValid, Players or Owner, so they may be called before the manager
 * exists or after it has gone. The list, the owner and the focus are filled by registration; each
 * frame the manager updates the listed players, and at its destruction it disposes them. Scores
 * and kill counts live in the players, and the team and average queries are worked out anew from
 * the list on each call.
 */
namespace Vandrix;

/// <summary>All who take part in the battle. Without a manager every question is answered with none, 0 or false.</summary>
public partial class KyBattlePlayerManager : Singleton<KyBattlePlayerManager>
{
    /// <summary>
    /// Shared by all callers of Players while there is no manager, so it has to stay empty: an
    /// entry added here would look like a player to each of them.
    /// </summary>
    private static readonly List<KyBattlePlayer> s_nobody = [];

    /// <summary>In the order in which they came.</summary>
    [NotInTemplate] public List<KyBattlePlayer> m_battlePlayerList = [];

    /// <summary>This client's player, and the one whom the interface shows.</summary>
    [NotInTemplate] public KyBattlePlayer? m_battlePlayerOwner, m_battlePlayerForcus;

    /// <summary>Until somebody says otherwise, nothing tells computer players from people.</summary>
    private bool m_isInvisibleNameAi = true;
    /// <summary>
    /// Copied to each new player at registration, while SetIsEnableSpecial also passes a change on
    /// to those already here.
    /// </summary>
    private bool m_isEnableSpecial = true;

    /// <summary>
    /// This is the live list, not a copy. Adding or removing while somebody loops over it makes
    /// that loop throw.
    /// </summary>
    public static List<KyBattlePlayer>? BattlePlayerList => IsValid ? Instance.m_battlePlayerList : null;

    /// <summary><see cref="BattlePlayerList"/>, but empty without a manager.</summary>
    public static List<KyBattlePlayer> Players => BattlePlayerList ?? s_nobody;

    public static bool IsInvisibleNameAi => !IsValid || Instance.m_isInvisibleNameAi;

    private static KyBattlePlayer? Owner => IsValid ? Instance.m_battlePlayerOwner : null;
    /// <summary>
    /// None also while the owner exists but its hero is not linked yet or no longer, so callers
    /// have to check this and not just the owner.
    /// </summary>
    private static KyBattleHeroControl? OwnerHero => Owner is { } owner && owner.IsHeroControllerLinked() ? owner.m_heroControlLink : null;

    // Anybody

    public static KyBattlePlayer? GetBattlePlayerByUserId(int aUserId)
    {
        foreach (KyBattlePlayer player in Players)
            if (player.m_id == aUserId) return player;
        return null;
    }

    /// <summary>
    /// A player without a record has no index and matches no number.
    /// </summary>
    public static KyBattlePlayer? GetBattlePlayerByIndex(int index)
    {
        foreach (KyBattlePlayer player in Players)
            if (player.m_playerInfoLink?.playerIndex == index) return player;
        return null;
    }

    /// <summary>
    /// An unknown user gives the origin, which cannot be told from a hero who really stands there.
    /// </summary>
    public static Vector3 GetBattlePlayerHeroPosition(int userId) => GetBattlePlayerByUserId(userId)?.HeroPosition ?? Vector3.Zero;
    public static string GetUserNameByUserId(int userId) => GetBattlePlayerByUserId(userId)?.GetName() ?? "";
    /// <summary>
    /// The cast to a nullable enum lets an unknown user pass through as null and end as Free,
    /// instead of as group 0.
    /// </summary>
    public static EGroupId GetGroupIdByUserId(int userId) => (EGroupId?)GetBattlePlayerByUserId(userId)?.m_groupId ?? EGroupId.Free;
    public static bool IsOurTeamByUserId(int userId) => GetBattlePlayerByUserId(userId) is { } player && player.IsFriend();

    // This client's player

    public static KyBattlePlayer? GetBattlePlayerOwner() => Owner;
    public static KyBattlePlayer? GetBattlePlayerForcus() => IsValid ? Instance.m_battlePlayerForcus : null;
    public static bool IsBattlePlayerOwnerSetted() => Owner is not null;
    public static int GetBattlePlayerOwnerUserId() => Owner?.m_id ?? 0;
    public static int GetBattlePlayerOwnerGroupId() => Owner?.m_groupId ?? 0;
    public static int GetBattlePlayerOwnerTargetObjectId() => Owner?.GetTargetBattleObjectId() ?? 0;
    public static int GetCardLevelTotalOwner() => Owner?.GetCardLevelTotal() ?? 0;
    public static bool IsBattlePlayerOwnerDash() => OwnerHero != null && OwnerHero.IsInputDash;
    public static bool IsBattlePlayerOwnerDead() => Owner is { } owner && owner.IsDead();
    public static bool IsBattlePlayerOwnerCapturing() => OwnerHero != null && OwnerHero.Hero.IsLandCapturing();
    /// <summary>
    /// With a manager this is the friend colour even before an owner is set; black stands only for
    /// a missing manager.
    /// </summary>
    public static Color GetBattlePlayerOwnerTeamColor() => IsValid ? KyColorDefine.GetTeamSideColorIcon(ETeamSide.Friend) : Color.Black;

    /// <summary>Whether the player whom the interface shows can use no skill just now.</summary>
    public static bool IsForcusPlayerSilent() => GetBattlePlayerForcus() is { } player && player.m_heroLink != null
        && (player.m_heroLink.IsSkillDisabledDebuff || KyBattleTimeScaleManager.IsFreezeTime() || KyBattleController.IsInputPenalty);

    /// <summary>
    /// Sets a given state without the checks on stopped time or a berserk hero that
    /// SwitchIsEnableBattleHeroAiMyself makes, and also brings the button up to date. Without a
    /// linked hero nothing happens.
    /// </summary>
    public static void SetIsEnableBattleHeroAiMyself(bool isEnable)
    {
        if (OwnerHero == null) return;
        OwnerHero.SetIsBattleHeroAiEnable(isEnable);
        KyBattleController.SetIsActiveVandrixTargetAI(isEnable);
        KyBattleGuiAiButton.ShowState(isEnable);
        if (!KyBattleGuiFooter.IsSlideOut()) KyBattleUtility.UpdateInputStickVisibleForAi();
    }

    /// <summary>Switches auto-play on or off, unless time stands still or the hero is out of the player's hands anyway.</summary>
    public static bool SwitchIsEnableBattleHeroAiMyself()
    {
        KyBattleHeroControl? hero = OwnerHero;
        // The result tells whether the switch took place, not whether auto-play is on now.
        if (KyGameTimer.IsStopTime || hero == null || hero.Hero.IsBerserkDebuff || hero.IsIgnoreCancelCaptureLand) return false;
        hero.SwitchIsBattleHeroAiEnable();
        KyBattleController.SetIsActiveVandrixTargetAI(hero.IsEnableAI);
        return true;
    }

    // Teams

    public static int ConvertGroupIndex(int groupId) =>
        (int)(!IsValid || groupId == (int)EGroupId.Blue ? EGroupIndex.Blue : EGroupIndex.Red);
    /// <summary>
    /// Without an owner the group counts as 0, and ConvertGroupIndex makes Red of any group that is
    /// not Blue.
    /// </summary>
    public static EGroupIndex GetMyGroupSideIndex() => (EGroupIndex)ConvertGroupIndex(GetBattlePlayerOwnerGroupId());
    public static KyBattlePlayer[] GetEnemyTeamBattlePlayerArray() => [.. Players.Where(static player => !player.IsFriend())];

    /// <summary>A new list.</summary>
    public static List<KyBattlePlayer> GetTeamMemberList(EGroupId groupId, bool aIsRemoveDeath) =>
        Players.FindAll(player => player.IsGroupId((int)groupId) && !(aIsRemoveDeath && player.IsDead()));

    /// <summary>
    /// Equal scores are decided by kills, then by the lower player index. Two players with 300
    /// points and 5 kills each, at indexes 2 and 0, give the one at index 0. Dead players count
    /// too, and an empty team gives none.
    /// </summary>
    public static KyBattlePlayer? GetMvpPlayer(EGroupId groupId) => GetTeamMemberList(groupId, false)
        .OrderByDescending(static player => player.m_battlePlayerScore.BattleScore())
        .ThenByDescending(static player => player.GetKillCount())
        .ThenBy(static player => player.m_playerInfoLink?.playerIndex)
        .FirstOrDefault();

    // Everybody

    public static float GetScoreAverageBaseCapture() => Average(static score => score.GetBattlePointBaseCapture());
    public static float GetScoreAverageKill() => Average(static score => score.GetBattlePointKill());
    public static float GetScoreAverageSupport() => Average(static score => score.GetBattlePointAssist());
    public static float GetScoreAverageGood() => Average(static score => score.GetBattlePointGood());
    public static float GetScoreAverageBattlePoint() => Average(static score => score.BattleScore());

    /// <summary>Off, no gauge fills by itself; that holds for players who come later too.</summary>
    public static void SetIsEnableSpecial(bool aIsEnable)
    {
        if (IsValid) Instance.m_isEnableSpecial = aIsEnable;
        foreach (KyBattlePlayer player in Players) player.IsEnableSpecial = aIsEnable;
    }

    /// <summary>Hides or shows the mark behind the names of computer players.</summary>
    public static void SetIsInvisibleNameAi(bool aIsInvisible)
    {
        // The flag changes first, so that whatever asks IsInvisibleNameAi once the names are
        // forgotten gets the new value.
        if (IsValid) Instance.m_isInvisibleNameAi = aIsInvisible;
        foreach (KyBattlePlayer player in Players) player.ForgetName();
    }

    public static void ResetLevel()
    {
        foreach (KyBattlePlayer player in Players) player.ResetLevel();
    }

    protected override void FrameStep()
    {
        if (!KyBattleController.IsValid) return;
        // No player's Update may register or take out a player, since changing the list during
        // this loop throws.
        foreach (KyBattlePlayer player in m_battlePlayerList) player.Update();
    }

    protected override void DestructionStep()
    {
        // Advice is started by WelcomeOwner, so it needs stopping only if an owner is there.
        if (m_battlePlayerOwner is not null) KyBattleGuiAdvice.StopBattleAdvice();
        foreach (KyBattlePlayer player in m_battlePlayerList) player.Dispose();
        m_battlePlayerList.Clear();
        base.DestructionStep();
    }

    /// <summary>
    /// The count is checked first because Average throws on an empty sequence. Points are whole
    /// numbers but their mean is not rounded: 3 and 4 give 3.5.
    /// </summary>
    private static float Average(Func<KyBattlePlayerScore, int> points) =>
        Players.Count > 0 ? (float)Players.Average(player => points(player.m_battlePlayerScore)) : 0;
}
