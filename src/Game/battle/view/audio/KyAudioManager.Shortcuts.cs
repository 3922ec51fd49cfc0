/*
 * Gives fixed clip names to PlaySe and StopSe behind methods that need no clip name from the
 * caller. Most calls start one sound and are done; the two battle point sounds are loops, each
 * with a start and a stop method that must be called as a pair. Templates and clips refer to the
 * methods by name, so a rename here has to be made there as well.
 */
namespace Vandrix;

// Fixed sounds, for templates and clips that can only name a method.
public sealed partial class KyAudioManager
{
    /// <summary>
    /// Shared by the start and the stop of each loop: StopSe finds its sound by this name, so both
    /// must use the same one.
    /// </summary>
    private const string PointsRise = "se_game_result_battlepoint_add00", PointsFall = "se_game_result_battlepoint_subtract00";
    /// <summary>
    /// A short fade, so that the loops do not break off abruptly when the points stand still.
    /// </summary>
    private const double PointsFadeSeconds = 0.1;

    public static void ScriptOnlyPlayLast60Last30CountDown() => PlaySe("se_game_cutin_countdown00");
    public static void ScriptOnlyPlayEndGame() => PlaySe("se_game_cutin_gamefinish00");
    public static void ScriptOnlyPlayShowScoreWindow() => PlaySe("se_game_result_gamescore00");
    public static void ScriptOnlyPlayGetRewardBronze() => PlaySe("se_game_result_getreward00");
    public static void ScriptOnlyPlayGetRewardSilver() => PlaySe("se_game_result_getreward01");
    public static void ScriptOnlyPlayGetRewardGold() => PlaySe("se_game_result_getreward02");
    public static void ScriptOnlyPlayGetRewardPlatinum() => PlaySe("se_game_result_getreward03");
    public static void ScriptOnlyPlayGetRewardEvent() => PlaySe("se_game_result_getreward04");
    public static void ScriptOnlyPlayLoopIncreaseBattlePoint() => PlaySe(PointsRise, isLoop: true);
    public static void ScriptOnlyStopLoopIncreaseBattlePoint() => StopSe(PointsRise, PointsFadeSeconds);
    public static void ScriptOnlyPlayLoopDecreaseBattlePoint() => PlaySe(PointsFall, isLoop: true);
    public static void ScriptOnlyStopLoopDecreaseBattlePoint() => StopSe(PointsFall, PointsFadeSeconds);
    public static void ScriptOnlyPlayBattleRankUp() => PlaySe("se_game_result_battlerank_up00");
    public static void ScriptOnlyPlayBattleRankDown() => PlaySe("se_game_result_battlerank_down00");
    public static void ScriptOnlyPlayMissionClear() => PlaySe("se_game_result_mission_clear00");
    public static void ScriptOnlyPlayChallengeClear() => PlaySe("se_game_result_challenge_clear00");
    public static void ScriptOnlyPlayChallengeFailed() => PlaySe("se_game_result_challenge_failure00");
    /// <summary>
    /// Here the caller chooses the length of the fade.
    /// </summary>
    public static void ScriptOnlyStopHeroGachaIdleWithFadeTime(float fadeSeconds) => StopSe("se_ui_herogacha_loop00", fadeSeconds);
}
