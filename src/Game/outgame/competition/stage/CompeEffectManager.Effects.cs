/*
 * Turns events on the room's stage into effect names, anchors and sometimes a sound, and leaves
 * the rest to _showEffect and _hideEffect. The name is the only handle on an effect, so the states
 * of an emblem, which bear different names, must be hidden by name before another takes their
 * place. _showEffect does nothing while the stage is disabled or when no template has the name,
 * but the sounds here are played regardless.
 */
using System.Globalization;
using common;
using Main.Util;

namespace Main.Competition;

// What can be shown on the stage.
public sealed partial class CompeEffectManager
{
    private const string YourTeam = "fx_compe_yourteam_loop", BlueKey = "fx_compe_base_key_blue", RedKey = "fx_compe_base_key_red";
    private const int SparkLevels = 4;
    private const float YourTeamStaysSeconds = 2;

    public void PlayEffectBg() => _showEffect("fx_compe_bg_loop", m_tfCenter);

    /// <summary>
    /// Both sides share one name, so a kept loop moves to the other emblem instead of standing on
    /// both, and StopEffectYourTeam serves either side.
    /// </summary>
    public void PlayEffectYourTeamBlue() => _showEffect(YourTeam, m_tfKeyBlue);
    public void PlayEffectYourTeamRed() => _showEffect(YourTeam, m_tfKeyRed);
    public void StopEffectYourTeam() => _hideEffect(YourTeam);

    public void PlayEffectKeyBlueLoop() => _showEffect(BlueKey + "_loop", m_tfKeyBlue);
    public void PlayEffectKeyRedLoop() => _showEffect(RedKey + "_loop", m_tfKeyRed);

    /// <param name="aLevel">1 to 4: how well the team does</param>
    public void PlayEffectKeySparkBlueLoop(int aLevel)
    {
        // Each level has its own name, so _showEffect alone would leave the old sparks burning
        // when the level goes from 2 to 3.
        HideSparks("blue");
        _showEffect(SparkName("blue", aLevel), m_tfKeyBlue);
    }

    /// <inheritdoc cref="PlayEffectKeySparkBlueLoop"/>
    public void PlayEffectKeySparkRedLoop(int aLevel)
    {
        HideSparks("red");
        _showEffect(SparkName("red", aLevel), m_tfKeyRed);
    }

    public void StopEffectKeySpark()
    {
        HideSparks("blue");
        HideSparks("red");
    }

    public void PlayEffectKeyBlueWin() => ReplaceLoop(BlueKey, "_win", m_tfKeyBlue);
    public void PlayEffectKeyRedWin() => ReplaceLoop(RedKey, "_win", m_tfKeyRed);

    // The keys as they stand once the result has been seen.

    public void PlayEffectKeyBlueWinPlayed() => ReplaceLoop(BlueKey, "_win_end", m_tfKeyBlue);
    public void PlayEffectKeyRedWinPlayed() => ReplaceLoop(RedKey, "_win_end", m_tfKeyRed);

    public void PlayEffectKeyBlueLose(CompetitionTeam aMyTeam)
    {
        ReplaceLoop(BlueKey, "_lose", m_tfKeyBlue);
        if (aMyTeam == CompetitionTeam.TEAM_BLUE) StopYourTeamSoon();
    }

    public void PlayEffectKeyRedLose(CompetitionTeam aMyTeam)
    {
        ReplaceLoop(RedKey, "_lose", m_tfKeyRed);
        if (aMyTeam == CompetitionTeam.TEAM_RED) StopYourTeamSoon();
    }

    public void PlayEffectKeyBlueLosePlayed(CompetitionTeam aMyTeam)
    {
        // Unlike PlayEffectKeyBlueLose, this shows no _lose effect and takes the team's mark away
        // at once instead of after two seconds.
        _hideEffect(BlueKey + "_loop");
        if (aMyTeam == CompetitionTeam.TEAM_BLUE) StopEffectYourTeam();
    }

    public void PlayEffectKeyRedLosePlayed(CompetitionTeam aMyTeam)
    {
        _hideEffect(RedKey + "_loop");
        if (aMyTeam == CompetitionTeam.TEAM_RED) StopEffectYourTeam();
    }

    public void PlayEffectSnowstormBlue() => ShowSnowstorm("fx_compe_snowstorm_blue");
    public void PlayEffectSnowstormRed() => ShowSnowstorm("fx_compe_snowstorm_red");

    public void PlayEffectTextWin()
    {
        _showEffect("fx_compe_text_win", m_tfTextWin);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_WIN00);
    }

    public void PlayEffectTextWinLoop() => _showEffect("fx_compe_text_win_loop", m_tfTextWinLoop);

    public void PlayEffectTextLose()
    {
        _showEffect("fx_compe_text_lose", m_tfTextLose);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_LOSE00);
    }

    public void PlayEffectTextLoseLoop() => _showEffect("fx_compe_text_lose_loop", m_tfTextLoseLoop);

    public void StopEffectTextWin() => _hideEffect("fx_compe_text_win");
    public void StopEffectTextWinLoop() => _hideEffect("fx_compe_text_win_loop");
    public void StopEffectTextLose() => _hideEffect("fx_compe_text_lose");
    public void StopEffectTextLoseLoop() => _hideEffect("fx_compe_text_lose_loop");

    /// <param name="aAddNum">the lands that a battle has brought</param>
    public void PlayEffectGetPointBlue(int aAddNum) => ShowPoints("blue", aAddNum, m_tfTextPlusBlue);

    /// <inheritdoc cref="PlayEffectGetPointBlue"/>
    public void PlayEffectGetPointRed(int aAddNum) => ShowPoints("red", aAddNum, m_tfTextPlusRed);

    /// <summary>
    /// Blue at level 3 gives fx_compe_base_key_spark_blue_03_loop.
    /// </summary>
    private static string SparkName(string colour, int level) =>
        string.Format(CultureInfo.InvariantCulture, "fx_compe_base_key_spark_{0}_{1:00}_loop", colour, level);

    private void HideSparks(string colour)
    {
        // The level on show is not remembered, so each is tried; hiding one that is not there
        // changes nothing.
        for (int level = 1; level <= SparkLevels; level++) _hideEffect(SparkName(colour, level));
    }

    private void ReplaceLoop(string key, string state, Transform anchor)
    {
        // The loop would keep running beside the new state if it were not hidden by its own name.
        // With BlueKey and _win, fx_compe_base_key_blue_loop goes and fx_compe_base_key_blue_win
        // comes.
        _hideEffect(key + "_loop");
        _showEffect(key + state, anchor);
    }

    /// <summary>
    /// The mark outlasts the start of the losing effect by YourTeamStaysSeconds; the timer is bound
    /// to this component.
    /// </summary>
    private void StopYourTeamSoon() => Streams.Timer(YourTeamStaysSeconds).Subscribe(_ => StopEffectYourTeam()).BindTo(this);

    private void ShowSnowstorm(string name)
    {
        _showEffect(name, m_tfSnowstorm);
        // From here on AfterFrameStep moves the storm's carrier with the camera, until Clear
        // resets the flag.
        m_isUpdateSnowstorm = true;
    }

    private void ShowPoints(string colour, int added, Transform anchor)
    {
        _showEffect(string.Create(CultureInfo.InvariantCulture, $"fx_compe_text_plus_{colour}_{added}"), anchor);
        _showEffect("fx_compe_base_key_get_" + colour, anchor);
        // The sounds are numbered from 00, so 3 lands play se_ui_comp_point02 beside the text
        // effect that ends in _3.
        HomeUtilBase.PlaySeStatic(string.Create(CultureInfo.InvariantCulture, $"se_ui_comp_point{added - 1:00}"));
    }
}
