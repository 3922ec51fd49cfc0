namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>What the player has drawn from the card gachas.</summary>
    public static CacheData<int, structure.CardGacha> CardGacha { get; } = new(static gacha => gacha.gachaId);

    /// <summary>When the timed card gachas can be played for free again, on the server's clock.</summary>
    public static List<DateTime> NextFreeCardGachaPlayableDates { get; } = [];

    /// <summary>The challenges of each hero.</summary>
    public static CacheData<int, structure.SingleBoard> SingleBoard { get; } = new(static board => board.heroId);

    public static void SetClearedSingleBattle(int aHeroId, int aChallengeNo)
    {
        structure.SingleBoard board = SingleBoard.Get(aHeroId) ?? new structure.SingleBoard { heroId = aHeroId };
        structure.SingleChallenge? challenge = board.challengeList.Find(listed => listed.challengeNo == aChallengeNo);
        if (challenge is null)
        {
            challenge = new structure.SingleChallenge { challengeNo = aChallengeNo };
            board.challengeList.Add(challenge);
        }
        challenge.state = structure.SingleChallenge.State.CLEAR;
        SingleBoard.Put(board);
    }
}
