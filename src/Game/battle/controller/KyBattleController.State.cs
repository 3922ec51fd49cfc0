namespace Vandrix;

// Where in its course the battle is. The battle manager knows.
public partial class KyBattleController
{
    public static bool IsSyncedGame => BattleManager != null && BattleManager.IsSyncedGame;
    public static bool IsGameStarted => BattleManager != null && BattleManager.IsGameStarted;
    public static bool IsGameEnded => BattleManager != null && BattleManager.IsGameEnded;
    public static bool IsReceivedGameEnd => BattleManager != null && BattleManager.IsReceivedGameEnd;
    public static bool IsGameExit => BattleManager != null && BattleManager.IsGameExit;
    public static bool IsGameRunning => IsGameStarted && !IsGameEnded && !IsGameExit;
    public static bool IsGameAbandoned => BattleManager != null && BattleManager.IsAbandoned;
    public static bool IsCountdown => BattleManager != null && BattleManager.IsCountdown;
    public static bool IsTeamAppearance => BattleManager != null && BattleManager.IsTeamAppearance;
    public static bool IsGameResultCutting => BattleManager != null && BattleManager.IsGameResultCutting;
    public static bool IsGameResultCutEnded => BattleManager != null && BattleManager.IsGameResultCutEnd;

    /// <summary>The seconds that are left of the game; 0 before its state has come.</summary>
    public static float GameTimer => BattleManager != null ? BattleManager.GameTimer : 0;

    /// <summary>The seconds that the whole game has.</summary>
    public static float RuleTime => BattleManager != null ? BattleManager.GameRule?.time ?? 0 : 0;
    public static string RuleText => BattleManager != null ? BattleManager.RuleText : "";
    public static List<int>? ReadyPlayerId => BattleManager != null ? BattleManager.ReadyPlayerId : null;
    public static int PrepareWaitPlayerNum => BattleManager != null ? BattleManager.GetPrepareWaitPlayerNum() : 0;
    public static float InputPenaltyTimer => BattleManager != null ? BattleManager.InputPenaltyTimer : 0;
    public static float InputPenaltyLength => BattleManager != null ? BattleManager.InputPenaltyLength : 0;
    public static bool IsInputPenalty => InputPenaltyTimer > 0;

    // Switches of the master data

    public static bool IsAttackReduceObjEnable => BattleManager != null && BattleManager.IsAttackReduceObjEnable;
    public static float ReduceStartDelay => BattleManager != null ? BattleManager.ReduceStartDelay : 0;
    public static bool BlockResetLargeDamageTrigger => BattleManager != null && BattleManager.BlockResetLargeDamageTrigger;
    public static bool ModifyBerserkMove => BattleManager != null && BattleManager.ModifyBerserkMove;
    public static bool IsFixHeroAnimationEventChangeState => BattleManager == null || BattleManager.FixHeroAnimationEventChangeState;

    // The outcome

    /// <summary>0 until the game has ended, and after a draw.</summary>
    public static int WinnerGroupId => IsValid ? Instance.m_winnerGroupId : 0;
    public static bool IsChallengeSuccess => BattleManager != null && BattleManager.IsChallengeSuccess;
    public static int FirstLandCaptureGroupId => BattleManager != null ? BattleManager.FirstLandCaptureGroup : 0;

    public static bool IsPlayTeamCameraBlue() => BattleManager != null && BattleManager.IsPlayTeamCameraBlue;
    public static bool IsPlayTeamCameraRed() => BattleManager != null && BattleManager.IsPlayTeamCameraRed;
    public static bool IsReadySystem() => IsValid && KyMasterDataAll.IsValid && KyMasterDataAll.Instance.IsReady();
    public static bool IsHitEffectEnabledHero(int heroId) => heroId != (int)MASTER_HERO_ID.MK00;
    public static float GetLandCaptureRatio() => BattleManager != null ? BattleManager.GetLandCaptureRatio() : 1;
    public static KyBattleManagerTutorial? GetTutorialManager() => BattleManager as KyBattleManagerTutorial;
    public static KyMasterDataSoundBgmRecord? GetBgmRecord() => BattleManager != null ? BattleManager.BgmRecord : null;
    public static KyMasterDataArenaStageInfoRecord? GetStageInfoRecord() =>
        StageManager != null ? StageManager.GetStageInfoRecord() : null;

    /// <summary>One side holds every land, and the rule lets the game go on for a while after that.</summary>
    public static bool IsEnableTimeAfterConquered() => BattleManager != null && BattleManager.TimeAfterConquered > 0
        && (IsAllLandDestroyed((int)EGroupId.Blue) || IsAllLandDestroyed((int)EGroupId.Red));

    /// <summary>Whether that group holds every land.</summary>
    public static bool IsAllLandDestroyed(int aGroupId) => StageManager != null && StageManager.IsAllLandDestroyed(aGroupId);

    /// <summary>The group that holds more lands now; 0 on a tie.</summary>
    public static int CalcWinnerGroup() => StageManager != null ? StageManager.CalcWinnerGroup() : 0;

    public static bool IsWinner(int aGroupId) => WinnerGroupId != KyGameDefine.GAME_RESULT_DRAW && aGroupId == WinnerGroupId;
    public static bool IsWinner(KyBattleHeroControl hero) => IsWinner(hero.Hero.m_GroupId);
    public static bool IsPlayerWon() => IsWinner(KyBattlePlayerManager.GetBattlePlayerOwnerGroupId());
    public static bool NeedReportResult() => BattleManager != null && BattleManager.NeedReportResult();

    public static common.BattleResult GetBattleResult()
    {
        if (!IsValid) return common.BattleResult.BATTLE_RESULT_NONE;
        if (WinnerGroupId == KyGameDefine.GAME_RESULT_DRAW) return common.BattleResult.BATTLE_RESULT_DRAW;
        return IsPlayerWon() ? common.BattleResult.BATTLE_RESULT_WIN : common.BattleResult.BATTLE_RESULT_LOSE;
    }

    public static void IncreaseResultStep()
    {
        if (BattleManager != null) BattleManager.IncreaseResultStep();
    }

    /// <summary>This client's hero is told to the others at once.</summary>
    public static void RequestPlayerSync()
    {
        if (BattleManager != null) BattleManager.RequestPlayerSync();
    }
}
