using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public partial class KyBattlePlayerManager : Singleton<KyBattlePlayerManager>
{
    public List<KyBattlePlayer> m_battlePlayerList = [];
    public KyBattlePlayer? m_battlePlayerOwner, m_battlePlayerForcus;
    public static bool IsBattlePlayerOwnerSetted() => throw new NotSupportedException();
    public static bool IsBattlePlayerOwnerDash() => throw new NotSupportedException();
    public static bool IsBattlePlayerOwnerDead() => throw new NotSupportedException();
    public static bool IsBattlePlayerOwnerCapturing() => throw new NotSupportedException();
    public static bool IsForcusPlayerSilent() => throw new NotSupportedException();
    public static bool SwitchIsEnableBattleHeroAiMyself() => throw new NotSupportedException();
    public static List<KyBattlePlayer>? BattlePlayerList => throw new NotSupportedException();
    public static KyBattlePlayer? GetBattlePlayerByUserId(int aUserId) => throw new NotSupportedException();
    public static KyBattlePlayer? GetBattlePlayerByIndex(int index) => throw new NotSupportedException();
    public static KyBattlePlayer? GetBattlePlayerOwner() => throw new NotSupportedException();
    public static KyBattlePlayer? GetBattlePlayerForcus() => throw new NotSupportedException();
    public static void SetBattlePlayerForcus(KyBattlePlayer? player) => throw new NotSupportedException();
    public static int GetBattlePlayerOwnerUserId() => throw new NotSupportedException();
    public static int GetBattlePlayerOwnerGroupId() => throw new NotSupportedException();
    public static int GetBattlePlayerOwnerTargetObjectId() => throw new NotSupportedException();
    public static Color GetBattlePlayerOwnerTeamColor() => throw new NotSupportedException();
    public static int GetCardLevelTotalOwner() => throw new NotSupportedException();
    public static int ConvertGroupIndex(int groupId) => throw new NotSupportedException();
    public static EGroupIndex GetMyGroupSideIndex() => throw new NotSupportedException();
    public static List<KyBattlePlayer> GetTeamMemberList(EGroupId groupId, bool aIsRemoveDeath) => throw new NotSupportedException();
    public static KyBattlePlayer[] GetEnemyTeamBattlePlayerArray() => throw new NotSupportedException();
    public static Vector3 GetBattlePlayerHeroPosition(int userId) => throw new NotSupportedException();
    public static string GetUserNameByUserId(int userId) => throw new NotSupportedException();
    public static EGroupId GetGroupIdByUserId(int userId) => throw new NotSupportedException();
    public static bool IsOurTeamByUserId(int userId) => throw new NotSupportedException();
    public static KyBattlePlayer? GetMvpPlayer(EGroupId groupId) => throw new NotSupportedException();
    public static float GetScoreAverageBaseCapture() => throw new NotSupportedException();
    public static float GetScoreAverageKill() => throw new NotSupportedException();
    public static float GetScoreAverageSupport() => throw new NotSupportedException();
    public static float GetScoreAverageGood() => throw new NotSupportedException();
    public static float GetScoreAverageBattlePoint() => throw new NotSupportedException();
    public static void SetIsEnableBattleHeroAiMyself(bool isEnable) => throw new NotSupportedException();
    public static void SetIsEnableSpecial(bool aIsEnable) => throw new NotSupportedException();
    public static void SetIsInvisibleNameAi(bool aIsInvisible) => throw new NotSupportedException();
    public static void ResetLevel() => throw new NotSupportedException();
    public static bool UnregistPlayer(int aBattlePlayerId) => throw new NotSupportedException();
}
