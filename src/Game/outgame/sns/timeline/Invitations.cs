using Main.CacheData;

namespace Main.Sns.Follow;

/// <summary>Which rooms the time line invites into.</summary>
internal static class Invitations
{
    /// <summary>The type of a competition among the rooms of the arena.</summary>
    public const int CompetitionRoom = 2;

    /// <summary>The player's best rank is high enough.</summary>
    public static bool AreCompetitionsOpen =>
        (int)ObservableUserData.User!.mostBattleRank >= (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_PARAM2).param3;
}
