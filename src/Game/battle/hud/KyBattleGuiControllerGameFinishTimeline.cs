namespace Vandrix;

/// <summary>The pauses between the end of a battle and its results, in seconds.</summary>
[TemplateRecord]
public sealed class KyBattleGuiControllerGameFinishTimeline
{
    /// <summary>From the received end to the report to the server, and at least to the call of the winner.</summary>
    public float DelayWhiteOut = 4, DelayWinLoseOpen = 4.3f;

    /// <summary>From the end of the winners' scene.</summary>
    public float DelayOpenReward = 1, DelayOpenResultGetReward = 5, DelayOpenSingleChallenge = 1;
    public float DelayOpenSingleResult;
}
