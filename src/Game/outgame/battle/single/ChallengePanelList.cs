using Main.Common;

namespace Main.Battle.Single;

/// <summary>The cells of a board, row by row.</summary>
public sealed class ChallengePanelList : FixedListPanel<ChallengePanel, ChallengePanelItem>;

/// <summary>A challenge, or the reward at the end of a row or a column.</summary>
public sealed class ChallengePanelItem
{
    public bool rightEnd, bottomEnd;
    public int rewardId, challengeHeroId, challengeNo;
    public bool isLock;
    public structure.SingleChallenge.State state;
    public bool exeAnimFlash, exeAnimBingo;

    public bool IsChallenge => !rightEnd && !bottomEnd;
}
