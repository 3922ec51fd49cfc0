namespace Vandrix;

/// <summary>Leads a battle; also the lobby and the stage maker have one.</summary>
public sealed class KyBattleController : Singleton<KyBattleController>
{
    public KyCameraManager? m_CameraManager;

    /// <summary>None outside battles, or for a user who is not in this one.</summary>
    public static KyBattleHeroControl? GetPlayerHero(int aUserId) => IsValid ? throw new NotSupportedException() : null;

    public static bool IsReplayOrSpectate() => IsValid ? throw new NotSupportedException() : false;

    /// <summary>"" outside battles.</summary>
    public static string RoomId => IsValid ? throw new NotSupportedException() : "";

    public static bool IsGameEnded => IsValid ? throw new NotSupportedException() : false;

    public static bool IsReceivedGameEnd => IsValid ? throw new NotSupportedException() : false;

    /// <summary>The seconds that are left of the game; 0 before its state has come.</summary>
    public static float GameTimer => IsValid ? throw new NotSupportedException() : 0;
}
