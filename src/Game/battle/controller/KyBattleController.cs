namespace Vandrix;

/// <summary>Leads a battle; also the lobby and the stage maker have one.</summary>
public sealed class KyBattleController : Singleton<KyBattleController>
{
    public KyCameraManager? m_CameraManager;

    /// <summary>The hero that the player steers; none in replays, for spectators and before it exists.</summary>
    [NotInTemplate] public KyBattleHeroControl? m_localPlayer;

    public static KyBattleHeroControl? GetManualPlayer() => IsValid ? Instance.m_localPlayer : null;

    public static bool IsSingle() => IsMode(KyGameStatus.EBattleMode.Single);
    public static bool IsMulti() => IsMode(KyGameStatus.EBattleMode.Multi);
    public static bool IsTrial() => IsMode(KyGameStatus.EBattleMode.Trial);
    public static bool IsReplay() => IsMode(KyGameStatus.EBattleMode.Replay);
    public static bool IsTutorial() => IsMode(KyGameStatus.EBattleMode.Tutorial);
    public static bool IsSpectate() => IsMode(KyGameStatus.EBattleMode.Spectate);
    public static bool IsARReplay() => IsMode(KyGameStatus.EBattleMode.ARReplay);
    public static bool IsLobby() => IsMode(KyGameStatus.EBattleMode.Lobby);
    public static bool IsStageMaker() => IsMode(KyGameStatus.EBattleMode.StageMaker);

    /// <summary>None outside battles, or for a user who is not in this one.</summary>
    public static KyBattleHeroControl? GetPlayerHero(int aUserId) => IsValid ? throw new NotSupportedException() : null;

    public static bool IsReplayOrSpectate() => IsValid ? throw new NotSupportedException() : false;

    /// <summary>"" outside battles.</summary>
    public static string RoomId => IsValid ? throw new NotSupportedException() : "";

    public static bool IsGameEnded => IsValid ? throw new NotSupportedException() : false;

    public static bool IsReceivedGameEnd => IsValid ? throw new NotSupportedException() : false;

    /// <summary>The seconds that are left of the game; 0 before its state has come.</summary>
    public static float GameTimer => IsValid ? throw new NotSupportedException() : 0;

    private static bool IsMode(KyGameStatus.EBattleMode mode) => KyGameStatus.IsValid && KyGameStatus.Instance.battleMode == mode;
}
