using Main.Common;

namespace Main.Competition;

/// <summary>Who has won which prize of a competition.</summary>
public sealed partial class CompePrizeWinnersView : MainContentView
{
    public void Ready(message.ResGetCompetitionResult? aResCompeResult, CompeTopState aState) => throw new NotSupportedException();
}
