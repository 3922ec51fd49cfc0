/*
 * Ties the rows for objects placed in challenges to the name of their table; a row holds hero,
 * challenge, type, position and turn, and neither table nor list adds a lookup of its own.
 */
namespace Vandrix;

/// <summary>Things that stand on the stage of a challenge. Read by nobody.</summary>
public sealed class KyMasterDataSingleChallengePut : MasterTable<KyMasterDataSingleChallengePut, KyMasterDataSingleChallengePutList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Single_Challenge_Put";
}

public sealed class KyMasterDataSingleChallengePutList : MasterList<KyMasterDataSingleChallengePutRecord>;

public sealed class KyMasterDataSingleChallengePutRecord : MasterRecord
{
    [RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;
    public int challenge_no, put_type, put_param, position_x, position_y, position_z, rotate_y;
}
