using System.Reactive;

namespace Vandrix;

/// <summary>The grades of guilds. The server gives them out, and what they earn.</summary>
public sealed class KyMasterDataSeasonGuildGrade : MasterTable<KyMasterDataSeasonGuildGrade, KyMasterDataSeasonGuildGradeList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season_Guild_Grade";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonGuildGradeList : MasterList<KyMasterDataSeasonGuildGradeRecord>;

public sealed class KyMasterDataSeasonGuildGradeRecord : MasterRecord
{
    [Id] public int rank_grade;

    /// <summary>The first and the last place in the ranking of guilds.</summary>
    public int rank_start, rank_end;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00, reward01, reward02, reward03, reward04, reward05;

    /// <summary>0 stands for none.</summary>
    public int[] Rewards() => [reward00, reward01, reward02, reward03, reward04, reward05];
}
