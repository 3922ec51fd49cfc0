using System.Reactive;

namespace Vandrix;

/// <summary>How much the points of a guild's members count, the best members first.</summary>
public sealed class KyMasterDataSeasonGuildScore : MasterTable<KyMasterDataSeasonGuildScore, KyMasterDataSeasonGuildScoreList>
{
    public static List<KyMasterDataSeasonGuildScoreRecord> GetAll() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season_Guild_Score";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonGuildScoreList : MasterList<KyMasterDataSeasonGuildScoreRecord>;

public sealed class KyMasterDataSeasonGuildScoreRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>The first and the last place within the guild.</summary>
    [Ascending] public int rank_start, rank_end;

    public float rate;
}
